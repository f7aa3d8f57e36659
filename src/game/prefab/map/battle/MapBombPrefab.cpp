#include "game/prefab/map/battle/MapBombPrefab.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/tables/BattleBombs.h"

namespace {
constexpr Vec2 BombStart{30, 400};
constexpr auto BombFallTime = static_cast<float>(BattleBombs::FallTime);
constexpr float BombEarshot = 1000;
constexpr Size BombInView{50, 400};
} // namespace

std::shared_ptr<MapBombPrefab> MapBombPrefab::Create() { return std::make_shared<MapBombPrefab>(); }

MapBombPrefab::MapBombPrefab()
    : _mark(addChild(Sprite::create("#bomb_mark.png"), Vec2{0, -BattleBombs::BlastBelowBomb})),
      _bomb(addChild(Sprite::create("#bomb.png"), {.anchor = Anchor::Bottom})),
      _blast(addChild(Sprite::create("#bomb_effect_1.png"), {.at = Vec2{0, 60}, .scale = 2})) {
    _bomb->setRotation(8);
}

void MapBombPrefab::Start(float x, float y) {
    using namespace Actions;
    setPosition({x, y});
    setVisible(true);
    _entity = &EntityManager::CreateEntity();
    EntityManager::AddComponent<component::Point>(*_entity, position());
    EntityManager::AddComponent<component::StateSender>(*_entity).SetCallFunc([this](AllStateIndex state, bool enable) {
        if (state == AllStateIndex::ViewHide) setVisible(!enable);
    });
    EntityManager::AddViewGrid(*_entity,
                               *EntityManager::Make<component::GridTarget>(BombInView.width, BombInView.height));

    _mark->setOpacity(0);
    _mark->runAction(sequence({fadeIn(0.2f), delay(BombFallTime - 0.2f), fadeOut(0.1f)}));
    _bomb->setPosition(BombStart);
    _bomb->setOpacity(0);
    _bomb->runAction(sequence(
        {delay(0.02f), parallel({fadeIn(0.3f), ease(Ease::SineIn, moveTo(BombFallTime, {}))}), fadeOut(0.02f)}));
    _blast->setPicture("#bomb_effect_1.png");
    _blast->setOpacity(0);
    _blast->runAction(sequence({delay(BombFallTime), fadeIn(0.02f),
                                Actions::animate(Animation::numbered("bomb_effect_%d.png", 1, 12, 0.08f)),
                                call([this] { _Return(); })}));
    after(BombFallTime, [this] { _OnCheckHit(); });
}

void MapBombPrefab::_OnCheckHit() {
    const auto* selfTag = EntityManager::GetComponent<component::SelfTag>();
    if (!selfTag) return;
    if (BattleBombs::hits(position(), selfTag->Entity()->Get<component::Point>()->Get()))
        SendCG_BOMB_HIT({.userId = UserInfo::getUserId()});
    if (isVisible() && !Platform::isAndroid())
        BattleGameModule::Current()->PlayNearlyAudio("music/battle/effect_bombing.wav", position(), BombEarshot);
}

void MapBombPrefab::_Return() {
    BattleGameModule::Current()->Resource().PutBomb(std::static_pointer_cast<MapBombPrefab>(shared_from_this()));
}

void MapBombPrefab::onExit() {
    if (_entity) EntityManager::Remove(*_entity);
    _entity = nullptr;
}
