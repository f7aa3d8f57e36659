#include "game/ui/level/LevelCard.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
struct ProgressLine {
    LocalText text;
    Color color;
};

ProgressLine progressLine(const DungeonProgress& dungeon) {
    if (dungeon.locked) return {"DungeonLocked", Palette::Steel};
    if (dungeon.best > dungeon.levels) return {{"DungeonBestFloor", {dungeon.best}}, Palette::Lime};
    if (dungeon.IsCleared()) return {"DungeonBeaten", Palette::Lime};
    return {{"DungeonFloors", {dungeon.best, dungeon.levels}}, Palette::Gold};
}
} // namespace

LevelCard::LevelCard(const DungeonProgress& dungeon, bool suggested)
    : _dungeon(dungeon), _face(NineSlice::create("#main_panel.png", CardSize)) {
    const int number = dungeon.raidsId - LevelViewModule::Tutorial;
    setName("dungeon" + std::to_string(number));

    const auto picture = Sprite::create(fmt::format("#level_picture_{}.png", number));
    if (dungeon.locked) {
        picture->setColor(Palette::Slate);
        picture->addChild(Sprite::create("#level_lock.png"), pinTo(*picture, Anchor::Center));
    }
    if (suggested) {
        const auto tag = picture->addChild(Sprite::create("#level_tag.png"), pinTo(*picture, Anchor::Bottom));
        tag->addChild(label("StartHere", Style::Note.in(Colors::White)), pinTo(*tag, Anchor::Center, {0, 4}));
    }
    const float width = CardSize.width - 30;
    const auto [progress, color] = progressLine(dungeon);
    const TextStyle name = Style::Body.in(dungeon.locked ? Palette::Steel : Colors::White);
    _face->addChild(column({picture, label(ReadyText(i18n::getLevelInfo(number).name), name, width),
                            label(progress, Style::Note.in(color), width)},
                           8),
                    pinTo(*_face, Anchor::Center));
    if (dungeon.IsCleared())
        _face->addChild(Sprite::create("#level_cleared.png"), pinTo(*_face, Anchor::TopRight, {12, 12}));
    initNode(_face);
}

void LevelCard::SetChosen(bool chosen) { _face->changePicture(chosen ? "#level_card_chosen.png" : "#main_panel.png"); }
