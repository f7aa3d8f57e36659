#include "game/ui/BattleCampsite/BattleCaSkinCell.h"

#include <fmt/format.h>

#include "app/layer/Toast.h"
#include "engine/Sprite.h"
#include "game/ClientConfig.h"

namespace {
constexpr Vec2 HeroPlace{103.5f, 72};
constexpr int StarsFromLevel = 4;
} // namespace

BattleCaSkinCell::BattleCaSkinCell() : BattleCaCell({.frames = "battleCa_cell", .nameSize = 24, .nameY = 34}) {
    face().addChild(Sprite::create("#battleCa_shade.png"), HeroPlace);
    _hero = face().addChild(Sprite::create(), {.at = HeroPlace, .anchor = Anchor::Bottom, .scale = 0.9f});
    _lock = face().addChild(Sprite::create("#battleCa_lock.png"), HeroPlace + Vec2{0, 64});
}

void BattleCaSkinCell::showItem() {
    follow(item()->isOwn.watch([this](bool isOwn) { updateIsOwn(isOwn); }));
}

void BattleCaSkinCell::updateIsOwn(bool isOwn) {
    _hero->setPicture(fmt::format("#battleCa_Skin_{}{}.png", isOwn ? "" : "NoOwn_", item()->goodsId));
    _lock->setVisible(!isOwn);
    removeStars();
    if (isOwn && item()->level == StarsFromLevel) AddStarAni({{{50, 150}, {150, 220}, {150, 100}}}, {25, 84, 150, 170});
}

void BattleCaSkinCell::choose() {
    if (item()->isComingSoon()) return Toast::show("newHeroworks");
    const BattleCaItem chosen = item();
    camp().setSelectItemData(chosen);
    if (chosen->isOwn.get()) return camp().SetUserHero(chosen->goodsId);
    const std::string ways = camp().getGoodsAccess(chosen->goodsId);
    if (G_ClientConfig::IsCanPay() && !ways.empty()) Toast::show(LocalText("HeroWays", {ways}));
}
