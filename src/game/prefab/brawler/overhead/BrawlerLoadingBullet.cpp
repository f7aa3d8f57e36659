#include "game/prefab/brawler/overhead/BrawlerLoadingBullet.h"

#include "engine/Actions.h"
#include "engine/ui/Progress.h"
#include "game/battle/BattleGameDefined.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"

void BrawlerLoadingBullet::_Build() {
    using namespace Actions;
    _PlaceAt(Data<element::LoadingBullet>().pos);
    _root = addChild(Node::create(), Vec2{-40, 0});
    _root->setVisible(false);
    _root->addChild(Sprite::create("#progress_bg_reload.png"));
    _ring = _root->addChild(ProgressRing::create("#progress_reload.png", true), {.name = "reload"});

    const auto bob = forever(sequence({moveBy(0.4f, {0, 10}), moveBy(0.8f, {0, -20}), moveBy(0.4f, {0, 10})}));
    float x = 40;
    float wait = 0;
    for (const std::string_view glyph : {"#ui_text_huan.png", "#ui_text_dan.png", "#ui_text_zhong_black.png"}) {
        const auto sprite = _root->addChild(Sprite::create(glyph), Vec2{x, 0});
        sprite->after(wait, [sprite = sprite.get(), bob] { sprite->runAction(bob); });
        x += 30;
        wait += 0.4f;
    }
}

void BrawlerLoadingBullet::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    OverheadElement::OnUpdateState(state, enable);
    if (!enable) return;
    if (state == TakePlane || state == PickupGun || Owner().Get<component::StateSender>()->HasState(Dead)) {
        _OnStop();
    } else if (state == Reloading) {
        _OnUpdateClip();
        runLoadingAnim();
    }
}

void BrawlerLoadingBullet::runLoadingAnim() {
    using namespace Actions;
    _root->setVisible(true);
    _ring->stopAllActions();
    _ring->runAction(sequence({progressFromTo(_loading, 0, 100), call([this] { _OnStop(); })}));
}

void BrawlerLoadingBullet::_OnStop() {
    _ring->stopAllActions();
    _root->setVisible(false);
    Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Reloading);
}

void BrawlerLoadingBullet::_OnUpdateClip() {
    auto* itemsC = Owner().Get<component::EquipItems>();
    const CarriedItem* item = itemsC ? itemsC->GetItem(BattleGameDefined::ItemTypes::Gun) : nullptr;
    const auto* gun = item ? G_GameDebugData::GetBattleGun(item->id) : nullptr;
    if (gun) _loading = gun->loading;
}
