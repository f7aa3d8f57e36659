#include "app/dialog/InviteDialog.h"

#include <map>
#include <set>

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/GeneralButton.h"
#include "app/utility/AskServer.h"
#include "app/utility/BusyHold.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/Scheduler.h"
#include "engine/ui/CheckBox.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"

namespace {
constexpr float BlockRowY = 133;
constexpr float BoxRight = 222;

// The user ids that this player has blocked since the start.
std::set<int64_t>& blockInviteList() {
    struct Blocked {
        std::map<int64_t, std::set<int64_t>> ids;
    };
    return Modules::lasting<Blocked>().ids[UserInfo::getUserId()];
}

// Shows the busy sign until the answer arrives or is overdue.
void waitForTeam() {
    struct Wait {
        BusyHold busy;
        Connections ends;
    };
    Wait& wait = Modules::get<Wait>();
    const auto end = [&wait] { wait.busy.release(); };
    wait.busy.take();
    wait.ends.clear();
    wait.ends += EventManager::addEventListener<GC_ACCEPT_FRIEND_INFO>(end);
    wait.ends += EventManager::addEventListener<GC_ACCEPT_FRIEND_FAIL>(end);
    wait.ends += Scheduler::once(AskOptions{}.patience, end);
}
} // namespace

InviteDialog::InviteDialog(Data data) : _userId(data.userId), _accept(std::move(data.sureCallback)) {
    _btnHeight = 61;
    setTitle("FriendInvite");
    setContent(data.content);
    const auto addButton = [this](const LocalText& text, std::string_view name, std::function<void()> action) {
        return _bg->addChild(getGeneralButton({.text = text,
                                               .buttonSize = {174, 70},
                                               .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                               .outlineSize = 2,
                                               .clickSelector = std::move(action)}),
                             {.name = name});
    };
    _cancelBtn = addButton("ignore", "cancel", [this] { cancelCallback(); });
    _sureBtn = addButton("accept", "sure", [this] { sureCallback(); });
    placePair(*_cancelBtn, *_sureBtn);

    const auto box = CheckBox::create({.box = "#main_ui_normal.png",
                                       .tick = "#main_ui_selected.png",
                                       .onChanged = [this](bool ticked) { _ignoreFriendInvite = ticked; }});
    _bg->addChild(box, {.at = Vec2{BoxRight - box->width() / 2, BlockRowY}, .name = "block"});
    _bg->addChild(label("ignore_player_invitation", {18, Colors::Black, 0}, 0.85f * _bgSize.width - BoxRight),
                  {.at = Vec2{BoxRight + 6, BlockRowY}, .anchor = Anchor::Left});
    // Two players who invite each other need only one answer.
    listen<GC_ACCEPT_FRIEND_INFO>(this, [this](const GC_ACCEPT_FRIEND_INFO& team) {
        if (findIn(team.partnerInfos, _userId, &record::PartnerInfo::userId)) closeCallback();
    });
}

bool InviteDialog::isBlocked(int64_t userId) { return blockInviteList().contains(userId); }

void InviteDialog::cancelCallback() {
    if (_ignoreFriendInvite) blockInviteList().insert(_userId);
    closeCallback();
}

void InviteDialog::sureCallback() {
    if (_accept) return std::function(_accept)();
    NetworkManager::sendEachMessage(CG_ACCEPT_INVITED_MATCH{.userId = _userId});
    EventDataStatistics::event("acceptWithGame");
    waitForTeam();
    closeCallback();
    // Back to the page that shows the team.
    G_ViewManager::PopToRoot();
    if (ViewRoute::current().IsActive("MainViewDeprecated")) ViewRoute::current().GoTo("MainViewDeprecated");
}
