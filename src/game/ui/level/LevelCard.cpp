#include "game/ui/level/LevelCard.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"

namespace {

constexpr float MiddleX = LevelCard::CardSize.width / 2;
constexpr Vec2 PicturePlace{MiddleX, 193};

LocalText progressText(const DungeonProgress& dungeon) {
    if (dungeon.locked) return "DungeonLocked";
    if (dungeon.best > dungeon.levels) return {"DungeonBestFloor", {dungeon.best}};
    if (dungeon.IsCleared()) return "DungeonBeaten";
    return {"DungeonFloors", {dungeon.best, dungeon.levels}};
}

} // namespace

LevelCard::LevelCard(const DungeonProgress& dungeon, bool suggested)
    : _face(NineSlice::create("#main_panel.png", CardSize)) {
    const int number = dungeon.raidsId - LevelViewModule::Tutorial;
    setName("dungeon" + std::to_string(number));

    const auto picture =
        _face->addChild(Sprite::create("#level_picture_" + std::to_string(number) + ".png"), PicturePlace);
    if (dungeon.locked) {
        picture->setColor({70, 76, 110});
        _face->addChild(Sprite::create("#level_lock.png"), PicturePlace);
    }
    if (dungeon.IsCleared()) _face->addChild(Sprite::create("#level_cleared.png"), Vec2{192, 262});
    if (suggested) {
        _face->addChild(Sprite::create("#level_tag.png"), Vec2{MiddleX, 104});
        _face->addChild(UILanguageLabel::create({.text = "StartHere", .size = 19, .outline = {Colors::Black, 2}}),
                        Vec2{MiddleX, 108});
    }

    const Color dim{165, 175, 205};
    _face
        ->addChild(
            Label::create(
                {.text = i18n::getLevelInfo(number).name, .size = 24, .color = dungeon.locked ? dim : Colors::White}),
            Vec2{MiddleX, 66})
        ->shrinkToWidth(CardSize.width - 30);
    const Color progress = dungeon.locked ? dim : dungeon.IsCleared() ? Color{110, 235, 120} : Color{255, 214, 74};
    _face->addChild(UILanguageLabel::create({.text = progressText(dungeon), .size = 20, .color = progress}),
                    Vec2{MiddleX, 33});
    initNode(_face);
}

void LevelCard::SetChosen(bool chosen) { _face->changePicture(chosen ? "#level_card_chosen.png" : "#main_panel.png"); }
