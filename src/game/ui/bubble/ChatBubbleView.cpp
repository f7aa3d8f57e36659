#include "game/ui/bubble/ChatBubbleView.h"

#include <set>

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/ui/barrage/BarragePieces.h"
#include "game/ui/main/MainViewModule.h"

namespace {
constexpr float OverHead = 138;
}

ChatBubbleView::ChatBubbleView() {
    keep(MainViewModule::get().Barrage().RegisterNewChatCallFunc(
        [this](const GC_SEND_BARRAGE& comment) { _OnNewChat(comment); }));
}

void ChatBubbleView::OnUpdate(float /*dt*/) {
    if (!EntityManager::GetComponent<component::FollowCamera>()) return;
    std::set<int64_t> present;
    for (auto& brawler : EntityManager::GetComponentArray<component::Brawler>()) {
        const auto point = brawler.Entity()->Get<component::Point>();
        if (!point) continue;
        present.insert(brawler.userId);
        UpdatePoint(brawler.userId, point->Get());
    }
    std::vector<int64_t> gone;
    for (const auto& [userId, stack] : _array) {
        if (!present.contains(userId)) gone.push_back(userId);
    }
    for (const int64_t userId : gone) RemoveBubble(userId);
}

void ChatBubbleView::UpdatePoint(int64_t userId, Vec2 point) {
    if (!_array.contains(userId)) CreateBubble(userId);
    const G_GameDefined::Slots& slots = G_GameDefined::slots();
    _array[userId]->setPosition(point * slots.Scale + slots.RootPoint + Vec2{0, OverHead});
}

void ChatBubbleView::CreateBubble(int64_t userId) { _array[userId] = addChild(ChatBubbleArray::Create()); }

void ChatBubbleView::RemoveBubble(int64_t userId) {
    const auto stack = _array.extract(userId);
    if (stack) stack.mapped()->Destroy();
}

void ChatBubbleView::_OnNewChat(const GC_SEND_BARRAGE& comment) {
    if (comment.barrageType != "common") return;
    const auto stack = _array.find(comment.userId);
    if (stack == _array.end()) return;
    BarragePieces pieces(comment.paraments);
    const std::string text = pieces.Typed();
    if (!pieces.IsBroken()) stack->second->Push({.user = comment.userId, .text = text});
}
