#pragma once

#include "platform/stage/component.h"

struct Picture;

/// Makes a whole species stronger for good, in three qualities of ten levels each. The upgrades count in raids.
class CreatureLab : public Component {
public:
    void Created() override;

    /// Shows this species.
    void AssignCurCr(int cr);
    /// The picture of a species; null for one that does not exist.
    static const Picture* GetSprite(int ix);

private:
    void LoadCreatureData();
    void ShowQuality(size_t number);
    void ClickUpgrade(size_t number);
    /// Buys one level, for the species and the quality that the question was about.
    Answer<bool> ConfirmUpgrade(int species, size_t number, int level);

    int curcr = 0;
};
