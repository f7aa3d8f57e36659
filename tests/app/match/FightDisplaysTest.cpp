// What the player reads during the first generation's match: clip, offers, buffs, partners and emotes.
#include "Settings.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/FightInfoBuffs.h"
#include "app/layer/fight/info/FightInfoClip.h"
#include "app/layer/fight/info/FightInfoEmotes.h"
#include "app/layer/fight/info/FightInfoPartners.h"
#include "app/layer/fight/info/FightInfoPickup.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "app/prop/ItemNode.h"
#include "engine/Audio.h"
#include "engine/ui/ControlButton.h"
#include "tests/support/ClassicMatchTest.h"
#include "varogame/RichLabel.h"

namespace {

struct FightDisplaysTest : ClassicMatchTest {
    template <class Display, class... Arguments>
    std::shared_ptr<Display> put(const Arguments&... arguments) {
        return show(std::make_shared<Display>(arguments...));
    }
};

TEST_F(FightDisplaysTest, AnEmptyClipReloadsByItself) {
    put<classic::FightInfoClip>();
    const auto& clips = heard<REFRESH_WEAPON_POWER>();
    classic::Weapon& gun = *add(player(Me)).Attack().Gun();
    wait(1);
    ASSERT_FALSE(clips.empty());
    EXPECT_TRUE(shown(fmt::format("/{}", static_cast<int>(clips.back().max))));

    gun.SetCurPower(0);
    EventManager::dispatchEvent(REFRESH_WEAPON_POWER{0, 10});
    EXPECT_TRUE(gun.IsReloading());
    wait(gun.ReloadingTime() + 0.2F);
    EXPECT_TRUE(gun.IsFull());
    EXPECT_FALSE(gun.IsReloading());
}

TEST_F(FightDisplaysTest, AThrowAreaEndsWithItsPlayer) {
    const auto clip = put<classic::FightInfoClip>();
    add(player(Me));
    wait(0.1F);
    EventManager::dispatchEvent(SHOW_THROW_AREA{.diameter = 400, .explosion = 100});
    clip->UpdateArea(0.5F);
    EXPECT_TRUE(shown("#grenade_throw_range.png"));
    GameManager::playerDead(Me);
    clip->UpdateArea(0.5F);
    EXPECT_FALSE(shown("#grenade_throw_range.png"));
}

TEST_F(FightDisplaysTest, AnOfferedGunIsAskedForOnce) {
    put<classic::FightInfoPickup>();
    const auto gun = map().DynamicLayer().addChild(
        std::make_shared<classic::ItemNode>(record::MapItem{.id = 10003, .key = 7, .itemType = "gun"}));
    EventManager::dispatchEvent(SHOW_PICKUP_BTN{gun.get()});
    wait(0.5F);
    tap("pickup");
    ASSERT_EQ(sent<CG_PICK_UP_ITEM>().size(), 1U);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().front().key, 7);
    EXPECT_TRUE(gun->isMarked);
    EXPECT_FALSE(shown("pickup"));
}

TEST_F(FightDisplaysTest, BuffsStandByKindInRowsOfFour) {
    put<classic::FightInfoBuffs>();
    const auto addBuff = [](int id, std::string icon, bool isRole = false, bool isGun = false) {
        EventManager::dispatchEvent(ADD_BUFF_ICON{id, icon, icon, 0, isRole, isGun});
    };
    const auto placeOf = [this](std::string_view icon) {
        const Node* face = find(icon);
        return face ? face->parent()->position() : Vec2{-1, -1};
    };
    for (int id = 1; id <= 4; ++id) addBuff(id, "6_301");
    addBuff(4, "7_301"); // in place of the last
    addBuff(7500, "7500", false, true);
    addBuff(7099, "7099", true);
    EXPECT_EQ(placeOf("#buff_icon_40.png"), Vec2(0, 0));
    EXPECT_EQ(placeOf("#buff_icon_1.png"), Vec2(50, 0));
    EXPECT_EQ(placeOf("#buff_icon_32.png"), Vec2(50, -50));
    EXPECT_EQ(findAll("#buff_icon_30.png").size(), 3U);
    EventManager::dispatchEvent(REMOVE_BUFF_ICON{7099});
    EXPECT_EQ(placeOf("#buff_icon_1.png"), Vec2(0, 0));
}

TEST_F(FightDisplaysTest, APointedBuffIsDescribedWhereverThePointerCameFrom) {
    put<classic::FightInfoBuffs>();
    for (const int id : {1, 2, 3}) EventManager::dispatchEvent(ADD_BUFF_ICON{id, "6_301", "6_301"});
    const auto icons = findAll("#buff_icon_30.png");
    ASSERT_EQ(icons.size(), 3U);
    for (const size_t icon : {0U, 2U, 1U, 2U}) {
        Input::pointerMoved(icons[icon]->worldBox().center());
        frames(2);
        EXPECT_TRUE(findOfType<RichLabel>()->isVisibleAll()) << icon;
    }
    EventManager::dispatchEvent(REMOVE_BUFF_ICON{3});
    frames(2);
    EXPECT_TRUE(findOfType<RichLabel>()->isVisibleAll()) << "another one has ended";
    Input::pointerMoved({5, 5});
    frames(2);
    EXPECT_FALSE(findOfType<RichLabel>()->isVisibleAll());
}

TEST_F(FightDisplaysTest, PhrasesOfPartnersOutOfViewStandBesideTheirHeads) {
    constexpr int64_t Partner = 3003;
    GameManager::setGameMode(4);
    GameManager::setPartnersInfo({{.userId = Me, .nickname = "Robin"}, {.userId = Partner, .nickname = "Friend"}});
    const auto heads = put<classic::FightInfoPartners>();
    put<classic::FightInfoEmotes>(*heads);
    add(player(Me));
    add(player(Partner, Middle + Vec2{3000, 0}));
    add(player(Enemy, Middle + Vec2{0, 3000}));
    wait(0.2F);
    const auto say = [this](int64_t sender, std::string content) {
        deliver(GC_CHAT_MESSAGE{.senderId = sender, .msgType = 1, .content = std::move(content)});
        return shown("chatMsg1");
    };
    Audio::clearHistory();
    EXPECT_FALSE(say(Enemy, "1"));
    EXPECT_FALSE(say(Partner, "1/../1"));
    EXPECT_TRUE(Audio::history().empty());
    EXPECT_TRUE(say(Partner, "1"));
    EXPECT_TRUE(find("chatMsg1")->isBelow(*heads));
    wait(2.1F);
    EXPECT_FALSE(shown("chatMsg1"));
    EXPECT_TRUE(say(Me, "1"));
    EXPECT_FALSE(find("chatMsg1")->isBelow(*heads));
    picture("classic_partners");
}

TEST_F(FightDisplaysTest, AfterAnEmoteTheKeyHasToWaitAsTheButtonDoes) {
    GameManager::setGameMode(4);
    put<classic::FightInfoEmotes>(*put<classic::FightInfoPartners>());
    const auto opens = [this] {
        press(Key::Enter);
        return shown("chatMsg1");
    };
    EXPECT_TRUE(opens());
    tap("chatMsg1");
    EXPECT_FALSE(opens());
    wait(3);
    EXPECT_TRUE(opens());
}

TEST_F(FightDisplaysTest, OnlyATeamAtHomeHasPhrasesBesideItsDances) {
    const auto heads = put<classic::FightInfoPartners>();
    for (const auto& [mode, overseas, hasPhrases] : {std::tuple{4, "", true}, {4, "yes", false}, {3, "", false}}) {
        GameManager::setGameMode(mode);
        Settings::current().overseas = overseas;
        const auto emotes = put<classic::FightInfoEmotes>(*heads);
        tap("emotes");
        EXPECT_EQ(shown("chatMsg1"), hasPhrases) << mode << overseas;
        EXPECT_TRUE(shown("NoEmotes"));
        emotes->removeFromParent();
        frames(1);
    }
}

} // namespace
