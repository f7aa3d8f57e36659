#include "varogame/RichLabel.h"

#include "engine/Actions.h"
#include "engine/text/Font.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"
#include "varogame/RichMarkup.h"

// The part of a run that is on one line.
class RichLabel::Piece : public Label {
public:
    Piece(std::u32string_view text, const RichStyle& style, size_t firstCharacter)
        : Label({.text = Utf8::encode(text),
                 .size = style.size,
                 .color = style.color,
                 .outline = style.outline,
                 .shadow = style.shadow}),
          first(firstCharacter) {}

    // The rich label returns the whole text.
    std::string shownText() const override { return {}; }

    const size_t first;
};

// The runs as one text.
struct RichLabel::Flow {
    Flow(const std::vector<RichRun>& runs, float charSpace) {
        for (const RichRun& run : runs) {
            const std::u32string characters = Utf8::decode(run.text);
            for (size_t i = 0; i < characters.size(); ++i) {
                advances.push_back(Font::advance(characters[i], characters[i + 1]) * run.style.size + charSpace);
                styles.push_back(&run.style);
            }
            text += characters;
        }
    }

    float largestSize(const TextLine& line, float ofEmptyLine) const {
        float size = line.begin < styles.size() ? styles[line.begin]->size : ofEmptyLine;
        for (size_t i = line.begin; i < line.end; ++i) size = std::max(size, styles[i]->size);
        return size;
    }

    std::u32string text;
    std::vector<float> advances;
    std::vector<const RichStyle*> styles;
};

std::shared_ptr<RichLabel> RichLabel::create(Params params) { return std::make_shared<RichLabel>(std::move(params)); }

std::string RichLabel::escape(std::string_view text) {
    std::string escaped;
    for (const char byte : text) escaped += byte == '<' ? "&lt;" : byte == '&' ? "&amp;" : std::string(1, byte);
    return escaped;
}

RichLabel::RichLabel(Params params) : _params(std::move(params)) {
    setAnchor(Anchor::Center);
    setCascadeOpacity(true);
    setCascadeColor(true);
    setString(_params.text);
}

void RichLabel::setString(std::string_view markup) {
    _params.text = std::string(markup);
    stopAction(_typing);
    for (const auto& piece : std::exchange(_pieces, {})) piece->removeFromParent();

    const auto runs = parseRichMarkup(_params.text, {_params.fontSize, _params.fontColor, _params.outline});
    const Flow flow(runs, _params.charSpace);
    _plain = Utf8::encode(flow.text);
    const std::vector<TextLine> lines = breakLines(flow.text, flow.advances, _params.maxWidth);

    Size total{0, -_params.lineSpace};
    for (const TextLine& line : lines) {
        total.width = std::max(total.width, line.width);
        total.height += flow.largestSize(line, _params.fontSize) * Font::LineHeight + _params.lineSpace;
    }
    setSize(total);

    float top = total.height;
    for (const TextLine& line : lines) {
        const float size = flow.largestSize(line, _params.fontSize);
        const float indent = (total.width - line.width) * static_cast<float>(_params.align) / 2;
        addPieces(flow, line, {indent, top - size * Font::Ascent});
        top -= size * Font::LineHeight + _params.lineSpace;
    }
}

void RichLabel::addPieces(const Flow& flow, const TextLine& line, Vec2 pen) {
    for (size_t end = line.begin; end < line.end;) {
        const size_t begin = end;
        const RichStyle& style = *flow.styles[begin];
        const Vec2 corner = pen + Vec2{0, style.size * Font::Ascent};
        for (; end < line.end && flow.styles[end] == &style; ++end) pen.x += flow.advances[end];

        auto piece = std::make_shared<Piece>(std::u32string_view(flow.text).substr(begin, end - begin), style, begin);
        if (_params.charSpace != 0) piece->setAdditionalKerning(_params.charSpace);
        _pieces.push_back(addChild(std::move(piece), {.at = corner, .anchor = Anchor::TopLeft}));
    }
}

void RichLabel::playAnimation(float charactersPerSecond, std::function<void()> done) {
    using namespace Actions;
    const auto length = static_cast<float>(Utf8::length(_plain));
    const auto type = [this, length](Node&, float progress) { reveal(static_cast<size_t>(length * progress)); };
    const auto finish = [this, done = std::move(done)] {
        reveal(SIZE_MAX);
        if (done) done();
    };
    stopAction(_typing);
    reveal(0);
    const float duration = charactersPerSecond > 0 ? length / charactersPerSecond : 0;
    _typing = runAction(sequence({tween(duration, type), call(finish)}));
}

void RichLabel::reveal(size_t characters) {
    for (const auto& piece : _pieces) piece->setVisibleCharacters(characters - std::min(characters, piece->first));
}
