#include "game/prefab/map/dynamic/AutoTeamPrefab.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/Requests.h"
#include "varogame/Look.h"

namespace {

constexpr Color IdleColor{191, 165, 161};
constexpr Color BusyColor{251, 224, 96};

constexpr float Stay = 1;

// A hero who only touches a side of the table stands at the building next to it.
MapTrigger withoutRims(MapTrigger entry) {
    constexpr float HalfAHero = 25;
    for (Rect& area : entry.bodys) area = {area.x + HalfAHero, area.y, area.width - 2 * HalfAHero, area.height};
    return entry;
}

// Ends the walk that a tap on the table has begun.
void endWalkHere() {
    const Entity* hero = EntityManager::GetBrawlerEntity();
    auto* path = hero ? hero->GetEnabled<component::AutoPath>() : nullptr;
    if (path && path->targetType == MapTrigger::AutoTeam) path->Disable();
}

bool hasPartner() { return MainViewModule::get().Team().IsInTeammate(UserInfo::getUserId()); }

void report(std::string_view event) {
    G_Utility::SendStatisticsEvent(event, Json::object({{"invite_type", 4}, {"game_tsype", 0}}));
}

} // namespace

std::shared_ptr<AutoTeamPrefab> AutoTeamPrefab::Create(const MapTrigger& entry) {
    return std::make_shared<AutoTeamPrefab>(entry);
}

AutoTeamPrefab::AutoTeamPrefab(const MapTrigger& entry) : HubTrigger("AutoTeamPrefab", withoutRims(entry)) {
    setZ(1000);
    setPosition({entry.rect.center().x, entry.rect.y - entry.rect.height / 2});
    _AddBodies();
    constexpr float Back = 40; // the table's back, which extends beyond its area
    const Rect& area = entry.bodys.front();
    _AddButton({area.x, area.y, area.width, area.height + Back});
    _caption = addChild(Sprite::create(), Vec2{101, -75});
    _label = addChild(label({}, {16}), Vec2{101, -98});
    _Show(hasPartner() ? Caption::Complete : Caption::Idle);
    _Listen();
}

void AutoTeamPrefab::_Listen() {
    listen<GC_MATCH_TEAM>(this, [this] {
        _Show(Caption::Matching);
        report("invite_team");
    });
    listen<GC_CANCEL_MATCH_TEAM>(this, [this] { _Show(Caption::Idle); });
    listen<GC_MATCH_TEAM_SUCCESS>(this, &AutoTeamPrefab::_OnMatchTeamSuccess);
    const auto showAlone = [this] { _Show(_inArea ? Caption::Matching : Caption::Idle); };
    listen<GC_LEAVE_TEAM_STATE>(this, showAlone);
    listen<GC_ACCEPT_FRIEND_INFO>(this, [this, showAlone](const GC_ACCEPT_FRIEND_INFO& team) {
        if (team.partnerInfos.size() == 2) return _Show(Caption::Complete);
        if (_shown == Caption::Idle) return;
        // While the link was down, the partner may have left, and the player may have lost the seat.
        showAlone();
        if (_inArea) takeSeat();
    });
}

void AutoTeamPrefab::_Show(Caption caption) {
    _shown = caption;
    const bool idle = caption == Caption::Idle;
    _caption->setPicture(i18n::getSpriteName(idle ? "#autoTeam_2.png" : "#autoTeam_1.png"));
    _label->setColor(idle ? IdleColor : BusyColor);
    _label->setString("(" + std::to_string(static_cast<int>(caption)) + "/2)");
}

void AutoTeamPrefab::_OnTap() {
    if (!_inArea) HubTrigger::_OnTap();
}

void AutoTeamPrefab::_OnContactBegin() {
    _inArea = true;
    endWalkHere();
    _arrival = after(Stay, [this] { takeSeat(); });
}

void AutoTeamPrefab::takeSeat() {
    if (!hasPartner()) NetworkManager::sendAsyncMessage(CG_MATCH_TEAM{});
}

void AutoTeamPrefab::_OnContactSeperate() {
    _inArea = false;
    if (isRunning(_arrival)) return stopAction(_arrival);
    if (!hasPartner()) NetworkManager::sendAsyncMessage(CG_CANCEL_MATCH_TEAM{});
}

void AutoTeamPrefab::_OnMatchTeamSuccess(const GC_MATCH_TEAM_SUCCESS& team) {
    _Show(Caption::Complete);
    DataManager::SetTeamCacheData(
        {.leaderId = team.leaderId, .teamKey = team.teamKey, .partnerInfos = team.partnerInfos});
    MainTeam& model = MainViewModule::get().Team();
    model.OnReceiveInTeam(team);
    if (const MainTeammate* partner = model.GetTeammate()) Toast::show({"grupsuccess", {partner->Name()}});
    if (team.leaderId == UserInfo::getUserId()) report("agree_invite");
}
