#include "game/ui/reward/GetNewBrawlers.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr int FirstHero = 100000;
constexpr float TimeToLook = 1.4f;
constexpr Color Ground{52, 96, 31};
} // namespace

GetNewBrawlers::GetNewBrawlers(int heroId) {
    const int number = heroId < FirstHero ? FirstHero + heroId : heroId;
    const ItemTextInfo texts = i18n::getRoleInfo(number);
    addChild(ColorRect::create(Ground), {.anchor = Anchor::Center});
    const auto mask = addChild(ButtonFactory::touchFullScreenButton());
    after(TimeToLook, [this, mask = mask.get()] {
        mask->registerControlEventHandler([this] { removeFromParent(); });
        onBackKey(*this, [this] {
            removeFromParent();
            return true;
        });
    });
    const auto light = addChild(Sprite::create("#skin_up_eff2_1.png"), {.at = Vec2{-280, 0}, .scale = 6});
    light->runAction(Actions::forever(Actions::rotateBy(12, 360)));
    const auto figure =
        addChild(Skeleton::createUnshared(fmt::format("spine/mainPlayer/{}", number)), Vec2{-280, -150});
    figure->setSkin("normal");
    figure->play("await", true);
    addChild(NineSlice::create("#main_panel.png", {600, 300}), Vec2{200, 20});
    addChild(column({label(ReadyText(texts.nickname), Style::Banner, 540),
                     label(ReadyText(texts.name), Style::Heading.in(Palette::Gold), 540),
                     paragraph(ReadyText(texts.description), Style::Body, {540, 200}, Align::Center)},
                    16),
             {.at = Vec2{200, 20}, .anchor = Anchor::Center});
    addChild(label("点击任意区域继续", Style::Body), Vec2{0, -300});
}
