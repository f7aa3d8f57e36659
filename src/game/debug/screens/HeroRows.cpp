#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/skin/SkinSkillsBar.h"
#include "app/layer/skin/SkinTypeGroup.h"
#include "app/layer/skin/attribute/SkinAttributeDialog.h"
#include "app/layer/skin/chip/SkinChipAcquire.h"
#include "app/layer/skin/data/SkinSkillsManage.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/reward/NewGuns.h"

namespace DebugScreens {

namespace {
constexpr int WaterGun = 10024;
constexpr int HairDryer = 10021;
constexpr int Grenade = 10023;

// One hero in each state: ready for a level, short of fragments, at the top, and not owned yet.
const SkinItemData& selectHero(int id) {
    UserInfo::setUserGold(Largest);
    SkinDataManager& roster = SkinDataManager::getInstance();
    roster.initData({{.weaponId = WaterGun, .isOwn = 1, .level = 9, .pieceNum = 9999, .state = 1},
                     {.weaponId = HairDryer, .isOwn = 1, .level = 1, .pieceNum = 3},
                     {.weaponId = 10017, .isOwn = 1, .level = 10, .pieceNum = 9999},
                     {.weaponId = Grenade, .level = 1, .pieceNum = 7}});
    roster.setSelectItemData(id);
    return *roster.selectItemData.selectData.get();
}

template <int id>
void openRoster() {
    selectHero(id);
    ViewRoute::current().GoTo("SkinLayer");
}

void openRosterOfFile() {
    const auto file = Fixtures::read("weapon/skin.json");
    if (!file) return;
    std::vector<record::UserOwnWeapon> heroes;
    for (const Json& hero : (*file)["heroes"].items())
        heroes.push_back(MessageJson::fromJson<record::UserOwnWeapon>(hero));
    SkinDataManager::getInstance().initData(heroes);
    SkinDataManager::getInstance().setSelectItemData((*file)["roleId"].asInt());
    ViewRoute::current().GoTo("SkinLayer");
}

void showSkills() {
    Node& stage = plainStage();
    const Vec2 centre = Director::center();
    stage.addChild(std::make_shared<SkinSkillsBar>(), centre + Vec2{0, 240})
        ->setData(SkinSkillsList({.itemId = 1, .skills = "1001,1002,1003"}));
    stage.addChild(std::make_shared<SkinTypeGroup>(), centre + Vec2{0, 310});
}

constexpr Row HeroRowTable[] = {
    {"heroes", openRosterOfFile},
    {"heroes_short", openRoster<HairDryer>},
    {"heroes_top", openRoster<10017>},
    {"heroes_locked", openRoster<Grenade>},
    {"hero_stats", [] { Popup::Enqueue(SkinAttributeDialog::Create(selectHero(WaterGun))); }},
    {"hero_level_up", [] { Popup::Enqueue(SkinAttributeDialog::Create(selectHero(WaterGun), true)); }},
    {"hero_sources", [] { Popup::Enqueue(SkinChipAcquire::Create(SkinChipAcquire::Kind::Gold)); }},
    {"hero_new", [] { Popup::Enqueue(NewGuns::Create(HairDryer)); }},
    {"hero_skills", showSkills, Developers},
};
} // namespace

std::span<const Row> heroRows() { return HeroRowTable; }

} // namespace DebugScreens
