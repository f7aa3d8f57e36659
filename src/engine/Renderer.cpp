#include "engine/Renderer.h"

#include <SDL.h>

#include "engine/Director.h"
#include "engine/LayerThreshold.h"
#include "engine/Modules.h"
#include "engine/Texture.h"
#include "engine/Window.h"

namespace {
// Small enough to stay in the processor's cache until SDL copies it.
constexpr int BatchVertices = 4096;
constexpr int BatchIndices = BatchVertices * 3;
// A stencil's edge is left 1/32 of the alpha's range wide, which keeps its outline smooth.
constexpr int EdgeDoublings = 5;

SDL_BlendMode blendMode(Renderer::Merge merge) {
    const SDL_BlendFactor source = merge == Renderer::Merge::Over ? SDL_BLENDFACTOR_ONE : SDL_BLENDFACTOR_ZERO;
    const SDL_BlendFactor below =
        merge == Renderer::Merge::KeepInside ? SDL_BLENDFACTOR_SRC_ALPHA : SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    return SDL_ComposeCustomBlendMode(source, below, SDL_BLENDOPERATION_ADD, source, below, SDL_BLENDOPERATION_ADD);
}

// Changes only the alpha: adds the source's alpha, times the factor, to the alpha below, or subtracts it.
SDL_BlendMode alphaMode(SDL_BlendFactor source, SDL_BlendOperation operation) {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, operation, source, SDL_BLENDFACTOR_ONE,
                                      operation);
}

// Colors have their alpha multiplied in, so additive light is simply color without any alpha.
SDL_Color deviceColor(Color color, Blend blend) {
    if (color.a != 255) color = color * Color{color.a, color.a, color.a};
    return {color.r, color.g, color.b, blend == Blend::Additive ? uint8_t{0} : color.a};
}

// The frame that is being drawn.
class Canvas {
public:
    ~Canvas() { dropLayers(); }

    // Null between frames.
    SDL_Renderer* device = nullptr;
    bool hasMargins = false; // around a screen that was made for another shape of the window
    Vec2 scale;              // pixels for each point
    std::vector<Rect> clips;
    int drawCalls = 0;
    int drawnVertices = 0;

    bool begin(Size size, bool ontoLayer) {
        Window& window = Window::instance();
        device = window.device();
        if (!device) return false;
        if (window.pixels() != _pixels) dropLayers();
        _pixels = window.pixels();
        _deviceLife = window.deviceLife();
        const Rect view = window.viewport(size);
        scale = {view.width / size.width, view.height / size.height};
        _origin = {view.x, view.top()};
        clips = {window.inPoints(size)};
        hasMargins = view.size() != _pixels;
        drawCalls = drawnVertices = 0;
        _depth = ontoLayer ? 1 : 0;
        aim();
        clear(Colors::Black);
        return true;
    }

    void end() {
        flush();
        SDL_SetRenderTarget(device, nullptr);
        device = nullptr;
    }

    SDL_FPoint toPixels(Vec2 point) const { return {_origin.x + point.x * scale.x, _origin.y - point.y * scale.y}; }

    struct Room {
        SDL_Vertex* vertices;
        uint16_t* indices;
        uint16_t first; // the index of `vertices[0]`
    };

    Room reserve(const Texture* texture, int vertices, int indices) {
        if (texture != _texture || _vertexCount + vertices > BatchVertices || _indexCount + indices > BatchIndices) {
            flush();
            _texture = texture;
        }
        const Room room{&_vertices[_vertexCount], &_indices[_indexCount], static_cast<uint16_t>(_vertexCount)};
        _vertexCount += vertices;
        _indexCount += indices;
        return room;
    }

    void flush() {
        const int vertices = std::exchange(_vertexCount, 0);
        const int indices = std::exchange(_indexCount, 0);
        if (indices == 0 || clips.back().empty()) return;
        SDL_Texture* texture = _texture ? _texture->handle() : nullptr;
        if (_texture && !texture) return;
        if (texture) SDL_SetTextureBlendMode(texture, _over);
        SDL_SetRenderDrawBlendMode(device, _over);
        constexpr int Stride = sizeof(SDL_Vertex);
        SDL_RenderGeometryRaw(device, texture, &_vertices[0].position.x, Stride, &_vertices[0].color, Stride,
                              &_vertices[0].tex_coord.x, Stride, vertices, _indices, indices, sizeof(uint16_t));
        ++drawCalls;
        drawnVertices += vertices;
    }

    void applyClip() const {
        const Rect& clip = clips.back();
        const SDL_FPoint low = toPixels({clip.x, clip.top()});
        const SDL_FPoint high = toPixels({clip.right(), clip.y});
        const SDL_Rect pixels{whole(low.x), whole(low.y), whole(high.x) - whole(low.x), whole(high.y) - whole(low.y)};
        SDL_RenderSetClipRect(device, &pixels);
    }

    void beginLayer() {
        flush();
        ++_depth;
        aim();
        clear(Colors::Clear);
    }

    void endLayer(Renderer::Merge merge) {
        flush();
        SDL_Texture* finished = layer(_depth--);
        aim();
        SDL_SetTextureBlendMode(finished, blendMode(merge));
        if (!clips.back().empty()) SDL_RenderCopy(device, finished, nullptr, nullptr);
        ++drawCalls;
    }

    // The device has no alpha test, so this subtracts the threshold and doubles the rest until it is opaque.
    void threshold(uint8_t alpha) {
        flush();
        if (clips.back().empty()) return;
        fill(alpha, alphaMode(SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_REV_SUBTRACT));
        for (int i = 0; i < EdgeDoublings; ++i) fill(255, alphaMode(SDL_BLENDFACTOR_DST_ALPHA, SDL_BLENDOPERATION_ADD));
    }

    Image readPixels() {
        flush();
        Image image = Image::filled(whole(_pixels.width), whole(_pixels.height), Colors::Black);
        SDL_RenderReadPixels(device, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.width * 4);
        return image;
    }

private:
    static int whole(float pixels) { return static_cast<int>(std::lround(pixels)); }

    // Depth 0 is the window.
    SDL_Texture* layer(size_t depth) {
        while (_layers.size() < depth) {
            _layers.push_back(SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                                whole(_pixels.width), whole(_pixels.height)));
        }
        return depth == 0 ? nullptr : _layers[depth - 1];
    }

    void aim() {
        SDL_SetRenderTarget(device, layer(_depth));
        if (_depth == 0) SDL_RenderSetViewport(device, nullptr);
        applyClip();
    }

    void clear(Color color) const {
        SDL_SetRenderDrawColor(device, color.r, color.g, color.b, color.a);
        SDL_RenderClear(device);
    }

    void fill(uint8_t alpha, SDL_BlendMode mode) {
        SDL_SetRenderDrawColor(device, 0, 0, 0, alpha);
        SDL_SetRenderDrawBlendMode(device, mode);
        SDL_RenderFillRect(device, nullptr);
        ++drawCalls;
    }

    void dropLayers() {
        if (!_deviceLife.expired()) std::for_each(_layers.begin(), _layers.end(), SDL_DestroyTexture);
        _layers.clear();
    }

    const SDL_BlendMode _over = blendMode(Renderer::Merge::Over);
    std::weak_ptr<const void> _deviceLife;
    Size _pixels;
    Vec2 _origin; // the screen's lower-left corner, from the window's upper-left one
    std::vector<SDL_Texture*> _layers;
    size_t _depth = 0;
    const Texture* _texture = nullptr;
    int _vertexCount = 0;
    int _indexCount = 0;
    SDL_Vertex _vertices[BatchVertices];
    uint16_t _indices[BatchIndices];
};

Canvas& canvas() { return Modules::lasting<Canvas>(); }
} // namespace

void Renderer::drawRect(const Texture* texture, const Rect& pixels, const Rect& box, const Affine& world, Color color,
                        Blend blend) {
    Canvas& target = canvas();
    if (color.a == 0) return;
    Vec2 corner = world.apply(box.origin());
    Vec2 across{world.a * box.width, world.b * box.width};
    Vec2 up{world.c * box.height, world.d * box.height};
    if (target.hasMargins && across.x > 0 && across.y == 0 && up.x == 0 && up.y > 0) {
        const Rect reached = Director::reachOut({corner.x, corner.y, across.x, up.y});
        corner = reached.origin();
        across.x = reached.width;
        up.y = reached.height;
    }
    const Size extent{std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)};
    if (!Rect::around(corner + (across + up) * 0.5f, extent).intersects(target.clips.back())) return;

    // SDL refuses a whole batch for one texture coordinate outside 0 to 1.
    const Size whole = texture ? texture->size() : Size{1, 1};
    const float left = std::clamp(pixels.x / whole.width, 0.f, 1.f);
    const float right = std::clamp(pixels.right() / whole.width, 0.f, 1.f);
    const float top = std::clamp(pixels.y / whole.height, 0.f, 1.f);
    const float bottom = std::clamp(pixels.top() / whole.height, 0.f, 1.f);
    const SDL_Color tint = deviceColor(color, blend);
    const auto [vertices, indices, first] = target.reserve(texture, 4, 6);
    vertices[0] = {target.toPixels(corner), tint, {left, bottom}};
    vertices[1] = {target.toPixels(corner + across), tint, {right, bottom}};
    vertices[2] = {target.toPixels(corner + across + up), tint, {right, top}};
    vertices[3] = {target.toPixels(corner + up), tint, {left, top}};
    constexpr uint16_t Order[] = {0, 1, 2, 0, 2, 3};
    for (int i = 0; i < 6; ++i) indices[i] = first + Order[i];
}

void Renderer::fillRect(const Rect& box, const Affine& world, Color color) { drawRect(nullptr, {}, box, world, color); }

void Renderer::drawTriangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                             const Affine& world, Blend blend) {
    Canvas& target = canvas();
    const auto convert = [&](const Vertex& vertex) {
        return SDL_Vertex{target.toPixels(world.apply(vertex.position)),
                          deviceColor(vertex.color, blend),
                          {std::clamp(vertex.uv.x, 0.f, 1.f), std::clamp(vertex.uv.y, 0.f, 1.f)}};
    };
    if (indices.empty()) return;
    if (vertices.size() <= BatchVertices && indices.size() <= BatchIndices) {
        const auto room = target.reserve(texture, static_cast<int>(vertices.size()), static_cast<int>(indices.size()));
        std::transform(vertices.begin(), vertices.end(), room.vertices, convert);
        std::transform(indices.begin(), indices.end(), room.indices, [&](int index) { return room.first + index; });
        return;
    }
    // More than a batch holds, so it is drawn triangle by triangle.
    for (size_t next = 0; next + 3 <= indices.size();) {
        const auto room = target.reserve(texture, 3, 3);
        for (int i = 0; i < 3; ++i) {
            room.vertices[i] = convert(vertices[indices[next++]]);
            room.indices[i] = room.first + i;
        }
    }
}

void Renderer::pushClip(const Rect& screenBox) {
    flush();
    canvas().clips.push_back(Director::reachOut(screenBox).intersection(visibleBox()));
    canvas().applyClip();
}

void Renderer::popClip() {
    flush();
    canvas().clips.pop_back();
    canvas().applyClip();
}

Rect Renderer::visibleBox() { return canvas().device ? canvas().clips.back() : Rect{{}, Director::size()}; }

void Renderer::beginLayer() { canvas().beginLayer(); }

void Renderer::endLayer(Merge merge) { canvas().endLayer(merge); }

void Renderer::thresholdLayer(float alpha) {
    canvas().threshold(static_cast<uint8_t>(std::lround(255 * std::clamp(alpha, 0.f, 1.f))));
}

float Renderer::pixelsPerPoint() {
    return Window::instance().viewport(Director::size()).height / Director::size().height;
}

int Renderer::drawCalls() { return canvas().drawCalls; }
int Renderer::drawnVertices() { return canvas().drawnVertices; }

void Renderer::present(Size screen, const std::function<void()>& drawScene) {
    // An offscreen window's own surface can't change its size.
    const bool offscreen = Window::instance().isOffscreen();
    if (!canvas().begin(screen, offscreen)) return;
    drawScene();
    canvas().end();
    if (!offscreen) SDL_RenderPresent(Window::instance().device());
}

Image Renderer::read(Size screen, const std::function<void()>& drawScene) {
    if (!canvas().begin(screen, true)) return {};
    drawScene();
    Image image = canvas().readPixels();
    canvas().end();
    return image;
}

void Renderer::flush() { canvas().flush(); }
