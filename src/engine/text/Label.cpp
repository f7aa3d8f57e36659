#include "engine/text/Label.h"

#include "engine/Renderer.h"
#include "engine/text/Font.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"

struct Label::Wrapped {
    float fontSize = 0;
    std::vector<float> advances;
    std::vector<TextLine> lines;
    Size size;
};

struct Label::Quad {
    size_t letter;
    Glyph glyph;
    Rect box;
};

namespace {
constexpr float SmallestShrink = 0.05f;
constexpr int ShrinkSearchSteps = 9;
constexpr float RoundingSlack = 0.01f;

template <class Alignment>
float share(Alignment alignment) {
    return static_cast<float>(alignment) / 2;
}

float smallerLimit(float a, float b) { return a > 0 && b > 0 ? std::min(a, b) : std::max(a, b); }

// Only a few steps of magnification are rasterized, so that a label that grows doesn't fill the atlas.
float magnification(const Affine& world) {
    const float scale = std::max(std::hypot(world.a, world.b), std::hypot(world.c, world.d));
    return scale < 0.6f ? 0.5f : scale < 1.25f ? 1 : scale < 2.5f ? 2 : 3;
}

float snap(float points, float density) { return std::round(points * density) / density; }
} // namespace

std::shared_ptr<Label> Label::create(const Params& params) { return std::make_shared<Label>(params); }

Size Label::measure(std::string_view text, float fontSize, float maxWidth) {
    return Label({.text = std::string(text), .size = fontSize, .maxSize = {maxWidth, 0}}).size();
}

Label::Label(const Params& params) : _style(params) {
    setAnchor(Anchor::Center);
    setColor(params.color);
    setOpacity(params.color.a);
    layOut();
}

Label::~Label() = default;

void Label::setString(std::string_view text) {
    if (text == _style.text) return;
    _style.text = text;
    layOut();
}

void Label::setFontSize(float size) {
    _style.size = size;
    layOut();
}

void Label::setDimensions(Size box) {
    _style.dimensions = box;
    layOut();
}

void Label::setMaxSize(Size limit) {
    _style.maxSize = limit;
    layOut();
}

void Label::shrinkToWidth(float width) {
    _shrinkWidth = width;
    layOut();
}

void Label::setAlignment(Align align, VAlign valign) {
    _style.align = align;
    _style.valign = valign;
    layOut();
}

void Label::setAdditionalKerning(float points) {
    _kerning = points;
    layOut();
}

void Label::setLineBreakWithoutSpace(bool anywhere) {
    _breakAnywhere = anywhere;
    layOut();
}

void Label::enableOutline(Color color, float width) {
    _style.outline = {color, width};
    _density = 0;
}

void Label::disableEffect() {
    _style.shadow = {};
    enableOutline({}, 0);
}

void Label::setVisibleCharacters(size_t count) { _visibleCharacters = count; }
size_t Label::visibleLetters() const { return std::min(_visibleCharacters, _letters.size() - 1); }
Vec2 Label::caretPosition(size_t index) const { return _letters[std::min(index, _letters.size() - 1)].corner; }

size_t Label::caretIndexAt(Vec2 local) const {
    const float halfLine = lineHeightOf(_shownSize) / 2;
    const auto remoteness = [&](const Letter& letter) {
        return std::pair(std::abs(letter.corner.y - halfLine - local.y), std::abs(letter.corner.x - local.x));
    };
    const auto nearer = [&](const Letter& a, const Letter& b) { return remoteness(a) < remoteness(b); };
    return static_cast<size_t>(std::min_element(_letters.begin(), _letters.end(), nearer) - _letters.begin());
}

float Label::advanceOf(char32_t character, char32_t next, float size) const {
    return Font::advance(character, next) * size;
}

float Label::lineHeightOf(float size) const { return size * Font::LineHeight; }

Label::Wrapped Label::wrap(std::u32string_view text, float size) const {
    Wrapped wrapped{.fontSize = size};
    const float shrink = _style.size > 0 ? size / _style.size : 1;
    for (size_t i = 0; i < text.size(); ++i) {
        const char32_t next = i + 1 < text.size() ? text[i + 1] : 0;
        wrapped.advances.push_back(advanceOf(text[i], next, size) + (next ? _kerning * shrink : 0));
    }
    const float width = smallerLimit(_style.dimensions.width, _style.maxSize.width);
    wrapped.lines = breakLines(text, wrapped.advances, width, _breakAnywhere);
    for (const TextLine& line : wrapped.lines) wrapped.size.width = std::max(wrapped.size.width, line.width);
    wrapped.size.height = lineHeightOf(size) * static_cast<float>(wrapped.lines.size());
    return wrapped;
}

bool Label::fits(const Wrapped& wrapped) const {
    if (_shrinkWidth > 0 && wrapped.size.width > _shrinkWidth + RoundingSlack) return false;
    const float height = smallerLimit(_style.dimensions.height, _style.maxSize.height);
    if (height <= 0) return true;
    // A single line may exceed the height by its leading.
    if (wrapped.lines.size() == 1) return wrapped.fontSize <= height;
    const bool splitsWord = std::any_of(wrapped.lines.begin(), wrapped.lines.end(), std::mem_fn(&TextLine::splitsWord));
    return wrapped.size.height <= height + RoundingSlack && (!splitsWord || wrapped.fontSize <= _style.size / 2);
}

void Label::layOut() {
    const std::u32string text = Utf8::decode(_style.text);
    Wrapped best = wrap(text, _style.size);
    if (!fits(best)) {
        float tooLarge = _style.size;
        best = wrap(text, _style.size * SmallestShrink);
        for (int step = 0; step < ShrinkSearchSteps; ++step) {
            Wrapped attempt = wrap(text, (best.fontSize + tooLarge) / 2);
            if (fits(attempt)) {
                best = std::move(attempt);
            } else {
                tooLarge = attempt.fontSize;
            }
        }
    }
    place(text, best);
}

void Label::place(std::u32string_view text, const Wrapped& wrapped) {
    const Size box = _style.dimensions;
    Node::setSize({box.width > 0 ? box.width : wrapped.size.width,
                   box.height > 0 ? box.height : smallerLimit(wrapped.size.height, _style.maxSize.height)});
    _shownSize = wrapped.fontSize;
    _lineCount = static_cast<int>(wrapped.lines.size());
    _density = 0;
    _letters.clear();

    const float spare = height() - wrapped.size.height;
    float top = height() - spare * share(spare < 0 ? VAlign::Center : _style.valign);
    for (size_t row = 0; row < wrapped.lines.size(); ++row, top -= lineHeightOf(wrapped.fontSize)) {
        const TextLine& line = wrapped.lines[row];
        const size_t nextBegin = row + 1 < wrapped.lines.size() ? wrapped.lines[row + 1].begin : text.size() + 1;
        float pen = (width() - line.width) * share(_style.align);
        for (size_t i = line.begin; i < nextBegin; ++i) {
            _letters.push_back({i < line.end ? text[i] : 0, {pen, top}});
            if (i < line.end) pen += wrapped.advances[i];
        }
    }
}

void Label::rasterise(float density) {
    _density = density;
    const auto quadsOf = [&](float rim) {
        std::vector<Quad> quads;
        for (size_t i = 0; i < _letters.size(); ++i) {
            const Glyph glyph = Font::glyph(_letters[i].character, _shownSize * density, rim * density);
            if (!glyph.texture) continue;
            const Vec2 pen = _letters[i].corner - Vec2{0, _shownSize * Font::Ascent};
            const Vec2 corner = Vec2{snap(pen.x, density), snap(pen.y, density)} + glyph.bearing / density;
            quads.push_back({i, glyph, {corner, glyph.pixels.size() * (1 / density)}});
        }
        return quads;
    };
    _fills = quadsOf(0);
    _rims = _style.outline.width > 0 ? quadsOf(_style.outline.width) : std::vector<Quad>{};
}

void Label::draw(const DrawState& state) {
    if (state.color.a == 0 || _style.text.empty()) return;
    if (!Renderer::visibleBox().intersects(state.world.apply(Rect{{}, size()}.grown(_shownSize)))) return;
    const float pixelsPerPoint = Renderer::pixelsPerPoint();
    const float density = pixelsPerPoint * magnification(state.world);
    if (density != _density) rasterise(density);

    // On whole pixels the glyphs stay as sharp as they were rasterized.
    Affine world = state.world;
    if (world.a == 1 && world.d == 1) {
        world.tx = snap(world.tx, pixelsPerPoint);
        world.ty = snap(world.ty, pixelsPerPoint);
    }
    const auto drawQuads = [&](const std::vector<Quad>& quads, Vec2 offset, Color color) {
        for (const Quad& quad : quads) {
            if (quad.letter >= _visibleCharacters) break;
            const Rect box{quad.box.origin() + offset, quad.box.size()};
            Renderer::drawRect(quad.glyph.texture.get(), quad.glyph.pixels, box, world, color);
        }
    };
    const Color fading = Colors::White.withAlpha(state.color.a);
    const Shadow& shadow = _style.shadow;
    if (shadow.offset != Vec2{}) drawQuads(_rims.empty() ? _fills : _rims, shadow.offset, shadow.color * fading);
    drawQuads(_rims, {}, _style.outline.color * fading);
    drawQuads(_fills, {}, state.color);
}
