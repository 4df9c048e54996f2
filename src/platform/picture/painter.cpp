/*
 * Collects textured quads in an array and hands them to OpenGL in batches; a batch ends when the
 * page, shader, view, clip or light changes or the array is full. Begin has to open a frame and
 * Look has to follow before anything is drawn, because places mean nothing without a view; End
 * sends what is left. Draw, DrawShape and DrawStretched go through Put, which reserves four
 * corners in the queue, and Flush uploads them and picks a suitably small copy of the page for
 * each run. Between BeginAsking and EndAsking the same path runs, but the queue is thrown away and
 * the pages are only asked for.
 */
#include "platform/picture/painter.h"

#include <stdexcept>

#include "platform/picture/gl.h"
#include "platform/picture/textures.h"

namespace {

// The shaders run unchanged on desktops and on phones.
const std::string vertexShader = R"(
attribute vec2 place;
attribute vec2 onPage;
attribute vec4 colour;
attribute float softness;
uniform vec4 view;
varying vec2 spot;
varying vec2 onScreen;
varying vec4 tint;
varying float soft;
void main() {
    gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
    onScreen = gl_Position.xy * 0.5 + 0.5;
    spot = onPage;
    tint = colour;
    soft = softness;
})";
const std::string fragmentStart = R"(
#ifdef GL_ES
precision mediump float;
#endif
uniform sampler2D page;
uniform sampler2D light;
varying vec2 spot;
varying vec2 onScreen;
varying vec4 tint;
varying float soft;
)";
const std::string bare = "vec4 Own() { return texture2D(page, spot); }";
const std::string snowed = R"(
vec4 Own() {
    vec4 own = texture2D(page, spot);
    float bright = dot(own.rgb, vec3(0.3, 0.6, 0.1)) / max(own.a, 0.01);
    vec3 white = vec3(0.66, 0.74, 0.86) + bright * vec3(0.28, 0.22, 0.14);
    // Sand is where everybody walks: there the snow is trodden, and the way can still be told from the grass.
    float sand = smoothstep(0.66, 0.76, bright) * smoothstep(0.03, 0.08, (own.r - own.g) / max(own.a, 0.01));
    float lying = smoothstep(0.36, 0.7, bright) * (1.0 - 0.6 * sand);
    return vec4(mix(own.rgb, white * own.a, soft * lying), own.a);
})";
const std::string asItIs = "void main() { gl_FragColor = Own() * tint; }";
// The light is laid over the picture but scaled by the picture's own alpha, so clear pixels stay
// clear. It is looked up by the position on the screen, not by the one on the page.
const std::string belowLight = R"(
void main() {
    vec4 below = Own() * tint;
    vec4 over = texture2D(light, onScreen);
    gl_FragColor = vec4(below.rgb * (1.0 - over.a) + over.rgb * below.a, below.a);
})";
const std::string onlyShape = "void main() { gl_FragColor = tint * texture2D(page, spot).a; }";

GLuint Compile(GLenum kind, const std::string& shaderText) {
    const char* text = shaderText.c_str();
    const GLuint shader = gl.CreateShader(kind);
    gl.ShaderSource(shader, 1, &text, nullptr);
    gl.CompileShader(shader);
    GLint sound = 0;
    gl.GetShaderiv(shader, GL_COMPILE_STATUS, &sound);
    if (sound) return shader;
    char reason[500] = "";
    gl.GetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw std::runtime_error(std::string("The graphics driver refuses a shader: ") + reason);
}

}  // namespace

// Multiplies by alpha, as the blending set in Begin expects, and puts red into the lowest byte,
// which is the first in memory on little-endian machines. {1, 0.5, 0, 0.5} becomes the bytes 128,
// 64, 0, 128; shares outside 0 to 1 are cut off.
uint32_t Painter::Packed(const Colour& colour) {
    const auto byte = [](float share) { return static_cast<uint32_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(colour.r * colour.a) | byte(colour.g * colour.a) << 8 | byte(colour.b * colour.a) << 16 |
           byte(colour.a) << 24;
}

void Painter::Prepare() {
    // The order must match the enum Use, whose values are the indices here and in `programs`.
    const std::string shaders[] = {bare + asItIs, bare + belowLight, snowed + asItIs, snowed + belowLight, onlyShape};
    for (const Use use : {Whole, Lit, Snowy, SnowyLit, Shape}) {
        const GLuint program = gl.CreateProgram();
        gl.AttachShader(program, Compile(GL_VERTEX_SHADER, vertexShader));
        gl.AttachShader(program, Compile(GL_FRAGMENT_SHADER, fragmentStart + shaders[use]));
        const char* const attributes[] = {"place", "onPage", "colour", "softness"};
        // Locations only take effect at linking, so they are bound before it. Begin relies on the
        // same numbers 0 to 3 for all programs, which is why changing the program needs no new
        // attribute set-up.
        for (GLuint i = 0; i < std::size(attributes); ++i) gl.BindAttribLocation(program, i, attributes[i]);
        gl.LinkProgram(program);
        programs[use] = {program, gl.GetUniformLocation(program, "view")};
        gl.UseProgram(program);
        // Uniforms are set in the program in use, hence UseProgram just before. The light is read
        // from texture unit 1, while `page` keeps its default, unit 0.
        if (use == Lit || use == SnowyLit) gl.Uniform1i(gl.GetUniformLocation(program, "light"), 1);
    }

    std::vector<uint16_t> indices;
    // The indices never change, so they are uploaded once. Quad 1 gets 4, 5, 6 and 4, 6, 7. With
    // 4096 quads the highest index is 16383; 16 bits would run out beyond 16384 quads.
    for (int i = 0; i < capacity; ++i) {
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<uint16_t>(4 * i + corner));
    }
    gl.GenBuffers(2, buffers);
    gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    gl.BufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint16_t)), indices.data(),
                  GL_STATIC_DRAW);
}

void Painter::Begin(Vec2 pixels, const Colour& background) {
    // A name of 0 means that nothing is built yet, or that Forget was called because the window is
    // gone.
    if (!programs[Whole].name) Prepare();
    // No page has the number -1, so the first quad is sure to pass through NextBatch. Light and
    // snow are reset as well and must be set again in each frame.
    currentPage = -1;
    whole = Whole;
    snow = 0;
    gl.UseProgram(programs[currentUse = Whole].name);
    gl.BindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    for (GLuint i = 0; i < 4; ++i) gl.EnableVertexAttribArray(i);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    gl.VertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, place)));
    gl.VertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, onPage)));
    gl.VertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), at(offsetof(Corner, colour)));
    gl.VertexAttribPointer(3, 1, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, soft)));
    gl.Enable(GL_BLEND);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Clearing obeys the scissor, so a clip left over from before would keep part of the old
    // picture.
    gl.Disable(GL_SCISSOR_TEST);
    gl.Viewport(0, 0, Round(pixels.x), Round(pixels.y));
    window = pixels;
    gl.ClearColor(background.r, background.g, background.b, background.a);
    gl.Clear(GL_COLOR_BUFFER_BIT);
}

void Painter::Look(const Area& seen, const Area& part) {
    Flush();
    view = seen;
    // OpenGL's coordinates run from -1 to 1 over the whole window.
    const Vec2 scale{2 * part.size.x / (seen.size.x * window.x), 2 * part.size.y / (seen.size.y * window.y)};
    // Example: a window of 800 by 600, filled by a view 16 wide around x = 10. The scale is 2 *
    // 800 / (16 * 800) = 0.125, the middle lands at 0 and the shift is -1.25, so the right edge at
    // x = 18 comes out at 18 * 0.125 - 1.25 = 1.
    const Vec2 middle = Area{window / 2, window}.ShareOf(part.middle) * 2 - Vec2{1, 1};
    const Vec2 shift = middle - seen.middle * scale;
    std::ranges::copy(std::array{scale.x, scale.y, shift.x, shift.y}, scaleAndShift);
    ShowView();
}

// Each program keeps its own copy of this uniform. Look only updates the one in use; the others
// catch up when NextBatch switches to them.
void Painter::ShowView() const {
    const float* v = scaleAndShift;
    gl.Uniform4f(programs[currentUse].view, v[0], v[1], v[2], v[3]);
}

void Painter::Clip(const std::optional<Area>& part) {
    Flush();
    if (!part) return gl.Disable(GL_SCISSOR_TEST);
    gl.Enable(GL_SCISSOR_TEST);
    // OpenGL rejects a negative width or height, so an inside-out area becomes an empty one, in
    // which nothing is drawn.
    gl.Scissor(Round(part->Left()), Round(part->Bottom()), std::max(0, Round(part->size.x)),
               std::max(0, Round(part->size.y)));
}

// Queued quads may still need the old light, so they are drawn before unit 1 gets another page.
// Afterwards unit 0 is made active again, because the pages of the quads are bound there.
void Painter::LightWith(int page) {
    Flush();
    whole = page < 0 ? Whole : Lit;
    if (page < 0) return;
    gl.ActiveTexture(GL_TEXTURE1);
    Textures::Bind(page);
    gl.ActiveTexture(GL_TEXTURE0);
}

void Painter::End() {
    // This comes before the counters are taken, so that the last batch still counts for this
    // frame.
    Flush();
    lastBatches = std::exchange(batches, 0);
    lastCoats = std::exchange(coats, 0);
}

void Painter::BeginAsking() {
    // Quads queued before the question are real and must be drawn now: once `asking` is set, Flush
    // drops what it finds.
    Flush();
    currentPage = -1;
    asking = atHand = true;
}

bool Painter::EndAsking() {
    Flush();
    currentPage = -1;
    asking = false;
    return atHand;
}

void Painter::NextBatch(int page, Use use) {
    Flush();
    currentPage = page;
    // `&=` asks for each page even after one was missing; a short-circuiting `&&` would stop there
    // and leave the later pages unasked.
    if (asking) atHand &= Textures::AtHand(page);
    if (use == currentUse) return;
    gl.UseProgram(programs[currentUse = use].name);
    ShowView();
}

// Uploads the queue once, then makes one draw call for each run of neighbouring quads with the
// same halvings. Halvings of 0, 0, 1, 0 give three calls; grouping equal ones that are apart would
// change which quad covers which.
void Painter::Flush() {
    if (asking) count = 0;
    if (count == 0) return;
    if (counts) CountCoats();
    Textures::Bind(currentPage);
    gl.BufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(sizeof(Corner)) * 4 * count, corners, GL_STREAM_DRAW);
    for (int from = 0, to = 0; from < count; from = to) {
        const int halvings = HalvingsOf(corners + 4 * from);
        while (++to < count && HalvingsOf(corners + 4 * to) == halvings) {
        }
        Textures::BindCopy(currentPage, halvings);
        // With an index buffer bound, the last argument is a byte offset into it, not an address:
        // quad 2 starts at index 12, byte 24.
        const size_t firstIndex = 6 * static_cast<size_t>(from);
        gl.DrawElements(GL_TRIANGLES, 6 * (to - from), GL_UNSIGNED_SHORT,
                        reinterpret_cast<const void*>(firstIndex * sizeof(uint16_t)));
        ++batches;
    }
    count = 0;
}

// Compares squared lengths, so the logarithm is halved instead of taking roots. A side that shows
// 256 pixels of the page on 64 pixels of the window gives 16, log2 is 4, and the result is 2
// halvings. The more strongly shrunk side decides; enlarged pictures and sides without length give
// 0.
int Painter::HalvingsOf(const Corner* quad) const {
    const Vec2 page = Textures::SizeOf(currentPage);
    const Vec2 pixelsPerUnit = Vec2{scaleAndShift[0], scaleAndShift[1]} * window / 2;
    const auto shrunk = [&](const Corner& from, const Corner& to) {
        const float drawn = ((to.place - from.place) * pixelsPerUnit).Squared();
        return drawn > 0 ? ((to.onPage - from.onPage) * page).Squared() / drawn : 0;
    };
    const float most = std::max(shrunk(quad[0], quad[1]), shrunk(quad[1], quad[2]));
    // Only for shapes does `soft` mean blur. Elsewhere it holds the snow, which must not change
    // the copy.
    const float softer = currentUse == Shape ? quad->soft : 0;
    return Round(std::log2(std::clamp(most, 1.0f, 1e6f)) / 2 + softer);
}

// Adds the area of each quad as a share of the view. The part out of sight is estimated from the
// bounding box: a quad of 8 square units, half of it outside a view of 32, adds 0.125. Clear
// pixels count too, and Clip is ignored.
void Painter::CountCoats() {
    for (int i = 0; i < count; ++i) {
        const Corner* c = corners + 4 * i;
        Area box{c[0].place, {}};
        float twice = 0;
        for (int k = 0; k < 4; ++k) {
            const Vec2 a = c[k].place, b = c[(k + 1) % 4].place;
            box.Include(a);
            twice += a.x * b.y - b.x * a.y;
        }
        const float wide = std::min(box.Right(), view.Right()) - std::max(box.Left(), view.Left());
        const float high = std::min(box.Top(), view.Top()) - std::max(box.Bottom(), view.Bottom());
        const float whole = box.size.x * box.size.y;
        if (wide <= 0 || high <= 0 || whole <= 0) continue;
        coats += std::abs(twice) / 2 * (wide * high / whole) / (view.size.x * view.size.y);
    }
}

// The corners returned lie in the queue, so they have to be changed before the next quad or any
// other call that flushes.
Painter::Corner* Painter::Draw(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour) {
    return Put(picture.page, picture.low, picture.high, lowerLeft, right, up, colour, Covered());
}

void Painter::DrawShape(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour, float blur) {
    // A shape is blurred by drawing it from a smaller copy of the page. The blur spreads into the gap of 8 pixels
    // around each picture; a still smaller copy would mix in the neighbouring pictures.
    constexpr float spread = 4, smallestCopy = 2;
    const float onScreen = up.Length() * scaleAndShift[1] * window.y / 2;
    // Halvings that the drawn size already causes. A picture 128 pixels high, drawn 64 high, has
    // 1, which leaves room for 1 more: a blur of 3 asks for log2(4) = 2 but gets 1.
    const float copy = std::max(0.0f, std::log2(picture.pixels.y / std::max(1.0f, onScreen)));
    const Vec2 share = blur > 0 ? Vec2{spread / picture.pixels.x, spread / picture.pixels.y} : Vec2{};
    const Vec2 onPage = (picture.high - picture.low) * share;
    // Quad and page section grow by the same share, so the shape keeps its place and size and only
    // gains a margin for the blur.
    Corner* corner =
        Put(picture.page, picture.low - onPage, picture.high + onPage, lowerLeft - right * share.x - up * share.y,
            right * (1 + 2 * share.x), up * (1 + 2 * share.y), colour, Shape);
    // Written even without blur, because Put may have left the amount of snow here.
    for (int i = 0; i < 4; ++i) {
        corner[i].soft = std::clamp(std::log2(1 + blur), 0.0f, std::max(0.0f, smallestCopy - copy));
    }
}

Painter::Corner* Painter::Put(int page, Vec2 low, Vec2 high, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour,
                              Use use) {
    Corner* corner = Quad(page, use);
    // The order around the quad matters: the indices from Prepare split it between corners 0 and
    // 2, and HalvingsOf measures the sides 0 to 1 and 1 to 2. Leaving out `soft` resets it to 0,
    // whatever an earlier batch left there.
    corner[0] = {lowerLeft, low, colour};
    corner[1] = {lowerLeft + right, {high.x, low.y}, colour};
    corner[2] = {lowerLeft + right + up, high, colour};
    corner[3] = {lowerLeft + up, {low.x, high.y}, colour};
    for (int i = 0; i < 4 && snow > 0; ++i) corner[i].soft = snow;
    return corner;
}

namespace {

struct Shares {
    float from, to;
    float At(float share) const { return Lerp(from, to, share); }
    float Of(float place) const { return (place - from) / (to - from); }
};

// A part of a stretched picture along one side: where it is drawn, and what of the picture it shows.
struct Slice {
    Shares drawn, taken;
};

std::array<Slice, 3> Cut(float low, float high, float pixels, float length, float shrink, float share) {
    // A middle squeezed between its borders would look notched beside them: the part that has no room is left out.
    const float middle = pixels - low - high, room = length - (low + high) * shrink;
    // Half of the middle's surplus is cut from either side. With 100 pixels, borders of 20 and a
    // length of 70, the middle has 60 pixels for a room of 30, so `spare` is 15 and the pixels 35
    // to 65 are shown. Without borders the whole picture is squeezed instead.
    const float spare = low + high > 0 ? std::max(0.0f, middle - room / shrink) / 2 : 0;
    const float begin = low * shrink / length, end = 1 - high * shrink / length;
    std::array<Slice, 3> slices{{{{0, begin}, {0, low / pixels}},
                                 {{begin, end}, {(low + spare) / pixels, 1 - (high + spare) / pixels}},
                                 {{end, 1}, {1 - high / pixels, 1}}}};
    for (auto& [drawn, taken] : slices) {
        const float kept = std::min(drawn.to, share);
        // This must come before `drawn.to` changes, since Of divides by the uncut length. Slices
        // that are empty or lie beyond `share` give useless values here; DrawStretched skips them.
        taken.to = taken.At(drawn.Of(kept));
        drawn.to = kept;
    }
    return slices;
}

}  // namespace

void Painter::DrawStretched(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, Vec2 size, uint32_t colour,
                            float share) {
    if (size.x <= 0 || size.y <= 0) return;
    // Borders shrink together when the piece is smaller than they are.
    const auto& border = picture.border;
    const Vec2 length = size * picture.pixelsPerUnit;
    // Borders of 20 and 20 on a length of 30 give 0.75: each takes 15, and nothing is left for the
    // middle. The lower bound of 1 avoids dividing by zero when there are no borders.
    const float shrink = std::min({1.0f, length.x / std::max(1.0f, border.left + border.right),
                                   length.y / std::max(1.0f, border.bottom + border.top)});
    const auto columns = Cut(border.left, border.right, picture.pixels.x, length.x, shrink, share);
    const auto rows = Cut(border.bottom, border.top, picture.pixels.y, length.y, shrink, 1);
    const Vec2 onPage = picture.high - picture.low;
    for (const auto& [y, takenY] : rows) {
        for (const auto& [x, takenX] : columns) {
            if (x.to <= x.from || y.to <= y.from) continue;
            // Passes `whole` instead of Covered(), so stretched pieces take the light but show no
            // snow.
            Put(picture.page, picture.low + onPage * Vec2{takenX.from, takenY.from},
                picture.low + onPage * Vec2{takenX.to, takenY.to}, lowerLeft + right * x.from + up * y.from,
                right * (x.to - x.from), up * (y.to - y.from), colour, whole);
        }
    }
}
