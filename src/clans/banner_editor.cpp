#include "clans/banner_editor.h"

#include "clans/colour_window.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "state/clan.h"

static const Behaviour known("BannerEditor", Behaviour::Adds<BannerEditor>);

void BannerEditor::Created() {
    owner.Need<Button>("left").pressed = [this] { Turn(-1); };
    owner.Need<Button>("right").pressed = [this] { Turn(1); };
    for (const auto& [button, part] : {std::pair("colbt1", &ClanBanner::base), {"colbt2", &ClanBanner::icon}}) {
        owner.Need<Button>(button).pressed = [this, part = part] {
            ColourWindow::The()->Pick(ClanBanner::ColourOf(banner.*part), [this, part](const Colour& colour) {
                banner.*part = ClanBanner::HexOf(colour);
                Show();
            });
        };
    }
    Show();
}

void BannerEditor::Edit(ClanBanner now) {
    banner = std::move(now);
    Show();
}

void BannerEditor::Turn(int by) {
    banner.emblem = (banner.emblem + by + ClanLimits::emblems) % ClanLimits::emblems;
    Show();
}

void BannerEditor::Show() {
    banner.Show(owner.Need("banner"));
    owner.Need<Image>("colbt1/colour").tint = ClanBanner::ColourOf(banner.base);
    owner.Need<Image>("colbt2/colour").tint = ClanBanner::ColourOf(banner.icon);
    owner.Need<Image>("colbt2/emblem").Show("clan/emblem" + std::to_string(banner.emblem));
}
