#include "app/layer/promotion/PromotionWinterLayer.h"

#include <numbers>

#include "app/i18n/i18n.h"
#include "app/utility/GameMarks.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Shapes.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/StencilClip.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr float FlightTime = 0.25f;
constexpr float CornerInset = 30;
constexpr Size SmallPicture{1000, 500};
constexpr float SmallScale = 0.7f;

std::shared_ptr<Sprite> createGreeting() {
    return Sprite::create(fmt::format("bg_{}/bg_winter_promotion.png", i18n::getLangageFolder()));
}

Vec2 cornerOfScreen() { return Director::size().at(Anchor::TopRight) - Vec2{CornerInset, CornerInset}; }

// From the upper left corner clockwise.
std::vector<Vec2> roundedCorners(const Rect& rect, float radius) {
    constexpr int Steps = 100;
    constexpr float QuarterTurn = std::numbers::pi_v<float> / 2;
    const Rect centres = rect.grown(-radius);
    std::vector<Vec2> points;
    float angle = 2 * QuarterTurn;
    for (const Vec2 centre : {Vec2{centres.x, centres.top()}, Vec2{centres.right(), centres.top()},
                              Vec2{centres.right(), centres.y}, Vec2{centres.x, centres.y}}) {
        for (int step = 0; step <= Steps; ++step) {
            const float at = angle - QuarterTurn * static_cast<float>(step) / Steps;
            points.push_back(centre + Vec2{std::cos(at), std::sin(at)} * radius);
        }
        angle -= QuarterTurn;
    }
    return points;
}
} // namespace

std::shared_ptr<PromotionWinterLayer> PromotionWinterLayer::create(std::function<void()> complete) {
    const auto layer = std::make_shared<PromotionWinterLayer>();
    if (layer->init(std::move(complete))) layer->popup();
    return layer;
}

bool PromotionWinterLayer::init(std::function<void()> complete) {
    if (!GameInfo::isPromotionWinter()) {
        if (complete) complete();
        return false;
    }
    GameInfo::closePromotionWinter();
    _complete = std::move(complete);
    setSize(Director::size());
    _root = addChild(Node::create(), {.at = cornerOfScreen(), .scale = 0});
    const auto greeting = _root->addChild(fit(createGreeting(), Director::size()));
    greeting->setScale(std::min(1.f, greeting->scale()));
    addChild(ButtonFactory::touchFullScreenButton([this] { close(); }), Director::center());
    onBackKey(*this, [this] { close(); });
    return true;
}

void PromotionWinterLayer::popup() {
    using namespace Actions;
    Popup::Add(shared_from_this());
    _playing = true;
    _root->runAction(sequence({parallel({scaleTo(FlightTime, 1), moveTo(FlightTime, Director::center())}),
                               call([this] { _playing = false; })}));
}

void PromotionWinterLayer::close() {
    using namespace Actions;
    if (std::exchange(_playing, true)) return;
    _root->runAction(
        sequence({parallel({scaleTo(FlightTime, 0.1f), moveTo(FlightTime, cornerOfScreen())}), call([this] {
                      removeFromParent();
                      if (_complete) _complete();
                  })}));
}

std::shared_ptr<Node> PromotionWinterLayer::createSmall(Size room) {
    constexpr float Radius = 24, Border = 4;
    const auto page = Node::create(SmallPicture);
    const auto rounded = NineSlice::create("#pb_white_rounded.png", SmallPicture);
    rounded->setPosition(SmallPicture.center());
    const auto window = page->addChild(StencilClip::create({.stencil = rounded, .alphaThreshold = 0.2f}));
    window->addChild(createGreeting(), {.at = SmallPicture.center(), .scale = SmallScale});
    drawRoundedRect(*page->addChild(Shapes::create()), Rect{{}, SmallPicture}.grown(-Border / 2), Border, Radius,
                    Colors::White);
    return fit(page, room);
}

void drawRoundedRect(Shapes& shapes, const Rect& rect, float border, float radius, Color borderColor, Color fillColor) {
    const std::vector<Vec2> points = roundedCorners(rect, radius);
    if (fillColor.a > 0) shapes.addPolygon(points, fillColor);
    for (size_t i = 0; i < points.size(); ++i)
        shapes.addLine(points[i], points[(i + 1) % points.size()], borderColor, border);
}
