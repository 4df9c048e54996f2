#pragma once

#include "clans/banner.h"
#include "platform/stage/component.h"

/// A banner as its clan will have it: emblems in turn, and a colour for the cloth and one for the emblem.
class BannerEditor : public Component {
public:
    void Created() override;

    void Edit(ClanBanner now);
    const ClanBanner& Chosen() const { return banner; }

private:
    void Turn(int by);
    void Show();

    ClanBanner banner;
};
