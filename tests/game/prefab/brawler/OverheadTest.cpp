// The dungeon's rescue circle, and what the kinds of hit show.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Json.h"
#include "engine/text/Label.h"
#include "game/prefab/brawler/overhead/BattleHpEffectManager.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

using OverheadTest = RosterTest;

TEST_F(OverheadTest, WhoStandsByADownedPartnerMayHelpUntilThePartnerBlinksAway) {
    dungeon->type = G_GameDefined::GameTypes::M_Dungeon;
    dungeon->guide.SetRoot(show(Node::create(), {.at = Director::center()}).get());
    MainViewModule::get().setNewGuide(Json::object({{"isTipRevivePotion", 1}}));
    add({hero(), hero(Partner, DungeonGun::Water, {400, 300})});
    data().medicine.set(1);
    const auto mayHelp = [this] {
        wait(0.1f);
        return data().HasState(AllStateIndex::ShowHand);
    };

    EXPECT_FALSE(mayHelp());
    setHp(Partner, 0, 500);
    EXPECT_TRUE(mayHelp());
    picture("rescue_tip");
    EXPECT_TRUE(shown("RevivePotionTip"));
    EXPECT_EQ((*MainViewModule::get().getNewGuide())["isTipRevivePotion"].asInt(1), 0);

    data(Partner).PushTempState(AllStateIndex::FadeOut);
    EXPECT_FALSE(mayHelp());
    data(Partner).PushTempState(AllStateIndex::FadeIn);
    EXPECT_TRUE(mayHelp());
    brawler().Point().Set({700, 300});
    EXPECT_FALSE(mayHelp());
}

TEST_F(OverheadTest, TheKindOfHitColoursItsNumberOrReplacesIt) {
    add({hero(), monster(-1)});
    const std::pair<int, std::optional<Color>> cases[] = {
        {1, Colors::White},
        {HpChangeTypes::Bonus, Colors::White},
        {HpChangeTypes::Burn, Color{220, 20, 60}},
        {HpChangeTypes::Poison, Color{199, 120, 255}},
        {HpChangeTypes::InstantKill, std::nullopt},
        {HpChangeTypes::Suicide, std::nullopt},
    };
    int hp = 0;
    for (const auto& [hitType, color] : cases) {
        --hp;
        BattleHpEffectManager().PushSub(&brawler(-1), &brawler(), {.userId = -1, .offsetHp = hp, .hitType = hitType});
        const Node* number = find(std::to_string(hp));
        EXPECT_EQ(number ? std::optional(number->color()) : std::nullopt, color) << hitType;
    }
}

} // namespace
