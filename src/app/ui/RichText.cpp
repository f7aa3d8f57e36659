#include "app/ui/RichText.h"

#include "app/ui/NodeTaps.h"
#include "engine/Shapes.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Utf8.h"

namespace {
constexpr float HalfHeightShare = 0.6f;

void takeTaps(Node& node, RichText::Callback callback, std::string data) {
    addOnClick(node, [callback = std::move(callback), data = std::move(data)](const Touch&) {
        if (callback) callback(data);
    });
}
} // namespace

std::shared_ptr<RichText> RichText::create() { return std::make_shared<RichText>(); }

std::vector<std::string> RichText::getChars(std::string_view text) { return Utf8::characters(text); }

Color RichText::getNeedColor(std::optional<Color> preferred, std::optional<Color> fallback) {
    return preferred.value_or(fallback.value_or(Colors::White));
}

std::shared_ptr<Sprite> RichText::getImage(std::string_view name, Callback callback, std::string callParam) {
    const Frame frame = Pictures::find("#" + std::string(name));
    auto image = frame ? Sprite::create(frame) : Sprite::create(name);
    if (callback) takeTaps(*image, std::move(callback), std::move(callParam));
    return image;
}

void RichText::init(const std::vector<Run>& runs, float maxWidth, const Callback& globalCallBack) {
    removeAllChildren();
    std::vector<Row> rows(1);
    float x = 0;
    for (const Run& run : runs) {
        for (const std::string& character : getChars(run.txt)) {
            const auto label = Label::create({.text = character,
                                              .size = run.fontSize,
                                              .color = getNeedColor(run.color, {}),
                                              .shadow = {.offset = {1, -1}}});
            if (run.data) takeTaps(*label, globalCallBack, *run.data);
            if (x + label->width() > maxWidth && !rows.back().empty()) {
                rows.emplace_back();
                x = 0;
            }
            addChild(label,
                     {.at = Vec2{x, -label->height() * static_cast<float>(rows.size() - 1)}, .anchor = Anchor::Left});
            rows.back().push_back(label.get());
            x += label->width();
        }
    }
    _renderLine = static_cast<int>(rows.size());
    setSize({_renderLine > 1 ? maxWidth : x, 0});
    _renderHeight = 0;
    _firstHalfHeight = 0;
    if (_drawType == DrawType::auto_) placeRows(rows);
}

void RichText::placeRows(const std::vector<Row>& rows) {
    float bandBottom = 0; // of the rows so far, below the origin
    for (const Row& row : rows) {
        float half = 0;
        for (const Node* label : row) {
            if (HalfHeightShare * label->height() > half) half = HalfHeightShare * label->height() + _rowSpace;
        }
        const bool first = &row == &rows.front();
        if (first && !row.empty()) _firstHalfHeight = half - _rowSpace;
        const float centre = first ? 0 : bandBottom + half;
        for (Node* label : row) label->setY(-centre);
        bandBottom = centre + half;
        _renderHeight += half;
    }
}

std::shared_ptr<Shapes> RichText::getDrawNode(Node& parent) {
    if (!_drawNode) _drawNode = parent.addChild(Shapes::create());
    return _drawNode;
}
