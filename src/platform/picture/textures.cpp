#include "platform/picture/textures.h"

#include <deque>
#include <future>

#include "platform/picture/gl.h"
#include "platform/picture/window.h"
#include "platform/stage/clock.h"

namespace {

using Copies = std::vector<Pixels>;  // the whole picture, then each half as large as the one before

struct Page {
    std::function<Pixels()> load;
    Textures::Use use;
    std::shared_future<Copies> coming;  // until it is on the card
    GLuint texture = 0;
    std::vector<GLuint> smaller;  // copies, each half as large to a side as the one before
    double usedAt = 0;
    bool leftBehind = false;    // not used since the last scene
    int width = 0, height = 0;  // on the card
    bool smooth = true;
    size_t size = 0;  // bytes on the card, for loaded pages
};

Page& PageOf(int number) {
    static std::deque<Page> pages;
    if (number == static_cast<int>(pages.size())) pages.emplace_back();
    return pages[static_cast<size_t>(number)];
}
int amount = 0;
// A page that is no longer drawn may be needed again soon, so it is kept for `keptSeconds`, or for `busySeconds` if
// only the last scene used it. While more than `room` bytes are held, pages are dropped earlier, the longest unused
// first: those of the last scene as soon as the next one has been drawn, others after `busySeconds`.
constexpr double keptSeconds = 25, busySeconds = 0.5;
constexpr size_t room = 90 << 20;

GLuint framebuffer = 0;  // the one that all painted pages share

Pixels Halved(const Pixels& whole) {
    Pixels half{std::max(1, whole.width / 2), std::max(1, whole.height / 2), {}};
    half.bytes.resize(static_cast<size_t>(half.width) * static_cast<size_t>(half.height) * 4);
    const auto row = static_cast<size_t>(whole.width) * 4;
    const size_t right = whole.width > 1 ? 4 : 0, below = whole.height > 1 ? row : 0;
    uint8_t* to = half.bytes.data();
    for (int y = 0; y < half.height; ++y) {
        const uint8_t* from = whole.bytes.data() + static_cast<size_t>(y) * 2 * row;
        for (int x = 0; x < half.width; ++x, from += 8) {
            for (size_t i = 0; i < 4; ++i) {
                const int sum = from[i] + from[i + right] + from[i + below] + from[i + right + below];
                *to++ = static_cast<uint8_t>((sum + 2) / 4);
            }
        }
    }
    return half;
}

GLuint NewTexture(GLint wrap) {
    GLuint texture = 0;
    gl.GenTextures(1, &texture);
    gl.BindTexture(GL_TEXTURE_2D, texture);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    return texture;
}

GLenum FormatOf(const Page& page) { return page.use == Textures::Use::Letters ? GL_ALPHA : GL_RGBA; }

/// Loads a page and makes its smaller copies, if possible in the background: without a graphics card, making those of a
/// large page would hold up a frame.
std::shared_future<Copies> Load(const Page& page, std::launch when) {
    return std::async(when,
                      [load = page.load, copied = page.use != Textures::Use::Letters] {
                          Copies copies{load()};
                          while (copied && std::max(copies.back().width, copies.back().height) > 1) {
                              copies.push_back(Halved(copies.back()));
                          }
                          return copies;
                      })
        .share();
}

size_t SizeOf(const Copies& copies) {
    size_t bytes = 0;
    for (const Pixels& image : copies) bytes += image.bytes.size();
    return bytes;
}

bool HasCome(const Page& page) {
    return page.coming.valid() && page.coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

/// Bytes that a loaded page takes, on the card or on its way there.
size_t Size(const Page& page) {
    if (page.texture) return page.size;
    return HasCome(page) ? SizeOf(page.coming.get()) : 0;
}

double Idle(const Page& page) { return Clock::Real() - page.usedAt; }

void Upload(Page& page) {
    if (!page.coming.valid()) page.coming = Load(page, std::launch::deferred);
    const Copies& copies = page.coming.get();
    page.size = SizeOf(copies);
    page.width = copies.front().width;
    page.height = copies.front().height;
    const GLint wrap = page.use == Textures::Use::Repeated ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const GLenum format = FormatOf(page);
    for (const Pixels& image : copies) {
        GLuint& texture = page.texture ? page.smaller.emplace_back() : page.texture;
        texture = NewTexture(wrap);
        gl.TexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), image.width, image.height, 0, format,
                      GL_UNSIGNED_BYTE, image.bytes.data());
    }
    gl.BindTexture(GL_TEXTURE_2D, page.texture);
    page.coming = {};
}

void MarkUsed(Page& page) {
    page.usedAt = Clock::Real();
    page.leftBehind = false;
}

void Drop(Page& page) {
    if (page.texture) gl.DeleteTextures(1, &page.texture);
    if (!page.smaller.empty()) gl.DeleteTextures(static_cast<GLsizei>(page.smaller.size()), page.smaller.data());
    page.texture = 0;
    page.smaller.clear();
}

}  // namespace

int Textures::Add(std::function<Pixels()> load, Use use, int instead) {
    const int number = instead < 0 ? amount++ : instead;
    Page& page = PageOf(number);
    Drop(page);
    page = {std::move(load), use, {}};
    return number;
}

void Textures::Prepare(int number) {
    Page& page = PageOf(number);
    MarkUsed(page);
    if (Window::IsOpen() && !page.texture && !page.coming.valid()) {
        page.coming = Load(page, std::launch::async);
    }
}

bool Textures::Ready(int number) { return PageOf(number).texture || HasCome(PageOf(number)); }

bool Textures::AtHand(int number) {
    static uint64_t lastFrame = 0;
    Prepare(number);
    Page& page = PageOf(number);
    if (!page.texture && HasCome(page) && std::exchange(lastFrame, Clock::Count()) != Clock::Count()) Upload(page);
    return page.texture != 0;
}

void Textures::FinishLoading() {
    for (int i = 0; i < amount; ++i) {
        if (PageOf(i).coming.valid()) Upload(PageOf(i));
    }
}

void Textures::Write(int number, int x, int y, const Pixels& part) {
    Bind(number);
    gl.PixelStorei(GL_UNPACK_ALIGNMENT, 1);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, FormatOf(PageOf(number)), GL_UNSIGNED_BYTE,
                     part.bytes.data());
}

void Textures::PaintOn(int number, int width, int height) {
    Page& page = PageOf(number);
    MarkUsed(page);
    if (!page.texture || page.width != width || page.height != height) {
        Drop(page);
        page.texture = NewTexture(GL_CLAMP_TO_EDGE);
        gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        page.width = width;
        page.height = height;
        page.smooth = true;
    }
    if (!framebuffer) gl.GenFramebuffers(1, &framebuffer);
    gl.BindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, page.texture, 0);
}

void Textures::PaintOnWindow() { gl.BindFramebuffer(GL_FRAMEBUFFER, 0); }

void Textures::Smooth(int number, bool smooth) {
    Page& page = PageOf(number);
    if (std::exchange(page.smooth, smooth) == smooth) return;
    gl.BindTexture(GL_TEXTURE_2D, page.texture);
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
}

bool Textures::Holds(int number) { return PageOf(number).texture != 0; }

void Textures::Bind(int number) {
    Page& page = PageOf(number);
    MarkUsed(page);
    if (page.texture) {
        gl.BindTexture(GL_TEXTURE_2D, page.texture);
    } else {
        Upload(page);
    }
}

Vec2 Textures::SizeOf(int number) {
    const Page& page = PageOf(number);
    return {static_cast<float>(page.width), static_cast<float>(page.height)};
}

void Textures::BindCopy(int number, int halvings) {
    const Page& page = PageOf(number);
    const auto copy = std::min(static_cast<size_t>(halvings), page.smaller.size());
    gl.BindTexture(GL_TEXTURE_2D, copy == 0 ? page.texture : page.smaller[copy - 1]);
}

void Textures::DropUnused() {
    size_t held = 0;
    std::vector<Page*> unused;
    for (int i = 0; i < amount; ++i) {
        Page& page = PageOf(i);
        const size_t size = Size(page);
        held += size;
        if (page.use == Use::Letters) continue;
        if ((size || page.texture) && (page.leftBehind || Idle(page) >= busySeconds)) unused.push_back(&page);
    }
    std::ranges::sort(unused, {}, &Page::usedAt);
    for (Page* page : unused) {
        const bool crowded = held > room && page->use != Use::Painted;
        if (!crowded && Idle(*page) < (page->leftBehind ? busySeconds : keptSeconds)) continue;
        held -= Size(*page);
        Drop(*page);
        page->coming = {};
    }
}

void Textures::LeaveScene() {
    for (int i = 0; i < amount; ++i) PageOf(i).leftBehind = true;
}

void Textures::Forget() {
    for (int i = 0; i < amount; ++i) {
        Drop(PageOf(i));
        PageOf(i).coming = {};  // waits until it is loaded: no thread may still unpack pictures while the program ends
    }
    framebuffer = 0;  // gone with the window
}
