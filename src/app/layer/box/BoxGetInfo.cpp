#include "app/layer/box/BoxGetInfo.h"

#include "engine/NineSlice.h"
#include "game/Enums.h"
#include "game/ui/main/module/MMainFragmentBox.h"
#include "varogame/Look.h"

BoxGetInfo::BoxGetInfo(MMainFragmentBox& box) {
    keep(box.updateGetInfo.connect([this, &box] { _Update(box); }));
    _Update(box);
}

void BoxGetInfo::_Update(const MMainFragmentBox& box) {
    const auto [openings, itemType] = box.Info();
    removeAllChildren();
    setVisible(itemType != 0 && openings > 0);
    const char* key = itemType == ItemType::WEAPON ? "BoxPromiseGun"
                      : itemType == ItemType::SKIN ? "BoxPromiseHero"
                                                   : "BoxPromiseRare";
    const auto text = label({key, {openings}}, Style::Note.in(Palette::Cream), 140);
    const auto ground = addChild(NineSlice::create("#box_info_bg.png", {text->boundingBox().size().width + 24, 34}));
    ground->addChild(text, ground->size().center());
}
