#include <cstdio>

#include <SDL2/SDL.h>

#include "platform/picture/animation.h"
#include "platform/picture/gl.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/sprite.h"
#include "platform/picture/window.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "tools/bench/stopwatch.h"

namespace {

constexpr Vec2 reach{20, 11};

template <class Frame>
double MillisecondsEach(Frame frame) {
    constexpr int frames = 200;
    for (int i = 0; i < 20; ++i) frame();  // until all pictures are loaded
    const double all = Milliseconds([&] {
        for (int i = 0; i < frames; ++i) frame();
    });
    return all / frames;
}

void AddCrowd(int amount, const char* kind, const char* picture) {
    for (int i = 0; i < amount; ++i) {
        Object& object = Stage::Add(kind);
        object.SetPosition(Random::Around({}, reach));
        object.SetTurn(Random::Between(0, 360));
        object.Add<Sprite>(picture);
        if (picture != std::string_view("piece/leaf")) object.Add<Animator>(kind).SetFlag("walking", true);
    }
}

struct BareSprite {
    SDL_Texture* page;
    SDL_Rect part;
    SDL_FRect place;
    double turn;
};

// A texture that costs as much to draw from as a page of the atlas.
SDL_Texture* Noise(SDL_Renderer* renderer) {
    std::vector<uint32_t> pixels(2048 * 2048);
    for (uint32_t i = 0; i < pixels.size(); ++i) pixels[i] = i * 2654435761u;
    SDL_Texture* page = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 2048, 2048);
    SDL_UpdateTexture(page, nullptr, pixels.data(), 4 * 2048);
    SDL_SetTextureBlendMode(page, SDL_BLENDMODE_BLEND);
    return page;
}

// For comparison: the same sprites at the same places, drawn by SDL alone.
double BareMilliseconds(const std::vector<const Sprite*>& sprites) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    std::map<int, SDL_Texture*> pages;
    std::vector<BareSprite> bare;
    for (const Sprite* sprite : sprites) {
        const Picture& picture = sprite->Shown();
        SDL_Texture*& page = pages[picture.page];
        if (!page) page = Noise(renderer);
        const Vec2 size = picture.Size() * 30, place = sprite->owner.Position() * 30;
        bare.push_back({page,
                        {Round(picture.low.x * 2048), Round(picture.high.y * 2048), Round(picture.pixels.x),
                         Round(picture.pixels.y)},
                        {640 + place.x - size.x / 2, 360 - place.y - size.y / 2, size.x, size.y},
                        -sprite->owner.Turn()});
    }
    const double result = MillisecondsEach([&] {
        SDL_RenderClear(renderer);
        for (const BareSprite& sprite : bare) {
            SDL_RenderCopyExF(renderer, sprite.page, &sprite.part, &sprite.place, sprite.turn, nullptr, SDL_FLIP_NONE);
        }
        SDL_RenderPresent(renderer);
        const SDL_Rect corner{0, 0, 1, 1};
        uint32_t pixel;
        SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
    });
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return result;
}

}  // namespace

/// A crowd on one screen: 400 ants that walk, 40 creatures, 200 pieces.
void BenchPicture() {
    Window::Open({.width = 1280, .height = 720, .visible = false});
    Stage::Clear();
    Stage::Add("camera").Add<Camera>().size = 12;
    AddCrowd(200, "piece", "piece/leaf");
    AddCrowd(400, "ant", "ant/walk1");
    AddCrowd(40, "spider", "spider/walk1");

    // Reading a pixel waits until all of the frame is drawn.
    const double ours = MillisecondsEach([] {
        MapDrawing::DrawFrame();
        uint32_t pixel;
        gl.ReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    });
    std::printf("drawing a crowd: %.2f ms a frame", ours);
    std::printf(", %d draw calls\n", MapDrawing::ThePainter().Batches());
    std::vector<const Sprite*> sprites;
    for (Object* object : Stage::InScene()) {
        if (const Sprite* sprite = object->Get<Sprite>()) sprites.push_back(sprite);
    }
    Window::Close();
    std::printf("the same sprites in bare SDL: %.2f ms a frame\n", BareMilliseconds(sprites));
    Stage::Clear();
}
