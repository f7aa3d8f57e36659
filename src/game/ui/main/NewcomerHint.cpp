#include "game/ui/main/NewcomerHint.h"

#include <optional>

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/NineSlice.h"
#include "engine/Platform.h"
#include "engine/ui/Arrange.h"
#include "game/GameDefined.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
namespace TriggerTypes = G_GameDefined::TriggerTypes;

constexpr Size HintSize{330, 78};
constexpr Vec2 HintCorner{12, 10};
constexpr int OverTheMap = 1000;

struct NewcomerStep {
    const char* text;
    int place;
};

std::optional<NewcomerStep> newcomerStep() {
    const LevelViewModule& dungeons = LevelViewModule::get();
    if (dungeons.IsNewcomer())
        return NewcomerStep{Platform::isDesktop() ? "HubFirstKeys" : "HubFirstTouch", TriggerTypes::Dungeon};
    const std::vector<DungeonProgress> all = dungeons.Dungeons();
    const DungeonProgress* first = findIn(all, LevelViewModule::Tutorial + 1, &DungeonProgress::raidsId);
    if (!first || first->IsCleared()) return std::nullopt;
    const auto* equipment = Globe::get<EquipModule>();
    if (equipment && equipment->CanFillPlace()) return NewcomerStep{"HubNextForge", TriggerTypes::Equip};
    return NewcomerStep{"HubNextDungeon", TriggerTypes::Dungeon};
}

} // namespace

bool NewcomerHint::IsNeeded() { return newcomerStep().has_value(); }

NewcomerHint::NewcomerHint() {
    setName("newcomerHint");
    _Update();
    every(0.5f, [this] { _Update(); });
}

void NewcomerHint::onRemoved() {
    if (_arrow) _arrow->removeFromParent();
}

void NewcomerHint::_Update() {
    const std::optional<NewcomerStep> step = newcomerStep();
    if (!step) return removeFromParent();
    if (step->text == _text) return;
    _text = step->text;
    if (_plate) _plate->removeFromParent();
    const auto plate = NineSlice::create("#main_panel.png", HintSize);
    plate->addChild(paragraph({step->text, DesktopKeys::Letters()}, Style::Note.in(Colors::White),
                              {HintSize.width - 36, HintSize.height - 18}, Align::Center),
                    HintSize.center());
    addChild(plate, pinTo(Director::safeArea(), Anchor::BottomLeft, HintCorner));
    _plate = plate;
    _PointAt(step->place);
}

void NewcomerHint::_PointAt(int triggerType) {
    using namespace Actions;
    if (_arrow) _arrow->removeFromParent();
    const MapTrigger* place = findIn(MapTables::map_main().triggerAnimLayer, triggerType, &MapTrigger::type);
    if (!place) return;
    const bool isSign = triggerType < TriggerTypes::Sports;
    const auto arrow = Sprite::create("#main_portal_arrow.png");
    arrow->setPosition(isSign ? Vec2{place->rect.center().x, place->rect.top() + 45}
                              : place->rect.center() + Vec2{0, 20});
    arrow->runAction(forever(sequence({moveBy(0.35f, {0, 16}), moveBy(0.35f, {0, -16})})));
    G_Utility::AddPrefabToRoot(arrow, OverTheMap);
    _arrow = arrow;
}
