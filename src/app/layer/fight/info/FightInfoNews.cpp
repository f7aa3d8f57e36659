#include "app/layer/fight/info/FightInfoNews.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Director.h"
#include "game/ui/battle/info/BattleBanners.h"
#include "game/ui/battle/info/BattleKillFeed.h"
#include "varogame/Look.h"

namespace classic {

FightInfoNews::FightInfoNews() {
    constexpr float FontSize = 16, NameWidth = 100;
    const Size screen = Director::size();
    setZ(1); // its lines slide in over the emotes' button
    // On a narrow screen below the left ends of the feed's lines.
    const Vec2 place = isNarrowScreen() ? Vec2{328, screen.height - 240} : Vec2{screen.width / 2, screen.height - 130};
    _banners = addChild(std::make_shared<BattleBanners>(), place);
    // Below the counters, or the wave's progress, and beside the column of buttons with their keys.
    constexpr float ToColumn = 68;
    const float feedRow = GameManager::IsDungeon() ? 122 : 90;
    _feed = addChild(std::make_shared<BattleKillFeed>(FontSize, NameWidth),
                     controlColumn(screen.height - feedRow) - Vec2{ToColumn, 0});
    listen<SHOW_COMBO_MESSAGE>(this, &FightInfoNews::receiveShowComboMessage);
    listen<GC_NOTICE>(this, &FightInfoNews::receiveShowServerMessage);
    listen<SHOW_DEAD_MESSAGE>(this, &FightInfoNews::receiveShowDeadMessage);
}

void FightInfoNews::receiveShowComboMessage(const SHOW_COMBO_MESSAGE& combo) {
    if (_isJumping) return;
    _banners->ShowCombo(combo.userName, combo.comboNumber, "music_" + i18n::getLangageFolder());
}

void FightInfoNews::receiveShowServerMessage(const GC_NOTICE& message) {
    if (_isJumping) return;
    const auto banner = Node::create();
    banner->addChild(label(LocalText(message.notice.content), {22}, 600));
    _banners->showSystemMessage(banner,
                                fmt::format("music_{}/effect_sm_{}.wav", i18n::getLangageFolder(), message.notice.id));
}

void FightInfoNews::receiveShowDeadMessage(const SHOW_DEAD_MESSAGE& death) {
    _feed->Show(death.left, death.center, death.right);
}

} // namespace classic
