#include "app/layer/luckdraw/components/LuckDrawCenter.h"

#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/ui/Progress.h"
#include "varogame/UIBMLabel.h"
#include "varogame/UILanguageLabel.h"
#include "varogame/UINumbericalLabel.h"

namespace {
using LuckDrawLook::FineScale;

constexpr int FullLuck = 100;
constexpr Color LuckTitleRim{193, 39, 14};
constexpr int FullLuckFrames = 20;
} // namespace

LuckDrawCenter::LuckDrawCenter() {
    addChild(Sprite::create("#luck_center_bg.png"), {.scale = FineScale});
    _gauge = addChild(ProgressBar::create("#luck_center_front.png", ProgressBar::From::Bottom), {.scale = FineScale});
    _fullLuck = addChild(LuckDrawLook::createLoop("luck_ratio_%d.png", FullLuckFrames), {.scale = FineScale});
    _fullLuck->setVisible(false);
    addChild(Sprite::create("#luck_center_up.png"), {.scale = FineScale});
    _number = addChild(UINumbericalLabel::create({.font = "fonts/equip_prop.fnt"}),
                       {.at = Vec2{0, 6}, .anchor = Anchor::Center});
    runAction(Actions::sequence({Actions::delay(0.1f), Actions::call([this] { reloadLuckRatio(); }),
                                 Actions::delay(0.2f), Actions::call([this] { addTitle(); }), Actions::delay(0.2f),
                                 Actions::call([this] { addLevel(); })}));
    keep(LuckDrawDataManager::getInstance().luckRatio.bind([this](int) { reloadLuckRatio(); }));
}

void LuckDrawCenter::reloadLuckRatio() {
    const int luck = std::min(LuckDrawDataManager::getInstance().luckRatio.get(), FullLuck);
    _fullLuck->setVisible(luck == FullLuck);
    _gauge->setVisible(luck < FullLuck);
    _gauge->stopAllActions();
    _gauge->setPercent(0);
    if (luck > 0) _gauge->runAction(Actions::progressTo(0.2f, static_cast<float>(luck)));
    _number->setNumber(luck);
}

void LuckDrawCenter::addTitle() {
    const auto plate = addChild(Sprite::create("#luck_rate_bottom.png"), Vec2{0, -52});
    const auto title =
        plate->addChild(UILanguageLabel::create({.text = "幸运值", .size = 24, .outline = {LuckTitleRim, 2}}),
                        plate->size().center() + Vec2{0, 2});
    title->shrinkToWidth(plate->width() - 30);
    LuckDrawLook::bounceIn(*plate, 0);
}

void LuckDrawCenter::addLevel() {
    const auto badge = addChild(Sprite::create("#luck_lv.png"), Vec2{48, 46});
    badge
        ->addChild(UIBMLabel::Create({.text = UserInfo::RaidsLv() + 1, .font = "fonts/pb_outline_2.fnt"}),
                   badge->size().center())
        ->setRotation(-16);
    LuckDrawLook::bounceIn(*badge, 0);
}
