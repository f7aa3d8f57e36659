#include "game/ui/battle/team/BattleTeamInfoView.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Director.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/battle/team/BattleMemberInfo.h"

namespace {
constexpr Vec2 HeadsPlace{283, 61}; // from the screen's upper left
constexpr float HeadPitch = 113;
} // namespace

void BattleTeamInfoView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _memberMap.clear();
    _memberRoot = Add(Node::create(), {.at = Vec2{HeadsPlace.x, Director::size().height - HeadsPlace.y}});
    _Listen();
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game || game->Type() == G_GameDefined::GameTypes::S_Sports) return;
    game->Team().ForEachMember([this](int64_t userId, const BattleTeamModule::Member& member, int index) {
        _memberMap[userId] = _memberRoot->addChild(BattleMemberInfo::Create(member),
                                                   {.at = Vec2{(index - 1) * HeadPitch, 0}, .z = 2 - index});
        return true;
    });
}

void BattleTeamInfoView::_Listen() {
    using enum G_GameDefined::BattleState;
    Listen<BattleStateChange>([this](const BattleStateChange& event) {
        if (event.state == Down || event.state == Look) _memberRoot->setVisible(event.state == Down);
        if (event.state != Fly) return;
        for (const auto& [userId, head] : _memberMap) head->Reset();
    });
    Listen<BattleUpdateMemberHead>([this](const BattleUpdateMemberHead& event) {
        const auto head = _memberMap.find(event.userId);
        if (head != _memberMap.end()) head->second->BindData(event.prefab);
    });
    Listen<GameBrawlerExit>([this](const GameBrawlerExit& event) {
        const auto head = _memberMap.find(event.userId);
        if (head != _memberMap.end()) head->second->OnLeave();
    });
    const auto showLink = [this](int64_t userId, bool isOnline) {
        const auto head = _memberMap.find(userId);
        if (head != _memberMap.end()) head->second->ShowLink(isOnline);
    };
    Listen<GC_TEAMMATE_OUTLINE>([=](const GC_TEAMMATE_OUTLINE& message) { showLink(message.userId, false); });
    Listen<GC_TEAMMATE_RECONNECT>([=](const GC_TEAMMATE_RECONNECT& message) { showLink(message.userId, true); });
}
