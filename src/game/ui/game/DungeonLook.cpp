#include "game/ui/game/DungeonLook.h"

#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/tables/GameData.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace DungeonLook {
using namespace Actions;

std::shared_ptr<Sprite> rays(Color color) {
    auto beams = Sprite::create("#game_rays.png");
    beams->setColor(color);
    beams->setOpacity(color.a);
    beams->runAction(forever(rotateBy(1, 10)));
    return beams;
}

std::shared_ptr<Sprite> ribbon(std::string_view kind, const LocalText& title) {
    auto banner = Sprite::create(fmt::format("#game_ribbon_{}.png", kind));
    banner->addChild(label(title, Style::Banner, 320), pinTo(*banner, Anchor::Center, {0, 12}));
    return banner;
}

std::shared_ptr<Node> openSheet(Node& root) {
    controller::post(controller::Enable{false});
    root.addChild(ButtonFactory::touchFullScreenButton());
    root.addChild(ColorRect::create(Palette::Midnight.withAlpha(0)))->runAction(fadeTo(0.25f, 200));
    return root.addChild(Node::create(), Director::center());
}

void popIn(Node& node, float wait) {
    const float scale = node.scale();
    node.setScale(0);
    node.runAction(sequence({delay(wait), ease(Ease::BackOut, scaleTo(0.3f, scale))}));
}

ShortTextInfo dungeonTexts(int raidsId) { return i18n::getLevelInfo(raidsId - GameGuideModule::GuideIndex); }

LocalText roomText(int raidsId, int level) {
    const int count = G_Utility::MapLevelsCount(raidsId);
    if (level > count) return {"DungeonEndlessRoom", {level}};
    return {"DungeonRoomOf", {level, count}};
}

LocalText clearedText(int raidsId, int rooms) {
    const int count = G_Utility::MapLevelsCount(raidsId);
    if (rooms > count) return {"DungeonRoomsCleared", {rooms}};
    return {"DungeonFloors", {rooms, count}};
}
} // namespace DungeonLook
