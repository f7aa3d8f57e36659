#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/PageFrame.h"
#include "game/ui/Popup.h"
#include "game/ui/equipment/EquipmentTable.h"
#include "game/ui/equipment/steel/EquipSteelView.h"
#include "game/ui/equipment/steel/EquipSteelWorkDialog.h"
#include "game/ui/equipment/strengthen/EquipQualitySuccess.h"
#include "game/ui/equipment/strengthen/EquipUpgradeQuality.h"
#include "game/ui/equipment/strengthen/EquipUpgradeView.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {
// The first piece in the bag that passes the test.
template <class Test>
EquipModule::Equip findPiece(Test isWanted) {
    fillForge();
    const auto& all = Globe::get<EquipModule>()->All().items();
    const auto found = std::find_if(all.begin(), all.end(), [&](const auto& piece) { return isWanted(*piece); });
    return found == all.end() ? nullptr : *found;
}

EquipModule::Equip pieceOf(int quality) {
    return findPiece([=](const EquipData& piece) { return piece.Quality() == quality && !piece.IsUsed(); });
}

void askForRise() {
    const auto piece = pieceOf(EquipDefined::QualityTypes::Orange);
    piece->level.set(piece->MaxLv());
    Popup::Enqueue(EquipUpgradeQuality::Create(piece, [] {}));
}

// The strip that the equipment page would show if it had a tab for it.
void openRefining() {
    constexpr float Gap = 20;
    const Size left = EquipUpgradeView::PanelSize;
    const Size right = EquipmentTable::PanelSize;
    fillForge();
    Globe::get<EquipModule>()->OpenSteelTips();
    const auto board = Node::create({left.width + Gap + right.width, left.height});
    const Vec2 table{board->width() - right.width / 2, board->height() / 2};
    board->addChild(NineSlice::create("#equip_bg3.png", right), table);
    const auto grid = board->addChild(EquipmentTable::Create(), table);
    grid->SetMode(EquipDefined::ViewMode::Steel);
    board->addChild(EquipSteelView::Create(), left.center(), 1);

    const auto page = std::make_shared<StackView>("equip");
    page->addChild(PageFrame::create("equipRefining", [] { G_ViewManager::Pop(); }));
    page->addChild(fit(board, PageFrame::body().grown(-16).size()), pinTo(PageFrame::body(), Anchor::Center));
    G_ViewManager::Push(page);
}

void offerRefined() {
    const auto piece = pieceOf(EquipDefined::QualityTypes::Purple);
    Popup::Enqueue(EquipSteelWorkDialog::Create(piece));
    EventManager::dispatchEvent(GC_ONEKEYCLEAREQUIP_INFO{
        .currgems = 999'999, .userEquip = {.id = piece->Uuid(), .addAtt_new = {"101:3", "109:2", "110:1", "107:2"}}});
}

constexpr Row SteelRows[] = {
    {"forge_rise", askForRise},
    {"forge_risen", [] { Popup::Enqueue(EquipQualitySuccess::Create(*pieceOf(EquipDefined::QualityTypes::Red))); }},
    {"forge_risen_plain",
     [] { Popup::Enqueue(EquipQualitySuccess::Create(*pieceOf(EquipDefined::QualityTypes::None))); }},
    {"forge_refine", openRefining, Developers},
    {"forge_refined", offerRefined, Developers},
};
} // namespace

std::span<const Row> steelRows() { return SteelRows; }

} // namespace DebugScreens
