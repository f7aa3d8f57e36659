#include "app/layer/box/layer/CurrencyCards.h"

#include "app/layer/box/OpenBoxDefined.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

namespace {
constexpr TextStyle CurrencyTitle{70, Colors::White, 4};

std::shared_ptr<Node> createCount(std::string_view sign, int count) {
    return BitmapLabel::create({.text = fmt::format("{}{}", sign, count), .font = NumberFont});
}

std::shared_ptr<Node> createHeap(const LocalText& title, std::string_view icon, int count) {
    const auto content = Node::create();
    content->addChild(label(title, CurrencyTitle, 900), Vec2{0, 245});
    content->addChild(Sprite::create(icon), {.at = Vec2{0, 20}, .scale = 1.15f});
    content->addChild(createCount("x", count), Vec2{0, -205});
    content->addChild(OpenBoxDefined::CreateLightEffect(
        {{{-165, 95}, 0.6f}, {{140, 135}, 0.5f}, {{185, -30}, 0.5f}, {{-120, -90}, 0.4f}, {{30, 60}, 0.7f}}));
    return content;
}

// One heartbeat, through these sizes.
Action beat(float rest, std::initializer_list<float> swells) {
    using namespace Actions;
    std::vector<Action> steps{delay(20.f / 60)};
    for (const float swell : swells) steps.push_back(scaleTo(6.f / 60, swell * rest));
    return sequence(steps);
}
} // namespace

GetCoins::GetCoins(int count) {
    _Present(OpenBoxDefined::CreateBg("#icon_bg_coins.png", {24, 105, 0}),
             createHeap("金币", "#icon_coins.png", count));
    playEffect(localSound("effect_get_coins"));
}

GetGems::GetGems(int count) {
    _Present(OpenBoxDefined::CreateBg("#icon_bg_gems.png", {114, 0, 161}), createHeap("钻石", "#icon_gems.png", count));
}

GetDoubles::GetDoubles(int count) {
    const auto content = Node::create();
    content->addChild(label("双倍宝箱碎片加成", CurrencyTitle, 900), Vec2{0, 245});
    const auto icon = content->addChild(Sprite::create("#main_doubleler.png"), {.at = Vec2{0, 20}, .scale = 1.56f});
    icon->runAction(beat(1.3f, {0.9f, 1.2f, 1}));
    const auto factor = content->addChild(label(ReadyText("x2"), {60, Palette::Gold, 4}), Vec2{125, -70});
    factor->runAction(beat(1.3f, {1.1f, 0.9f, 1}));
    content->addChild(createCount("+", count), Vec2{0, -205});
    _Present(OpenBoxDefined::CreateEmitBg({21, 47, 154}), content);
}
