#include "platform/picture/pictures.h"

#include <fstream>
#include <sstream>

#include "platform/picture/textures.h"
#include "platform/stage/stage.h"

std::string Pictures::folder = "assets/pictures";

namespace {

using Index = std::map<std::string, Picture, std::less<>>;

Picture OnPage(const std::string& name, int page, Vec2 pageSize, Vec2 upperLeft, Vec2 pixels) {
    Picture picture;
    picture.name = name;
    picture.page = page;
    picture.pixels = pixels;
    picture.low = {upperLeft.x / pageSize.x, (upperLeft.y + pixels.y) / pageSize.y};
    picture.high = {(upperLeft.x + pixels.x) / pageSize.x, upperLeft.y / pageSize.y};
    return picture;
}

Vec2 SizeOfPage(const std::string& file) {
    std::string head(24, 0);
    std::ifstream(file, std::ios::binary).read(head.data(), static_cast<std::streamsize>(head.size()));
    const auto [width, height] = Pixels::SizeIn(head);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Index Read() {
    Index index;
    std::map<int, std::pair<int, Vec2>> pages;
    std::ifstream file(Pictures::folder + "/pictures.txt");
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string name;
        int number = 0;
        Vec2 place, pixels, pivot;
        float perUnit = 0;
        decltype(Picture::border) border{};
        words >> name >> number >> place.x >> place.y >> pixels.x >> pixels.y >> pivot.x >> pivot.y >> perUnit >>
            border.left >> border.right >> border.top >> border.bottom;
        if (!words) throw std::runtime_error("pictures.txt: cannot read \"" + line + "\"");
        if (!pages.contains(number)) {
            const std::string page = Pictures::folder + "/atlas-" + std::to_string(number) + ".png";
            const Vec2 size = SizeOfPage(page);
            // A picture with a page of its own is repeated, unless it is a piece of a larger ground, as "ground/0,1".
            const bool endless = size == pixels && name.find(',') == name.npos;
            const auto use = endless ? Textures::Use::Repeated : Textures::Use::Once;
            pages[number] = {Textures::Add([page] { return Pixels::Read(page); }, use), size};
        }
        const auto& [texture, size] = pages[number];
        Picture picture = OnPage(name, texture, size, place, pixels);
        picture.pivot = pivot;
        picture.pixelsPerUnit = perUnit;
        picture.border = border;
        index.emplace(name, std::move(picture));
    }
    return index;
}

Index& All() {
    static Index index = Read();
    return index;
}

// A picture made by code, on a small page of its own.
Picture Painted(const std::string& name, int size, uint32_t (*colourAt)(int x, int y)) {
    const int page = Textures::Add([=] {
        Pixels image{size, size, {}};
        for (int i = 0; i < size * size; ++i) {
            const uint32_t colour = colourAt(i % size, i / size);
            for (const int shift : {16, 8, 0, 24}) image.bytes.push_back(static_cast<uint8_t>(colour >> shift));
        }
        return image;
    });
    const auto side = static_cast<float>(size);
    Picture picture = OnPage(name, page, {side, side}, {}, {side, side});
    picture.pixelsPerUnit = side;
    return picture;
}

const Picture& Loud() {
    static const Picture loud =
        Painted("missing", 8, [](int x, int y) { return x / 4 == y / 4 ? 0xffff00ffu : 0xff000000u; });
    return loud;
}

}  // namespace

const Picture* Pictures::Find(std::string_view name) {
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

const Picture& Pictures::Get(std::string_view name) {
    if (const Picture* found = Find(name)) return *found;
    Stage::Missing("picture \"" + std::string(name) + "\"");
    return Loud();
}

const Picture& Pictures::InSet(const Picture& picture, std::string_view set) {
    const size_t slash = picture.name.find('/');
    if (set.empty() || slash == std::string::npos) return picture;
    const Picture* found = Find(std::string(set) + picture.name.substr(slash));
    return found ? *found : picture;
}

const Picture& Pictures::Repeated(std::string_view name) {
    const Picture& picture = Get(name);
    const bool fillsPage = picture.low == Vec2{0, 1} && picture.high == Vec2{1, 0};
    if (!fillsPage) Stage::Missing("seamless picture \"" + std::string(name) + "\"");
    return picture;
}

std::vector<const Picture*> Pictures::Under(std::string_view beginning) {
    std::vector<const Picture*> found;
    for (auto i = All().lower_bound(beginning); i != All().end() && i->first.starts_with(beginning); ++i) {
        found.push_back(&i->second);
    }
    return found;
}

const Picture* Pictures::Decode(std::string_view name, const std::string& bytes, int limit) {
    auto image = std::make_shared<Pixels>(Pixels::Decode(bytes, limit));
    if (image->bytes.empty()) return nullptr;
    const Vec2 size{static_cast<float>(image->width), static_cast<float>(image->height)};
    const auto known = All().find(name);
    const int page =
        Textures::Add([image] { return *image; }, Textures::Use::Once, known == All().end() ? -1 : known->second.page);
    return &(All()[std::string(name)] = OnPage(std::string(name), page, size, {}, size));
}

const Picture& Pictures::White() {
    static const Picture white = Painted("white", 4, [](int, int) { return 0xffffffffu; });
    return white;
}

const Picture& Pictures::Disc() {
    static const Picture disc = [] {
        Picture painted = Painted("disc", 128, [](int x, int y) {
            const float inside = 63 - Distance({static_cast<float>(x), static_cast<float>(y)}, {63.5f, 63.5f});
            return static_cast<uint32_t>(std::clamp(inside + 0.5f, 0.0f, 1.0f) * 255) * 0x01010101u;
        });
        painted.border = {64, 64, 64, 64};
        return painted;
    }();
    return disc;
}
