#include "game/prefab/brawler/overhead/BrawlerClipBar.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/ui/Progress.h"
#include "game/battle/GunManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/elements/BrawlerRecords.h"

void BrawlerClipBar::_Build() {
    _PlaceAt(Data<element::Clip>().pos);
    _bar = addChild(Node::create(), Vec2{0, -3});
    _bar->setVisible(false);
    _bar->addChild(Sprite::create("#progress_clipBarBg.png"));
    _warning = _bar->addChild(Sprite::create("#ui_clip_empty.png"));
    _warning->setVisible(false);
    _fill = _bar->addChild(ProgressBar::create("#progress_clipBar.png"), {.name = "clip"});
    _fill->setPercent(100);

    listen<BattleClipSub>(this, [this](const BattleClipSub& event) { _Draw(_now = event.number); });
    listen<BattleUpdateClipMax>(this, [this](const BattleUpdateClipMax& event) {
        _max = event.max;
        _Draw(_now);
    });
    listen<BattleInitClipNumber>(this, [this](const BattleInitClipNumber& event) {
        _bar->setVisible(true);
        _max = event.max;
        _Draw(_now = event.now);
    });
    listen<NoBulletAni>(this, [this] { PlayAni(); });
}

void BrawlerClipBar::OnUpdateState(AllStateIndex state, bool enable) {
    OverheadElement::OnUpdateState(state, enable);
    if (!enable) return;
    if (state == AllStateIndex::Reloading) return _Draw(0);
    if (state != AllStateIndex::PickupGun && state != AllStateIndex::Attack) return;

    const auto* gunsC = Owner().Get<GunManager>();
    if (!gunsC || !gunsC->IsHavePrimary()) return;
    if (state == AllStateIndex::PickupGun) _bar->setVisible(true);
    const ::Entity* gun = gunsC->GunEntity();
    if (const auto* clipC = gun ? gun->Get<component::Clip>() : nullptr) {
        _max = clipC->max;
        _Draw(_now = clipC->now);
    }
}

void BrawlerClipBar::_Draw(int now) {
    _fill->setPercent(_Percent(now, _max));
    _warning->setVisible(false);
}

void BrawlerClipBar::PlayAni() {
    using namespace Actions;
    if (_bar->isRunning(_alarm)) return;
    _warning->setVisible(true);
    playEffect("music/battle/effect_nohavebullet.wav");
    const auto shake = sequence({moveBy(0.05f, {-5, 0}), moveBy(0.1f, {10, 0}), moveBy(0.05f, {-5, 0})});
    const auto pulse = sequence({scaleTo(0.03f, 1.2f), scaleTo(0.01f, 1), delay(0.16f)});
    _bar->runAction(repeat(parallel({shake, pulse}), 2));
    _alarm = _bar->runAction(sequence({delay(0.5f), call([this] { _warning->setVisible(false); }), delay(0.5f)}));
}
