#include "platform/picture/textures.h"

#include <deque>
#include <future>

#include "platform/picture/gl.h"
#include "platform/picture/window.h"
#include "platform/stage/clock.h"

namespace {

struct Page {
    std::function<Pixels()> load;
    Textures::Use use;
    std::shared_future<Pixels> coming;  // until it is on the card
    GLuint texture = 0;
    double usedAt = 0;
    bool leftBehind = false;    // not used since the last scene
    int width = 0, height = 0;  // of painted ones
};

Page& PageOf(int number) {
    static std::deque<Page> pages;
    if (number == static_cast<int>(pages.size())) pages.emplace_back();
    return pages[static_cast<size_t>(number)];
}
int amount = 0;
constexpr double keptSeconds = 25, keptAfterScene = 1;

GLuint framebuffer = 0;  // the one that all painted pages share

void SetEdges(GLint wrap, GLint smaller) {
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
}

void Upload(Page& page) {
    if (!page.coming.valid()) page.coming = std::async(std::launch::deferred, page.load).share();
    const Pixels& image = page.coming.get();
    gl.GenTextures(1, &page.texture);
    gl.BindTexture(GL_TEXTURE_2D, page.texture);
    const bool mips = page.use != Textures::Use::Letters;
    const GLint wrap = page.use == Textures::Use::Repeated ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    SetEdges(wrap, mips ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                  image.bytes.data());
    if (mips) gl.GenerateMipmap(GL_TEXTURE_2D);
    page.coming = {};
}

void MarkUsed(Page& page) {
    page.usedAt = Clock::Real();
    page.leftBehind = false;
}

void Drop(Page& page) {
    if (page.texture) gl.DeleteTextures(1, &page.texture);
    page.texture = 0;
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
        page.coming = std::async(std::launch::async, page.load).share();
    }
}

void Textures::Write(int number, int x, int y, const Pixels& part) {
    Bind(number);
    gl.PixelStorei(GL_UNPACK_ALIGNMENT, 1);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.bytes.data());
}

void Textures::PaintOn(int number, int width, int height) {
    Page& page = PageOf(number);
    MarkUsed(page);
    if (!page.texture || page.width != width || page.height != height) {
        Drop(page);
        gl.GenTextures(1, &page.texture);
        gl.BindTexture(GL_TEXTURE_2D, page.texture);
        SetEdges(GL_CLAMP_TO_EDGE, GL_LINEAR);
        gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        page.width = width;
        page.height = height;
    }
    if (!framebuffer) gl.GenFramebuffers(1, &framebuffer);
    gl.BindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, page.texture, 0);
}

void Textures::PaintOnWindow() { gl.BindFramebuffer(GL_FRAMEBUFFER, 0); }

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

void Textures::DropUnused() {
    for (int i = 0; i < amount; ++i) {
        Page& page = PageOf(i);
        if (Clock::Real() - page.usedAt < (page.leftBehind ? keptAfterScene : keptSeconds)) continue;
        Drop(page);
        page.coming = {};
    }
}

void Textures::LeaveScene() {
    for (int i = 0; i < amount; ++i) PageOf(i).leftBehind = true;
}

void Textures::Forget() {
    for (int i = 0; i < amount; ++i) {
        Drop(PageOf(i));
        PageOf(i).coming = {};  // waits for it: nobody unpacks pictures while the program ends
    }
    framebuffer = 0;  // gone with the window
}
