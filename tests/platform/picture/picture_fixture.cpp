#include "tests/platform/picture/picture_fixture.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include <SDL2/SDL_image.h>

#include "platform/picture/gl.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/pictures.h"

namespace {

class Atlas : public testing::Environment {
    std::filesystem::path folder;
    SDL_Surface* page = nullptr;
    std::ofstream index;

    void Paint(SDL_Rect part, uint32_t colour) {
        SDL_FillRect(page, &part, SDL_MapRGB(page->format, colour >> 16 & 255, colour >> 8 & 255, colour & 255));
    }
    void Add(const char* name, SDL_Rect part, int border = 0, int number = 0) {
        index << name << ' ' << number << ' ' << part.x << ' ' << part.y << ' ' << part.w << ' ' << part.h
              << " 0.5 0.5 10";
        for (int i = 0; i < 4; ++i) index << ' ' << border;
        index << '\n';
    }

    void SetUp() override {
        folder = std::filesystem::temp_directory_path() / ("burrowick-pictures-" + std::to_string(getpid()));
        std::filesystem::create_directories(folder);
        page = SDL_CreateRGBSurfaceWithFormat(0, 256, 128, 32, SDL_PIXELFORMAT_RGBA32);
        index.open(folder / "pictures.txt");
        Paint({0, 0, 60, 40}, red);
        Add("plain/red", {20, 10, 10, 10});
        Paint({60, 0, 60, 40}, green);
        Add("plain/green", {80, 10, 10, 10});
        Add("plain/halves", {50, 10, 20, 10});
        Paint({120, 0, 60, 40}, blue);
        Add("plain/blue", {140, 10, 10, 10});
        Paint({0, 50, 30, 30}, red);
        Paint({10, 60, 10, 10}, green);
        Add("plain/framed", {0, 50, 30, 30}, 10);
        Add("ant/idle1", {20, 10, 10, 10});
        Add("ant/walk1", {80, 10, 10, 10});
        Add("ant/walk2", {80, 20, 10, 10});
        Add("ant/bite1", {20, 20, 10, 10});
        Add("ant/dead", {20, 20, 8, 8});
        Add("gold/idle1", {140, 10, 10, 10});
        Add("plain/ground", {0, 0, 10, 10}, 0, 1);
        Add("land/0,0", {0, 0, 20, 10}, 0, 2);
        Add("trail/sand", {0, 0, 20, 40}, 0, 3);
        index.close();
        std::ofstream(folder / "clips.txt") << "clip ant/idle ant/idle1 1 loop\n"
                                               "clip ant/bite ant/bite1 4 once\n"
                                               "clip ant/walking ant/walk1,ant/walk2 10 loop\n"
                                               "clip ant/dead ant/dead 1 once\n";
        ASSERT_EQ(IMG_SavePNG(page, (folder / "atlas-0.png").c_str()), 0);
        SDL_FreeSurface(page);
        page = SDL_CreateRGBSurfaceWithFormat(0, 10, 10, 32, SDL_PIXELFORMAT_RGBA32);
        Paint({0, 0, 10, 10}, green);
        ASSERT_EQ(IMG_SavePNG(page, (folder / "atlas-1.png").c_str()), 0);
        SDL_FreeSurface(page);
        page = SDL_CreateRGBSurfaceWithFormat(0, 20, 10, 32, SDL_PIXELFORMAT_RGBA32);
        Paint({0, 0, 10, 10}, red);
        Paint({10, 0, 10, 10}, green);
        ASSERT_EQ(IMG_SavePNG(page, (folder / "atlas-2.png").c_str()), 0);
        SDL_FreeSurface(page);
        page = SDL_CreateRGBSurfaceWithFormat(0, 20, 40, 32, SDL_PIXELFORMAT_RGBA32);
        Paint({0, 0, 20, 40}, red);
        Paint({0, 6, 20, 28}, green);
        ASSERT_EQ(IMG_SavePNG(page, (folder / "atlas-3.png").c_str()), 0);
        SDL_FreeSurface(page);
        Pictures::folder = folder;
    }
    void TearDown() override { std::filesystem::remove_all(folder); }
};

const auto* const atlas = testing::AddGlobalTestEnvironment(new Atlas);

}  // namespace

void PictureTest::SetUp() {
    StageTest::SetUp();
    Window::Open({.width = 1280, .height = 720, .visible = false});
    camera = &Stage::Add("camera").Add<Camera>();
    camera->background = Colour::Hex(black);
}

void PictureTest::TearDown() {
    StageTest::TearDown();
    Window::Close();
}

uint32_t PictureTest::Seen(Vec2 map) { return SeenOnScreen(Camera::The()->ToScreen(map)); }

uint32_t PictureTest::SeenOnScreen(Vec2 screen) {
    MapDrawing::DrawFrame(false);
    uint8_t colour[4];
    gl.ReadPixels(Round(screen.x), Round(screen.y), 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, colour);
    return static_cast<uint32_t>(colour[0] << 16 | colour[1] << 8 | colour[2]);
}

bool PictureTest::AllSeen(uint32_t colour) {
    MapDrawing::DrawFrame(false);
    std::vector<uint8_t> pixels(4 * 1280 * 720);
    gl.ReadPixels(0, 0, 1280, 720, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 0; i < pixels.size(); i += 4) {
        if (static_cast<uint32_t>(pixels[i] << 16 | pixels[i + 1] << 8 | pixels[i + 2]) != colour) return false;
    }
    return true;
}
