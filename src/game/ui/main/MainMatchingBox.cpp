#include "game/ui/main/MainMatchingBox.h"

#include <fmt/format.h>

#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/TimeTexts.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size BoxSize{396, 86};
constexpr float BoxTextX = -118;
constexpr float AboveCommentBar = 144;
constexpr float BesideTitle = 44; // from the top
constexpr float StartPatience = 10;

Action circling(float radius) {
    return Actions::forever(Actions::tween(1.2f, [radius](Node& node, float progress) {
        node.setPosition(Vec2::fromAngle(-2 * Pi * progress) * radius);
    }));
}
} // namespace

MainMatchingBox::MainMatchingBox() {
    setName("matchingBox");
    _MakeRoom();
    scheduleUpdate([this](float) { _MakeRoom(); });
    addChild(ButtonFactory::touchButton(BoxSize));
    addChild(NineSlice::create("#main_panel.png", BoxSize));
    addChild(Node::create(), {.at = Vec2{-156, 0}, .scale = 0.85f})
        ->addChild(Sprite::create("#main_search.png"))
        ->runAction(circling(6));
    _title = addChild(label("Matching", Style::Heading), {.at = Vec2{BoxTextX, 15}, .anchor = Anchor::Left});
    _time = addChild(label({}, Style::Body.in(Palette::Gold)), {.at = Vec2{BoxTextX, -17}, .anchor = Anchor::Left});
    _cancel =
        addChild(ButtonFactory::createNormalRedLabelButton(
                     Size{128, 56}, "cancel", [] { NetworkManager::sendAsyncMessage(CG_CANCEL_MATCH_MAKING{}); }, 24),
                 {.at = Vec2{120, 0}, .name = "cancelSearch"});

    _ShowSeconds();
    every(1, [this] {
        ++_seconds;
        _ShowSeconds();
    });
    setScale(0.6f);
    runAction(Actions::ease(Ease::BackOut, Actions::scaleTo(0.2f, 1)));
    _Listen();
}

void MainMatchingBox::_Listen() {
    const auto close = [this] { removeFromParent(); };
    listen<GC_CANCEL_MATCH_MAKING>(this, [this](const GC_CANCEL_MATCH_MAKING& reply) {
        if (reply.success == 1) removeFromParent();
    });
    listen<GC_MATCH_TIME_OUT>(this, close);
    listen<GC_MATCH_OVER_TIME>(this, close);
    listen<GC_HAS_NO_MATCHING>(this, close);
    listen<GC_BATTLE_KEY>(this, &MainMatchingBox::_OnFound);
}

// The box moves up for pages and dialogs, which have buttons at its usual place.
void MainMatchingBox::_MakeRoom() {
    const bool isHubFree = G_ViewManager::IsControllerEnabled();
    setPosition({Director::center().x, isHubFree ? AboveCommentBar : Director::size().height - BesideTitle});
}

void MainMatchingBox::_ShowSeconds() { _time->setString(minutesAndSeconds(_seconds)); }

// The player can't cancel any more. If the match doesn't start, this asks the server for it.
void MainMatchingBox::_OnFound() {
    if (_cancel->isVisible()) every(StartPatience, [] { SendCG_MATCHING_STATE(); });
    _title->setStringByKey("进入游戏中……");
    _cancel->setVisible(false);
}
