#include "game/ui/equipment/data/EquipModule.h"

#include "app/events/InventoryEvents.h"
#include "app/events/VideoEvents.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"
#include "varogame/Globe.h"

namespace {

constexpr int Helmet = 10011011;
constexpr int Glove = 10031011;
constexpr int RedGlove = 10031015;

class EquipModuleTest : public ClientTest {
protected:
    EquipModuleTest() {
        Globe::set(EquipModule::Create());
        UserInfo::setUserId(1);
    }

    EquipModule& module() { return *Globe::get<EquipModule>(); }
    static record::UserOwnEquip piece(const std::string& id, int equipId, int level = 0) {
        return {.id = id,
                .equipId = equipId,
                .level = level,
                .baseAtt = EquipSource::getInstance().GetEquip(equipId)->baseProp};
    }
    void own(std::vector<record::UserOwnEquip> pieces) {
        module().GetList();
        deliver(GC_GET_USER_EQUIP_LIST{.gridMax = 200, .gridNum = 50, .totlePage = 1, .userEquip = std::move(pieces)});
    }
    std::vector<std::string> bag() {
        std::vector<std::string> ids;
        for (const auto& equip : module().Free()) ids.push_back(equip->Uuid());
        return ids;
    }
};

TEST_F(EquipModuleTest, TheListComesPageByPageWithoutUnknownKinds) {
    bool finished = false;
    module().RegisterGetListEvent([&] { finished = true; });
    module().GetList();
    deliver(
        GC_GET_USER_EQUIP_LIST{.gridNum = 50, .soul = 7, .totlePage = 2, .userEquip = {piece("a", Helmet), {"b", 5}}});
    EXPECT_FALSE(finished);
    deliver(GC_GET_USER_EQUIP_LIST{.gridNum = 50, .soul = 7, .totlePage = 2, .userEquip = {piece("c", Glove)}});
    EXPECT_TRUE(finished);
    ASSERT_EQ(sent<CG_GET_USER_EQUIP_LIST>().size(), 2u);
    EXPECT_EQ(sent<CG_GET_USER_EQUIP_LIST>()[1].page, 1);
    EXPECT_EQ(module().FillCount(), 2);
    EXPECT_EQ(module().FreeCount(), 48);
    EXPECT_EQ(UserInfo::getOre(), 7);
}

// This happens after a broken link, while the equipment page is open.
TEST_F(EquipModuleTest, AListThatComesAnewKeepsThePiecesThatAreShown) {
    auto worn = piece("worn", Helmet);
    worn.used = 1;
    own({piece("glove", Glove), piece("gone", Glove), worn});
    const auto shown = module().Get("glove");
    int changes = 0;
    const Connection wear = module().Wear().bind([&](const auto&) { ++changes; });

    module().GetList();
    EXPECT_EQ(module().All().length(), 3) << "until the new list has come";
    deliver(GC_GET_USER_EQUIP_LIST{.gridNum = 50, .totlePage = 2, .userEquip = {piece("glove", Glove, 1), worn}});
    deliver(GC_ADD_EQUIP_ENTITY{{piece("mailed", Glove)}});
    deliver(GC_GET_USER_EQUIP_LIST{.gridNum = 50, .totlePage = 2, .userEquip = {piece("mailed", Glove)}});
    EXPECT_EQ(module().All().length(), 3);
    EXPECT_EQ(module().FillCount(), 2);
    EXPECT_EQ(changes, 0) << "what is worn has not changed";
    EXPECT_EQ(shown->Level(), 1);
    deliver(GC_STRENG_EQUIP{.userEquip = piece("glove", Glove, 2)});
    EXPECT_EQ(shown->Level(), 2);
}

TEST_F(EquipModuleTest, AListThatIsAskedForTwiceAtOnceComesWhole) {
    const GC_GET_USER_EQUIP_LIST first{.gridNum = 50, .totlePage = 2, .userEquip = {piece("a", Helmet)}};
    const GC_GET_USER_EQUIP_LIST second{.gridNum = 50, .totlePage = 2, .userEquip = {piece("b", Glove)}};
    module().GetList();
    module().GetList();
    for (const auto& page : {first, first, second}) deliver(page);
    EXPECT_EQ(module().All().length(), 2);
    EXPECT_EQ(sent<CG_GET_USER_EQUIP_LIST>().size(), 3u);
}

// The page replaces the icon, so the earlier piece must go first.
TEST_F(EquipModuleTest, APieceThatTheNewListWearsComesAfterTheFormerHasGone) {
    auto hood = piece("hood", Helmet), helmet = piece("helmet", Helmet);
    helmet.used = 1;
    own({hood, helmet});
    std::vector<ContainerChangeType> changes;
    const Connection wear = module().Wear().bind([&](const auto& change) { changes.push_back(change.getType()); });
    const auto& reloads = heard<EquipmentReload>();
    std::swap(hood.used, helmet.used);
    own({hood, helmet});
    EXPECT_EQ(changes, (std::vector{ContainerChangeType::Remove, ContainerChangeType::Push}));
    EXPECT_EQ(reloads.size(), 1u) << "for the bag";
    own({hood, helmet});
    EXPECT_EQ(reloads.size(), 1u) << "the player may be ticking pieces there";
}

TEST_F(EquipModuleTest, AFullyEnhancedPieceLeavesTheOpenGrid) {
    constexpr int BestGlove = 10031025, TopLevel = 15;
    own({piece("a", BestGlove, TopLevel - 1), piece("b", Glove)});
    int left = 0;
    const Connection grid = module().StrengthenArray().bind(
        [&](const auto& change) { left += change.getType() == ContainerChangeType::Remove; });
    deliver(GC_STRENG_EQUIP{.userEquip = piece("a", BestGlove, TopLevel)});
    EXPECT_EQ(left, 1);
}

TEST_F(EquipModuleTest, WearingSwapsThePiecesAndMovesTheArrows) {
    own({piece("weak", Glove), piece("strong", Glove, 2), piece("hat", Helmet)});
    EXPECT_TRUE(module().Get("weak")->IsUp()) << "better than nothing";
    bag();
    deliver(GC_USER_EQUIP_WEAR{.wearId = "strong", .force = 900});
    EXPECT_EQ(module().FillCount(), 2);
    EXPECT_FALSE(module().Get("weak")->IsUp());
    EXPECT_TRUE(module().Get("hat")->IsUp());

    deliver(GC_USER_EQUIP_WEAR{.wearId = "weak", .force = 800});
    EXPECT_TRUE(module().Get("strong")->IsUp());
    EXPECT_EQ(bag(), (std::vector<std::string>{"strong", "hat"}));
    deliver(GC_USER_EQUIP_WEAR{.errMsg = "NotOwned", .wearId = "strong"});
    EXPECT_TRUE(toasted("NotOwned"));
    EXPECT_EQ(UserInfo::Force(), 800);
    EXPECT_FALSE(module().Get("strong")->IsUsed());
}

TEST_F(EquipModuleTest, AStrengtheningIsAppliedOnceWhetherItsScreenIsOpenOrNot) {
    own({piece("a", Glove)});
    UserInfo::setUserGold(500);
    const GC_STRENG_EQUIP first{.soul = 6, .gold = 460, .userEquip = piece("a", Glove, 1)};
    deliver(first);
    EXPECT_EQ(module().Get("a")->Level(), 1);
    EXPECT_EQ(UserInfo::getUserGold(), 460);

    int heard = 0;
    Connection screen = module().OnStrengthened([&](const GC_STRENG_EQUIP&) { ++heard; });
    const GC_STRENG_EQUIP second{.soul = 1, .gold = 360, .userEquip = piece("a", Glove, 2)};
    deliver(second);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(module().Get("a")->Level(), 1) << "the screen hands it on when it has shown it";
    EventManager::dispatchEvent(EquipUpgradeFinish{&second});
    EXPECT_EQ(module().Get("a")->Level(), 2);

    screen.disconnect();
    deliver(GC_STRENG_EQUIP{.errMsg = "NotEnoughGold"});
    EXPECT_TRUE(toasted("NotEnoughGold"));
    EXPECT_EQ(UserInfo::getUserGold(), 360);
}

TEST_F(EquipModuleTest, AWholeQualityIsTickedUpToTheLimitAndSalvagePaysTheTotals) {
    std::vector<record::UserOwnEquip> pieces;
    for (int i = 0; i < 70; ++i) pieces.push_back(piece(std::to_string(i), Helmet));
    pieces[0].lock = 1;
    pieces[1].used = 1;
    own(std::move(pieces));
    EXPECT_EQ(module().Resolve().length(), 68);
    module().ResolveSelectGroup(1, EquipDefined::SelectState::Select);
    EXPECT_EQ(module().ResolveSelectCount(), 64);
    EXPECT_TRUE(toasted("当前分解装备数量已达上限，请分次分解"));
    EXPECT_EQ(module().GetResolveNumber().ore, 64 * 5);

    module().SendResolve();
    const auto ids = sent<CG_RESOLVE_EQUIP>().back().ids;
    ASSERT_EQ(ids.size(), 64u);
    UserInfo::setUserGold(100);
    const auto& reloads = heard<EquipmentReload>();
    deliver(GC_RESOLVE_EQUIP{.errMsg = "EquipIsLocked"});
    EXPECT_EQ(reloads.size(), 1u);
    EXPECT_EQ(Popup::Count(), 0);
    module().SendResolve();
    deliver(GC_RESOLVE_EQUIP{.soul = 320, .gold = 130, .ids = ids});
    EXPECT_EQ(module().All().length(), 6);
    EXPECT_EQ(UserInfo::getOre(), 320);
    EXPECT_EQ(UserInfo::getUserGold(), 130);
    EXPECT_EQ(Popup::Count(), 1);
    deliver(GC_RESOLVE_EQUIP{.soul = 320, .gold = 130, .ids = ids});
    EXPECT_EQ(Popup::Count(), 1) << "a late answer has nothing to show";
}

TEST_F(EquipModuleTest, NewPiecesLightTheHouseUntilTheyHaveBeenSeen) {
    constexpr int House = 6;
    own({piece("old", Helmet)});
    EXPECT_FALSE(MainViewModule::get().RedStates().at(House));
    deliver(GC_ADD_EQUIP_ENTITY{{piece("fresh", Glove)}});
    EXPECT_TRUE(module().Get("fresh")->IsNew());
    EXPECT_FALSE(module().Get("old")->IsNew());
    EXPECT_TRUE(MainViewModule::get().RedStates().at(House));
    module().Get("fresh")->DisableNew();
    EXPECT_FALSE(MainViewModule::get().RedStates().at(House));
    EXPECT_FALSE(EquipData::Create(piece("fresh", Glove))->IsNew());
}

TEST_F(EquipModuleTest, ARerollWaitsUntilItIsSaved) {
    auto fine = piece("fine", 10031023);
    fine.addAtt = {201};
    own({piece("plain", Glove), fine});
    EXPECT_EQ(module().SteelArray().length(), 1);
    const auto equip = module().GetSteelSelectEquip();
    EXPECT_TRUE(equip->GetSteelSelectState());
    const int power = module().GetPower(*equip);

    fine.addAtt_new = {"201:3", "209:0"};
    deliver(GC_ONEKEYCLEAREQUIP_INFO{.currgems = 12, .userEquip = fine});
    EXPECT_EQ(UserInfo::getUserGem(), 12);
    EXPECT_EQ(module().GetPower(*equip), power);
    EXPECT_EQ(module().GetSteelPower(*equip), power + 12 + 48);
    deliver(GC_ONEKEYCLEAREQUIP_SAVE{.currgems = 12, .force = 900, .userEquip = fine});
    EXPECT_EQ(module().GetPower(*equip), power + 12 + 48);
    EXPECT_EQ(equip->GetAddProps().at(1).value, 15);
}

TEST_F(EquipModuleTest, AnAdvertAsksForCellsOnceItIsClosed) {
    own({});
    EventManager::dispatchEvent(VIDEO_PACK{{.isClose = false}});
    EXPECT_TRUE(sent<CG_WATCH_ADV_ADD_GRID>().empty());
    EventManager::dispatchEvent(VIDEO_PACK{{.result = true, .isClose = true}});
    EXPECT_EQ(sent<CG_WATCH_ADV_ADD_GRID>().size(), 1u);
    deliver(GC_WATCH_ADV_ADD_GRID{.errMsg = "BagIsLargest"});
    EXPECT_EQ(module().Capacity(), 50);
    deliver(GC_WATCH_ADV_ADD_GRID{.gridNum = 55});
    EXPECT_EQ(module().Capacity(), 55);
}

TEST_F(EquipModuleTest, WithoutAServerTheListComesFromAFileAndEveryRequestIsGranted) {
    module().SetDebug(true);
    module().GetList();
    EXPECT_EQ(module().All().length(), 8);
    EXPECT_EQ(module().Wear().length(), 3);
    const auto equip = module().Free().at(1);
    const int level = equip->Level();
    equip->SendLockState(!equip->IsLock());
    equip->SendStrengthen();
    equip->SendUse();
    EXPECT_EQ(equip->Level(), level + 1);
    EXPECT_TRUE(equip->IsUsed());
    module().Resolve();
    module().UpdateResolveSelect(*module().Resolve().at(1));
    module().SendResolve();
    EXPECT_EQ(module().All().length(), 7);
    EXPECT_TRUE(sent().empty());
}

TEST_F(EquipModuleTest, APieceForeseesItsPropertiesAfterARise) {
    auto record = piece("1-7", 10031013, 8);
    record.addAtt = {101, 109};
    record.levelAtt = {3, 6};
    own({record});
    const auto equip = module().Get("1-7");
    EXPECT_TRUE(equip->IsQualityLv());
    EXPECT_EQ(equip->ConverBaseProp().front().id, EquipSource::getInstance().GetEquip(10031014)->baseProp);
    const auto props = equip->ConverAddProp();
    ASSERT_EQ(props.size(), 3u);
    EXPECT_NE(props[2].type, props[0].type);
    EXPECT_NE(props[2].type, props[1].type);
    EXPECT_EQ(equip->ConverAddProp(), props);

    record.equipId = 10031014;
    record.baseAtt = equip->ConverBaseProp().front().id;
    record.addAtt.push_back(props[2].id);
    deliver(GC_STRENG_EQUIP{.userEquip = record});
    EXPECT_EQ(equip->Quality(), 4);
    EXPECT_EQ(equip->GetAddProps().items(), props);
}

TEST(EquipDefinedTest, ValuesAreCutNotRounded) {
    const std::tuple<double, int, const char*> cases[] = {
        {0.05, 2, "5%"},    {0.055, 2, "5.5%"}, {0.1234, 2, "12.34%"}, {0.07, 2, "7%"},
        {0.29, 2, "29%"},   {120, 1, "120"},    {35.5, 1, "35.5"},     {12.345, 1, "12.34"},
        {2.999, 1, "2.99"}, {2.004, 1, "2"},    {1.15, 1, "1.15"}};
    for (const auto& [value, type, text] : cases) EXPECT_EQ(EquipDefined::ValueConverString(value, type), text);
    EXPECT_EQ(EquipDefined::NewValue(120.3 - 120.2).Text(), "0.1");
}

TEST_F(EquipModuleTest, PowerIsTheRiseOverTheOtherPieces) {
    EquipDefined::PowerMap fixed{{1, 101}};
    EquipDefined::PowerMap multipliers;
    EquipDefined::AddPropsPercentagePower({{.type = 27, .realValue = 500}}, multipliers);
    EXPECT_EQ(EquipDefined::SumAllProps(fixed, multipliers), 107 * 4);
    EXPECT_EQ(EquipDefined::SumAllProps({}, multipliers), 0);
    EXPECT_GT(EquipDefined::SumAllProps({{1, 1e12}}, multipliers), 0);

    auto glove = piece("glove", RedGlove);
    auto hat = piece("hat", 10011015);
    const auto alone = [&](const record::UserOwnEquip& record) {
        own({record});
        return module().GetPower(*module().Get(record.id));
    };
    const int power = alone(glove);
    hat.used = 1;
    own({glove, hat});
    EXPECT_EQ(module().GetPower(*module().Get("glove")), power + 40) << "two pieces of a suit";
    EXPECT_EQ(EquipDefined::GetNewAddProp("103:3")->value, 0.05);
    for (const char* wrong : {"103", "103:nan", "103:1e300"}) EXPECT_FALSE(EquipDefined::GetNewAddProp(wrong)) << wrong;
}

TEST_F(EquipModuleTest, AHeroIsWorthMoreToAPlayerWhoseEquipmentRaisesItsAttack) {
    constexpr int Gun = 10024;
    SkinDataManager& heroes = SkinDataManager::getInstance();
    heroes.initData({{.weaponId = Gun, .isOwn = 1, .level = 1, .state = 1}});
    own({});
    const int alone = heroes.GetSelectLevelPower();
    EXPECT_GT(heroes.GetSelectLevelPower(1), alone);
    EXPECT_EQ(heroes.GetSelectLevelPower(50), -heroes.selectItemData.selectData.get()->PowerOffset());

    auto glove = piece("glove", Glove);
    glove.used = 1;
    own({glove});
    EXPECT_EQ(heroes.GetSelectLevelPower(), alone);
    glove.addAtt = {127};
    own({glove});
    EXPECT_EQ(heroes.GetSelectLevelPower(), alone + 12) << "3% of an attack of 100, at 4 a point";
}

} // namespace
