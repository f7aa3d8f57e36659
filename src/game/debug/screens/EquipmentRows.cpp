#include "app/events/InventoryEvents.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentAllProps.h"
#include "game/ui/equipment/EquipmentDetailPopup.h"
#include "game/ui/equipment/EquipmentDetailView.h"
#include "game/ui/equipment/EquipmentMainView.h"
#include "game/ui/equipment/EquipmentResolveDialog.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {
constexpr int BagSize = 500;
constexpr int Places = 6;
constexpr int LongestSuit = 2;
constexpr int BestStage = 2;
constexpr const char* Page = "EquipmentMainView";

record::UserOwnEquip makePiece(int number, int place, int suit, int stage, int quality) {
    record::UserOwnEquip piece;
    piece.id = std::to_string(number);
    piece.equipId = 10000000 + place * 10000 + suit * 1000 + stage * 10 + quality;
    piece.baseAtt = place * 100 + stage * 10 + quality;
    piece.level = 3 * (quality - 1);
    for (int i = 0; i < quality - 1; ++i) piece.levelAtt.push_back(3 * (i + 1));
    if (quality > 1) piece.addAtt = {101, 109, 110};
    return piece;
}

void takeStock(const std::vector<record::UserOwnEquip>& pieces) {
    Globe::set(EquipModule::Create());
    EventManager::dispatchEvent(GC_GET_USER_EQUIP_LIST{
        .gridMax = BagSize, .gridNum = BagSize, .soul = Largest, .totlePage = 1, .userEquip = pieces});
    UserInfo::SetForce(Largest);
    UserInfo::setmatchTimes(Largest);
}

const EquipModule::Equip& pieceAt(int index) { return Globe::get<EquipModule>()->All().at(index); }

// Runs `then` once the page's pictures are there.
void openPage(std::function<void()> then) {
    constexpr float Loading = 0.7f;
    fillForge();
    ViewRoute::current().GoTo(Page);
    Director::runningScene()->after(Loading, std::move(then));
}

void openDetails(int piece, bool isCompare) {
    openPage([piece, isCompare] {
        ViewRoute::current().GoTo("EquipmentDetailView",
                                  EquipmentDetailArgs{.data = pieceAt(piece), .isCompare = isCompare});
    });
}

void openMill() {
    openPage([] {
        EventManager::dispatchEvent(EquipmentChangeView{EquipmentMainView::SalvageTab, nullptr});
        Globe::get<EquipModule>()->ResolveSelectGroup(EquipDefined::QualityTypes::Orange,
                                                      EquipDefined::SelectState::Select);
    });
}

Node* findBelow(const Node& node, std::string_view name) {
    for (const auto& child : node.children()) {
        if (child->name() == name) return child.get();
        if (Node* found = findBelow(*child, name)) return found;
    }
    return nullptr;
}

// Every property at once.
void openTotals() {
    openPage([] {
        EquipDefined::PropertyList all;
        for (int type = 1; type <= 32; ++type)
            all.push_back({.type = type, .value = type % 2 ? 12345.6 : 0.1234, .valueType = 2 - type % 2});
        const Node* button = findBelow(*Director::runningScene(), "DetailedStats");
        if (!button) return; // the page has been left
        Node& panel = *button->parent();
        panel.addChild(EquipmentAllProps::Create({}, all), panel.size().center(), 10);
    });
}

void openEmptyPage() {
    takeStock({});
    ViewRoute::current().GoTo(Page);
}

constexpr Row EquipmentRows[] = {
    {"forge", [] { openPage([] {}); }},
    {"forge_empty", openEmptyPage},
    {"forge_enhance",
     [] { openPage([] {
              EventManager::dispatchEvent(EquipmentChangeView{EquipmentMainView::ForgeTab, nullptr});
          }); }},
    {"forge_salvage", openMill},
    {"forge_totals", openTotals},
    {"forge_compare", [] { openDetails(Places + 11, true); }},
    {"forge_worn", [] { openDetails(1, false); }},
    {"forge_salvage_one",
     [] {
         fillForge();
         Popup::Enqueue(EquipmentResolveDialog::Create(pieceAt(2)));
     }},
    {"forge_other",
     [] {
         fillForge();
         Popup::Enqueue(EquipmentDetailPopup::Create(pieceAt(2), 0));
     }},
};
} // namespace

std::vector<record::UserOwnEquip> bestOutfit() {
    std::vector<record::UserOwnEquip> pieces;
    for (int place = 1; place <= Places; ++place) {
        pieces.push_back(makePiece(place, place, LongestSuit, BestStage, EquipDefined::QualityTypes::Red));
        pieces.back().used = 1;
    }
    return pieces;
}

void fillForge() {
    std::vector<record::UserOwnEquip> pieces = bestOutfit();
    for (int i = 0; i < BagSize; ++i)
        pieces.push_back(makePiece(Places + 1 + i, i % 6 + 1, i % 3 + 1, i / 3 % 2 + 1, i % 5 + 1));
    for (size_t i = Places; i < pieces.size(); i += 7) pieces[i].lock = 1;
    takeStock(pieces);
    for (int i = Places + 1; i <= BagSize; i += 5) pieceAt(i)->isNew.set(true);
}

std::span<const Row> equipmentRows() { return EquipmentRows; }

} // namespace DebugScreens
