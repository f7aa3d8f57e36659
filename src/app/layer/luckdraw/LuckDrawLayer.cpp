#include "app/layer/luckdraw/LuckDrawLayer.h"

#include "app/layer/luckdraw/components/LuckDrawButtonLayer.h"
#include "app/layer/luckdraw/components/LuckDrawCenter.h"
#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/layer/luckdraw/components/LuckDrawTotalBoxLayer.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/HelpDialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size PanelSize{476, 300};
constexpr Vec2 PanelPlace{0, 98};
constexpr float NoteY = 206;
constexpr Vec2 BoxesPlace{0, 36};
} // namespace

LuckDrawLayer::LuckDrawLayer() {
    addChild(std::make_shared<LuckDrawCenter>(),
             {.at = LuckDrawLook::wheelPlace(), .scale = LuckDrawLook::wheelScale()});
    const auto column = addChild(Node::create(), LuckDrawLook::columnPlace());
    column->addChild(NineSlice::create("#luck_panel.png", PanelSize), PanelPlace);
    addNote(*column);
    column->addChild(std::make_shared<LuckDrawButtonLayer>());
    _boxes = column->addChild(std::make_shared<LuckDrawTotalBoxLayer>(), BoxesPlace);
    LuckDrawDataManager::getInstance().LoadDungeonTurntable();
}

void LuckDrawLayer::addNote(Node& column) {
    const auto plate = column.addChild(Sprite::create("#luck_bg1.png"), Vec2{-30, NoteY});
    plate->addChild(Sprite::create("#luck_revive.png"), Vec2{34, plate->height() / 2 + 2});
    plate->addChild(label("抽奖必得组队复活药水", {20}, plate->width() - 84),
                    {.at = Vec2{66, plate->height() / 2}, .anchor = Anchor::Left});
    const auto help = column.addChild(
        ButtonFactory::pictureButton("#luck_help.png", [] { Popup::Enqueue(HelpDialog::Create()); }), Vec2{204, NoteY});
    help->setName("help");
}
