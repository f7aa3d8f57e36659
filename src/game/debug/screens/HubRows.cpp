// The players who stand on the hub, beside the player's hero.
#include "game/debug/screens/Rows.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/MainBrawlerModel.h"
#include "game/ui/Popup.h"
#include "game/ui/main/TouchBrawlerMenu.h"
#include "game/utility/SceneRoots.h"

namespace DebugScreens {

namespace {

std::shared_ptr<BrawlerPrefab> createPlayer(int heroId, Vec2 at = {}) {
    BrawlerSource source;
    source.userId = Largest;
    source.nickname = LongName;
    source.heroId = heroId;
    source.force = Largest;
    source.x = at.x;
    source.y = at.y;
    auto player = BrawlerPrefab::Create();
    player->InitData(source);
    return player;
}

} // namespace

// In the light skin, which the hub's own players don't wear.
void showLightSkin() {
    constexpr int HeroModel = 100001, Dance = 9002;
    const Entity* self = EntityManager::GetBrawlerEntity();
    if (!self) return;
    const Vec2 at = self->Get<component::Point>()->Get() + Vec2{150, 0};
    const auto dancer = createPlayer(1, at);
    G_SlotUtility::AddElement(MainBrawlerModel::RecordOf(HeroModel), dancer->Slot());
    G_Utility::AddPrefabToRoot(dancer, G_Utility::GetZorder(at.y));
    dancer->Dance(Dance);
}

void openPlayerMenu() {
    const auto player = createPlayer(2);
    const auto menu = TouchBrawlerMenu::Create(player->Data());
    menu->SetPoint(800, 500);
    Popup::Enqueue(menu);
    player->Destroy();
}

} // namespace DebugScreens
