#pragma once

#include "clans/banner.h"
#include "platform/stage/component.h"

/// Lets the player design a clan's banner: two buttons go through the emblems, two others choose the colours.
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
