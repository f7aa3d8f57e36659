#include "app/layer/main/TeamMemberNode.h"

#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/RankProgressBar.h"
#include "app/layer/weapon/view/WeaponLevel.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/tables/RoleIds.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size RoleSize{200, 330};
constexpr float BarHeight = 372, CaptainHeight = 424;
constexpr int Offline = 0, InGame = 1;
} // namespace

TeamMemberNode::TeamMemberNode(std::function<void(int64_t, bool)> onTap) {
    addChild(Sprite::create("#role_bottom.png"), -1)->setColor(Color::hex(0x2a57a0));

    _cupsBar = addChild(RankProgressBar::CreateByWidth(200), {.at = Vec2{-70, BarHeight}, .scale = 0.8f, .z = 1});
    _cupsBar->HideMax();
    _level = _cupsBar->addChild(WeaponLevel::Create(), {.at = Vec2{100, -36}, .scale = 0.9f});
    _captainSignal = addChild(Sprite::create("#main_ui_captain.png"), Vec2{0, CaptainHeight}, 1);

    _roleBtn = addChild(ButtonFactory::faceButton(Node::create(RoleSize),
                                                  [this, onTap = std::move(onTap)] { onTap(_userId, _isCaptain); }),
                        Vec2{0, RoleSize.height / 2}, 1);
    _roleBtn->setName("member");
    _nameLabel = addChild(label({}, Style::Body, 200), Vec2{0, -52}, 1);
    _stateNode = addChild(Sprite::create("#main_role_state_bg.png"), Vec2{0, 8}, 1);
    _stateLabel =
        _stateNode->addChild(label({}, {20, Colors::Black, 0}, 104), _stateNode->size().center() + Vec2{0, 1});
}

void TeamMemberNode::updateMemberNode(const TeamMember& data, bool isSingle) {
    const bool isOwn = data.userId == UserInfo::getUserId();
    _userId = data.userId;
    _isCaptain = data.isCaptain && !isSingle;
    _ShowWeapon(data, isOwn);
    _ShowHero(data.skin);
    GiveWeapon(*_roleSpine, data.weaponId);
    _roleBtn->setVisible(!isSingle);
    _nameLabel->setMyString(isOwn ? "" : data.name);
    _ShowState(data, isSingle);
    _captainSignal->setVisible(_isCaptain);
}

void TeamMemberNode::_ShowWeapon(const TeamMember& data, bool isOwn) {
    WeaponCupsInfo info{data.weaponCups, data.weaponMinCups, data.weaponMaxCups, data.weaponRank, data.weaponLevel};
    if (isOwn) info = GetWeaponModuleInstance().GetWeaponCupsInfo(data.weaponId).value_or(info);
    const bool isGraded = info.max != 0; // or else it hasn't fought yet
    _cupsBar->SetData(info.rank, info.cups, info.min, isGraded ? info.max : 1);
    _level->SetLevel(info.level);
}

void TeamMemberNode::_ShowHero(int skin) {
    // The server names partners' heroes without the goods' prefix.
    if (skin < RoleIds) skin += RoleIds;
    if (skin == _skinId) return;
    _skinId = skin;
    if (_roleSpine) _roleSpine->removeFromParent();
    const std::string name = std::to_string(skin);
    _roleSpine = addChild(Skeleton::createUnshared("spine/mainPlayer/" + name), Vec2{0, -10});
    _roleSpine->setSkin(name);
    _roleSpine->play("await", true);
}

// If a member is away, the reason is shown instead of the readiness.
void TeamMemberNode::_ShowState(const TeamMember& data, bool isSingle) {
    const bool isAway = data.state == Offline || data.state == InGame;
    _stateNode->setVisible(!isSingle && (isAway || (data.isReady == 1 && !_isCaptain)));
    _stateLabel->setStringByKey(data.state == Offline  ? "parter_offline"
                                : data.state == InGame ? "parter_in_game"
                                                       : "已准备");
    _stateLabel->setColor(data.state == Offline ? Color{150, 150, 150} : Colors::Black);
}
