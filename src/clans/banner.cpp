#include "clans/banner.h"

#include <charconv>
#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "server/data.h"
#include "state/clan.h"

ClanBanner ClanBanner::Read(const Data& clan) {
    const int64_t emblem = clan["ColIx"].Whole().value_or(0);
    const auto colour = [&clan](const char* key) { return HexOf(ColourOf(clan[key].Text())); };
    return {static_cast<int>(std::clamp<int64_t>(emblem, 0, ClanLimits::emblems - 1)), colour("Col1"), colour("Col2")};
}

void ClanBanner::Show(const Object& on) const {
    on.Need<Image>("clbase").tint = ColourOf(base);
    auto& change = on.Need<Image>("clbase/clchange");
    change.tint = ColourOf(icon);
    change.Show("clan/emblem" + std::to_string(emblem));
}

std::optional<Colour> ClanBanner::ReadColour(std::string_view hex) {
    uint32_t rgb = 0;
    const auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), rgb, 16);
    const bool whole = hex.size() == 6 && error == std::errc() && end == hex.data() + hex.size();
    return whole ? std::optional(Colour::Hex(rgb)) : std::nullopt;
}

std::string ClanBanner::HexOf(const Colour& colour) {
    const auto part = [](float share) { return static_cast<int>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); };
    return fmt::format("{:02X}{:02X}{:02X}", part(colour.r), part(colour.g), part(colour.b));
}
