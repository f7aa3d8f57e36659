#include "app/layer/main/TeamStage.h"

#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/main/InviteFriendsLayer.h"
#include "app/layer/main/RolePopup.h"
#include "app/layer/main/TeamMemberNode.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr Vec2 PartnerPlace{-274, 50};
constexpr float PartnerScale = 0.8f;
constexpr int InviteZ = 10;
constexpr Vec2 PopupPlace{88, 200}; // from a member's feet
} // namespace

TeamStage::TeamStage() {
    _inviteFriendBtn =
        addChild(ButtonFactory::pictureButton("#main_btn_invite.png", [this] { showInviteFriendsLayer(); }),
                 PartnerPlace + Vec2{0, 80});
    _inviteFriendBtn->setName("invite");
    _membersLayer = addChild(Node::create());
    DataManager::initTeamMembersInfo();
    updateMembersShow();
    listen<REFRESH_MAIN_MEMBERS_INFO>(this, &TeamStage::updateMembersShow);
    listen<FRIEND_LIST_UPDATE>(this, &TeamStage::reloadFriendList);
}

void TeamStage::updateMembersShow() {
    const std::vector<TeamMember>& members = DataManager::teamMembersInfo();
    _inviteFriendBtn->setVisible(members.size() < 2);
    if (_inviteFriendsLayer && members.size() >= 2) _inviteFriendsLayer->setVisible(false);
    const auto shown = _membersLayer->children();
    for (const auto& node : shown) {
        if (node->tag() > std::ssize(members)) node->removeFromParent();
    }
    for (int index = 1; index <= std::ssize(members); ++index) {
        const TeamMember& member = members[index - 1];
        const bool isOwn = member.userId == UserInfo::getUserId();
        const auto node = getMainRole(index);
        node->setPosition(isOwn ? Vec2{} : PartnerPlace);
        node->setScale(isOwn ? 1 : PartnerScale);
        node->setZ(isOwn);
        node->updateMemberNode(member, members.size() == 1);
    }
}

std::shared_ptr<TeamMemberNode> TeamStage::getMainRole(int index) {
    if (Node* node = _membersLayer->childByTag(index))
        return std::static_pointer_cast<TeamMemberNode>(node->shared_from_this());
    const auto node =
        _membersLayer->addChild(std::make_shared<TeamMemberNode>([this, index](int64_t userId, bool isCaptain) {
            const Vec2 feet = _membersLayer->childByTag(index)->position();
            addChild(std::make_shared<RolePopup>(userId, isCaptain), feet + PopupPlace);
        }));
    node->setTag(index);
    return node;
}

// The panel is a child of the page, because it covers the whole page.
void TeamStage::showInviteFriendsLayer() {
    using namespace Actions;
    if (!_inviteFriendsLayer) {
        _inviteFriendsLayer =
            parent()->addChild(std::make_shared<classic::InviteFriendsLayer>(), Director::center(), InviteZ);
        reloadFriendList();
    }
    _inviteFriendsLayer->cascadeOpacityThroughout();
    _inviteFriendsLayer->setVisible(true);
    _inviteFriendsLayer->setScale(0);
    _inviteFriendsLayer->setOpacity(0);
    _inviteFriendsLayer->runAction(ease(Ease::BackOut, parallel({scaleTo(0.2f, 1), fadeIn(0.2f)})));
}

void TeamStage::reloadFriendList() {
    if (_inviteFriendsLayer) _inviteFriendsLayer->reloadTableView();
}
