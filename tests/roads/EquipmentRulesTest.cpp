#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "server/rules/Equipment.h"
#include "server/rules/Power.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

constexpr int WhiteHelmet = 10011011;
constexpr int GreenHelmet = 10011012;
constexpr int RedHelmet = 10011015;
constexpr int RedBelt = 10041015;
constexpr int WhiteGlove = 10031011;
constexpr int PurpleGlove = 10031023;

class EquipmentRules : public RulesTest {
protected:
    Caller& caller = visitor("phone");
    Account& account = playerOf(caller).account;

    record::UserOwnEquip give(int equipId, int level = 0) {
        giveEquips(playerOf(caller), {equipId}, level);
        return account.equips.back();
    }
    void enrich() {
        account.ore = 100000;
        account.info.gold = 100000;
        account.info.gems = 100;
    }
    GC_USER_EQUIP_WEAR wear(const std::string& id) { return ask<GC_USER_EQUIP_WEAR>(caller, CG_USER_EQUIP_WEAR{id}); }
    GC_STRENG_EQUIP strengthen(const std::string& id) { return ask<GC_STRENG_EQUIP>(caller, CG_STRENG_EQUIP{id}); }
};

TEST_F(EquipmentRules, AWornPieceTakesThePlaceOfAnotherAndMakesTheHeroStronger) {
    const int alone = account.info.force;
    const int damage = armedHero(account, weaponOf(account)).power;
    const std::string first = give(WhiteGlove).id;
    const std::string second = give(WhiteGlove, 2).id;
    const int force = wear(first).force;
    EXPECT_GT(force, alone);
    EXPECT_EQ(armedHero(account, weaponOf(account)).power, damage + 10);

    const auto reply = wear(second);
    EXPECT_EQ(reply.replace, first);
    EXPECT_GT(reply.force, force);
    EXPECT_EQ(freeBagCells(account), account.bagSize - 1);
    EXPECT_EQ(wear("100001-99").errMsg, "NotOwned");
    EXPECT_EQ(account.info.force, reply.force);
}

TEST_F(EquipmentRules, StrengtheningCostsItsStepAndRaisesTheQualityAtTheTop) {
    const std::string id = give(WhiteHelmet).id;
    account.ore = 3;
    EXPECT_EQ(strengthen(id).errMsg, "InsufficientDustTips");
    account.ore = 10000;
    account.info.gold = 39;
    EXPECT_EQ(strengthen(id).errMsg, "NotEnoughGold");
    EXPECT_EQ(account.equips.back().level, 0);

    enrich();
    const auto first = strengthen(id);
    EXPECT_EQ(first.soul, 100000 - 4);
    EXPECT_EQ(first.gold, 100000 - 40);
    strengthen(id);
    const auto raised = strengthen(id).userEquip;
    EXPECT_EQ(raised.equipId, GreenHelmet);
    EXPECT_EQ(raised.level, 2);
    EXPECT_EQ(raised.baseAtt, 112);
    EXPECT_EQ(raised.addAtt.size(), 1u);
    EXPECT_EQ(strengthen(id).userEquip.levelAtt, std::vector{3});

    const std::string best = give(RedHelmet, 15).id;
    EXPECT_EQ(strengthen(best).errMsg, "enhancementMax");
}

TEST_F(EquipmentRules, SalvageSparesWhatIsWornOrLockedAndReturnsAShareOfTheCosts) {
    const std::string worn = give(WhiteHelmet).id;
    const std::string locked = give(WhiteHelmet).id;
    const std::string spare = give(WhiteHelmet, 1).id;
    wear(worn);
    EXPECT_EQ(ask<GC_LOCK_EQUIP>(caller, CG_LOCK_EQUIP{locked, 1}).userEquip.lock, 1);
    const auto salvage = [&](std::vector<std::string> ids) {
        return ask<GC_RESOLVE_EQUIP>(caller, CG_RESOLVE_EQUIP{.ids = std::move(ids)});
    };
    EXPECT_EQ(salvage({spare, worn}).errMsg, "EquipIsWorn");
    EXPECT_EQ(salvage({spare, locked}).errMsg, "EquipIsLocked");
    EXPECT_EQ(account.equips.size(), 3u);

    const int ore = account.ore;
    const auto reply = salvage({spare, spare});
    EXPECT_EQ(reply.soul, ore + 9) << "5, and 0.8 of 4 rounded up";
    EXPECT_EQ(reply.gold, 1000 + 32);
    EXPECT_EQ(salvage({spare}).errMsg, "NotOwned");
    EXPECT_EQ(account.equips.size(), 2u);
}

TEST_F(EquipmentRules, ARerollIsPaidAtOnceButCountsOnlyOnceItIsSaved) {
    enrich();
    const auto before = give(PurpleGlove);
    const auto offered = ask<GC_ONEKEYCLEAREQUIP_INFO>(caller, CG_ONEKEYCLEAREQUIP_INFO{before.id, 1});
    EXPECT_EQ(offered.currgems, 90);
    EXPECT_EQ(offered.userEquip.addAtt_new.size(), 3u);
    EXPECT_EQ(account.equips.back().addAtt, before.addAtt);

    const auto save = [&] { return ask<GC_ONEKEYCLEAREQUIP_SAVE>(caller, CG_ONEKEYCLEAREQUIP_SAVE{before.id}); };
    EXPECT_EQ(save().userEquip.addAtt_new, offered.userEquip.addAtt_new);
    EXPECT_EQ(save().errMsg, "NothingToSave");
    account.info.gems = 7;
    EXPECT_EQ(ask<GC_ONEKEYCLEAREQUIP_INFO>(caller, CG_ONEKEYCLEAREQUIP_INFO{before.id, 0}).errMsg, "Insufficientgems");
}

TEST_F(EquipmentRules, ASuitActsFromItsSecondPieceOn) {
    const auto rise = [&](int equipId) {
        const int before = armedHero(account, weaponOf(account)).power;
        auto piece = give(equipId);
        account.equips.back().addAtt.clear();
        wear(piece.id);
        return armedHero(account, weaponOf(account)).power - before;
    };
    EXPECT_EQ(rise(RedHelmet), 0);
    EXPECT_EQ(rise(RedBelt), 20) << "14, and 5% of 114";
}

TEST_F(EquipmentRules, WornPiecesCountInADungeon) {
    wear(give(WhiteHelmet).id);
    const int hp = tables().hero(weaponOf(account).weaponId, 1).hp;
    world().rules.lendsGuns = false;
    caller.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, FirstDungeon});
    wait(2);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(caller).playerInfo.maxHp, hp + 80);
}

TEST_F(EquipmentRules, CellsOfTheBagAreSoldForGems) {
    const auto buy = [&](const char* gems) { return ask<GC_GEMS_ADD_GRID>(caller, CG_GEMS_ADD_GRID{gems}); };
    account.info.gems = 30;
    const int before = account.bagSize;
    EXPECT_EQ(buy("20").openGrid, 10);
    EXPECT_EQ(account.info.gems, 10);
    EXPECT_EQ(buy("20").errMsg, "Insufficientgems");
    EXPECT_EQ(buy("-20").errMsg, "InvalidRequest");
    EXPECT_EQ(std::tuple(account.bagSize, account.info.gems), std::tuple(before + 10, 10));
}

TEST_F(EquipmentRules, TheBagGrowsToItsLimit) {
    account.bagSize = 197;
    const auto grow = [&] { return ask<GC_WATCH_ADV_ADD_GRID>(caller, CG_WATCH_ADV_ADD_GRID{}); };
    EXPECT_EQ(grow().gridNum, 200);
    EXPECT_EQ(grow().errMsg, "BagIsLargest");
}

} // namespace
