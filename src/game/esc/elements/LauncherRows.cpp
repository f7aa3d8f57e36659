// The classes of what fires: guns, monster abilities and the prop thrower.
#include "game/esc/ElementFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/launcher/AbilityPrefab.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/prefab/launcher/BattlePropsThrow.h"
#include "game/prefab/launcher/GunPrefab.h"
#include "game/prefab/launcher/MainGunPrefab.h"
#include "game/prefab/launcher/ThrownLauncherPrefab.h"
#include "game/prefab/launcher/WitchGun.h"

namespace {

using element::Gun;

// Both return null if the catalog lacks the record's launcher.
template <class T>
std::shared_ptr<BaseElement> MakeGun(const ElementData& data) {
    return G_LauncherModule::Get(data.As<Gun>()->launcherId) ? MakeElement<T, Gun>(data) : nullptr;
}

std::shared_ptr<BaseElement> MakeAbility(const ElementData& data) {
    return G_LauncherModule::Get(data.As<element::Abilities>()->launcherId) ? MakeElement<AbilityPrefab>(data)
                                                                            : nullptr;
}

} // namespace

std::vector<ElementRow> ElementFactory::LauncherRows() {
    using Type = G_ELEMENT_TYPES;
    return {
        {Type::Gun, Gun::Ordinary, 2, MakeGun<GunPrefab>},
        {Type::Gun, Gun::Thrown, 2, MakeGun<ThrownLauncherPrefab>},
        {Type::Gun, Gun::Witch, 2, MakeGun<WitchGun>},
        {Type::Gun, Gun::Battle, 2, MakeGun<BattleGunPrefab>},
        {Type::MainGun, ElementRow::AnyKind, 2, MakeElement<MainGunPrefab, element::MainGun>},
        {Type::Abilities, ElementRow::AnyKind, 0, MakeAbility},
        {Type::PropsThrow, ElementRow::AnyKind, 3, MakeElement<BattlePropsThrow>},
    };
}
