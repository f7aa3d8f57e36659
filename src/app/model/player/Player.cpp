#include "app/model/player/Player.h"

#include "app/manager/DataTables.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerTips.h"
#include "app/utility/UserInfo.h"

namespace classic {

Player::Player(const record::PlayerCombatInfo& info, MapLayer& mapLayer)
    : data(info),
      _mapLayer(mapLayer),
      _isSelf(info.userId == UserInfo::getUserId()),
      _voiceSex(DataManager::getSexById(info.wearingEquipment)),
      _movement(std::make_unique<PlayerMovement>(*this)),
      _attack(std::make_unique<PlayerAttack>(*this)),
      _gear(std::make_unique<PlayerGear>(*this)),
      _boxes(std::make_unique<PlayerBoxes>(*this)),
      _effects(std::make_unique<PlayerEffects>(*this)),
      _sight(std::make_unique<PlayerSight>(*this)),
      _bars(std::make_unique<PlayerBars>(*this)),
      _tips(std::make_unique<PlayerTips>(*this)) {}
Player::~Player() = default;
void Player::setData(const record::PlayerCombatInfo&) {}
void Player::Respawn(const record::PlayerCombatInfo&, int64_t) {}
void Player::dead() {}
void Player::stopAttackAndMove() {}
void Player::playHurt() {}
void Player::setEyeing(bool) {}
void Player::sendTreat() {}
bool Player::isReallyStop() const { return _movement->isReallyStop(); }
void Player::playSpineAnimation(std::string_view, bool) {}
bool Player::isInSelfPlayerScreen() const { return {}; }
void Player::BodyAddTo(Node&) {}
void Player::BodyDestory() {}
void Player::AddWatchTarget() {}
void Player::update(float) {}
void Player::updateVisible(const Player*) {}
void Player::onEnter() {}
void Player::onExit() {}

} // namespace classic
