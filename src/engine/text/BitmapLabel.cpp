#include "engine/text/BitmapLabel.h"

#include "engine/Renderer.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/Utf8.h"

namespace {
// Points. Bitmap fonts are outlined for busy backgrounds, so their stand-in is outlined too.
constexpr float StandInOutline = 2;

bool covers(const BitmapFont* font, std::string_view text) {
    if (!font) return false;
    const std::u32string characters = Utf8::decode(text);
    return std::all_of(characters.begin(), characters.end(), [&](char32_t c) { return c <= U' ' || font->find(c); });
}
} // namespace

std::shared_ptr<BitmapLabel> BitmapLabel::create(const Params& params) { return std::make_shared<BitmapLabel>(params); }

BitmapLabel::BitmapLabel(const Params& params)
    : Label({.color = params.color, .align = params.align, .maxSize = {params.maxWidth, 0}}) {
    setFont(params.font, params.size);
    BitmapLabel::setString(params.text);
}

void BitmapLabel::setString(std::string_view text) {
    if (text == getString()) return;
    _covered = covers(_font.get(), text);
    Label::setString(text);
}

void BitmapLabel::setFont(std::string_view font, float size) {
    _font = font.empty() ? nullptr : BitmapFont::get(font);
    _covered = covers(_font.get(), getString());
    if (!font.empty() && outline().width == 0) enableOutline(Colors::Black, StandInOutline);
    setFontSize(size > 0 ? size : _font ? _font->size : DefaultSize);
}

float BitmapLabel::advanceOf(char32_t character, char32_t next, float size) const {
    return _covered ? _font->advance(character, next) * size / _font->size : Label::advanceOf(character, next, size);
}

float BitmapLabel::lineHeightOf(float size) const {
    return _covered ? _font->lineHeight * size / _font->size : Label::lineHeightOf(size);
}

void BitmapLabel::draw(const DrawState& state) {
    if (!_covered) return Label::draw(state);
    const float scale = shownFontSize() / _font->size;
    for (const Letter& letter : std::span(letters()).first(visibleLetters())) {
        const BitmapFont::Character* found = _font->find(letter.character);
        if (!found || found->pixels.empty()) continue;
        const Vec2 corner = letter.corner + Vec2{found->offset.x, -found->offset.y - found->pixels.height} * scale;
        const Rect box{corner, found->pixels.size() * scale};
        Renderer::drawRect(found->texture.get(), found->pixels, box, state.world, state.color);
    }
}
