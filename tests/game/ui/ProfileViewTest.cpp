#include "game/ui/main/ProfileView.h"

#include "app/layer/LoadingSign.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "tests/support/AccountTest.h"
#include "varogame/Globe.h"

namespace {

constexpr int64_t Me = 7, Ann = 8;

class ProfileViewTest : public AccountTest {
protected:
    ProfileViewTest() {
        UserInfo::setUserId(Me);
        UserInfo::setUserName("Wren");
    }
    void openCard(int64_t userId, const char* name) {
        popUp(ProfileView::Create(userId));
        EXPECT_EQ(sent<CG_GET_USER_INFO>().back().userId, userId);
        deliver(GC_USER_INFO{{.userId = userId, .nickName = name, .signature = "SignatureDefault", .sex = 2}});
    }
};

TEST_F(ProfileViewTest, OnlyTheOwnCardLeadsToTheEditorAndFollowsIt) {
    openCard(Ann, "gold");
    EXPECT_TRUE(shown("gold")) << "a name is no text key";
    EXPECT_FALSE(shown("edit"));
    tap("close");

    openCard(Me, "Wren");
    tap("edit");
    wait(0.6f);
    fill("nameBox", "Robin");
    tap("Male");
    tap("agree");
    deliver(GC_RESET_SEX{1, 1});
    deliver(GC_RESET_ROLE_NAME{.success = 1, .money = 5});
    EXPECT_EQ(Popup::Count(), 1);
    EXPECT_TRUE(shown("Robin"));
    EXPECT_TRUE(shown("#pb_gender_m.png"));

    tap("editSignature");
    tap("signatureBox");
    type("Here I am");
    tap("sure");
    deliver(GC_RESET_SIGNATURE{1});
    EXPECT_TRUE(shown("Here I am"));
}

TEST_F(ProfileViewTest, AnothersGearIsReckonedWithThatPlayersHeroAndSuit) {
    constexpr int WaterGun = 10024, Bracers = 10031025, Vest = 10021025;
    Globe::set(EquipModule::Create());
    popUp(ProfileView::Create(Ann));
    const auto worn = [](const char* id, int kind) {
        return record::UserOwnEquip{
            .id = id, .equipId = kind, .used = 1, .baseAtt = EquipSource::getInstance().GetEquip(kind)->baseProp};
    };
    deliver(GC_USER_INFO{{.userId = Ann,
                          .nickName = "Ann",
                          .ownedWeapons = {{.weaponId = WaterGun, .isOwn = 1, .level = 3, .state = 1}},
                          .ownedEquips = {worn("a", Bracers), worn("b", Vest)}}});
    const EquipModule& equipment = *Globe::get<EquipModule>();
    const auto& others = Globe::get<EquipModule>()->OtherEquips();
    ASSERT_EQ(others.length(), 2);
    EXPECT_EQ(equipment.OtherWearCount(*others.at(1)), 2);
    EXPECT_GT(equipment.GetOtherPower(*others.at(1)), equipment.GetPower(*others.at(1)));
}

TEST_F(ProfileViewTest, ALongerNameWhoseEditorWasClosedStandsBesideTheHead) {
    openCard(Me, "Wren");
    const float left = find("Wren")->worldBox().x;
    tap("edit");
    wait(0.6f);
    fill("nameBox", "Wrenwrenwren");
    tap("agree");
    press(Key::Back);
    deliver(GC_RESET_ROLE_NAME{.success = 1, .money = 5});
    EXPECT_NEAR(find("Wrenwrenwren")->worldBox().x, left, 1);
}

TEST_F(ProfileViewTest, ACardThatDoesNotComeSaysSoAndCanBeClosed) {
    popUp(ProfileView::Create(Ann));
    deliver(GC_USER_INFO{});
    EXPECT_TRUE(shown("PlayerNotFound"));
    tap("close");

    popUp(ProfileView::Create(Ann));
    press(Key::Back);
    deliver(GC_USER_INFO{{.userId = Ann}});
    EXPECT_EQ(Popup::Count(), 0);
    EXPECT_FALSE(LoadingSign::isShown());

    popUp(ProfileView::Create(Ann));
    wait(11);
    EXPECT_TRUE(toasted("AnswerLookedUp"));
    EXPECT_EQ(Popup::Count(), 0);
}

} // namespace
