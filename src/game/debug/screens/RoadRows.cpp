// The trophy road, the lobby's two boxes, and the page for invitations.
#include "app/layer/box/BoxCupsButton.h"
#include "app/layer/box/BoxFragmentButton.h"
#include "app/layer/box/BuyOpenTimesDialog.h"
#include "app/layer/honor/OwnRewardDialog.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/share/InviteShareLayerDeprecated.h"
#include "app/layer/share/InviteShareModule.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
// With that many rewards claimed.
void openRoad(int cups, int mostCups, int claimed) {
    GC_CUPS_INFO info{.cups = cups, .maxCups = mostCups};
    for (const auto& item : HonorItemListInstance().List()) {
        const int state = item->Index() <= claimed ? 2 : item->Cups() <= mostCups ? 3 : 1;
        info.tasks.push_back({item->Cups(), state});
    }
    EventManager::dispatchEvent(info);
    HonorItemListInstance().Open();
}

void addAtCentre(const std::shared_ptr<Node>& node) {
    node->setPosition(Director::center());
    G_ViewManager::Add(node);
}

constexpr GC_GET_BOX_INFO_MESSAGE Boxes{.boxFragmentNum = 99'930,
                                        .boxFragmentLimit = 100,
                                        .patchBoxOpenTimes = 3,
                                        .patchBoxFreeTimesLimit = 3,
                                        .patchBoxCost = 20,
                                        .cupboxFragmentNum = 34,
                                        .cupboxFragmentLimit = 50,
                                        .cupboxFreeTimesLimit = 3,
                                        .cupboxCost = 35,
                                        .patchLeftTimes = 10,
                                        .patchItemType = ItemType::WEAPON,
                                        .cupLeftTimes = 1,
                                        .cupItemType = ItemType::WEAPON};

void openBoxes() {
    EventManager::dispatchEvent(Boxes);
    const auto boxes = Node::create();
    boxes->addChild(BoxFragmentButton::Create(), Vec2{-120, 0});
    boxes->addChild(BoxCupsButton::Create(), Vec2{120, 0});
    addAtCentre(boxes);
}

void openBoxPrice() {
    EventManager::dispatchEvent(Boxes);
    Popup::Enqueue(BuyOpenTimesDialog::Create(MainViewModule::get().AgBox()));
}

void fillInvitations() {
    UserInfo::setInvitationCode(LongName);
    GetInviteShareInstance().debug();
}

void openInvitations() {
    fillInvitations();
    InviteShareLayer::create()->popup();
}

void openOlderInvitations() {
    fillInvitations();
    std::make_shared<InviteShareLayerDeprecated>()->popup();
}

constexpr Row RoadRowTable[] = {
    {"honor", [] { openRoad(62, 118, 2); }, OlderLobby},
    {"honor_new", [] { openRoad(0, 0, 0); }, OlderLobby},
    {"honor_figures", [] { openRoad(1025, 1025, 21); }, OlderLobby},
    {"honor_top", [] { openRoad(30'000, 30'000, 47); }, OlderLobby},
    {"honor_owned",
     [] {
         addAtCentre(OwnRewardDialog::Create({OwnRewardDialog::Type::Gems, 99'999, 100'005}));
     },
     OlderLobby},
    {"lobby_boxes", openBoxes, OlderLobby},
    {"lobby_box_price", openBoxPrice, OlderLobby},
    {"invite_share", openInvitations, Developers},
    {"invite_share_older", openOlderInvitations, Developers},
};
} // namespace

std::span<const Row> roadRows() { return RoadRowTable; }

} // namespace DebugScreens
