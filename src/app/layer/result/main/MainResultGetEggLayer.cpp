#include "app/layer/result/main/MainResultGetEggLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/result/main/GoldEggOpenLayer.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

MainResultGetEggLayer::MainResultGetEggLayer(int count) {
    using namespace Actions;
    constexpr float LandingTime = 0.5f;
    _addBg();
    const Vec2 middle = Director::center();
    const auto egg = addChild(Sprite::create("#gold_egg.png"), {.at = middle + Vec2{0, 40}, .scale = 0.1f});
    egg->runAction(ease(Ease::BackOut, scaleTo(LandingTime, 1.2f)));
    addChild(label(ReadyText(i18n::getItemInfo(GoldEggOpenLayer::GoldEgg).name), Style::Banner.in(Palette::Gold), 600),
             middle + Vec2{0, 270});
    addChild(label(ReadyText(fmt::format("x{}", count)), Style::Banner), middle - Vec2{0, 180});
    after(LandingTime, [this] { _finishAllActions(); });
}
