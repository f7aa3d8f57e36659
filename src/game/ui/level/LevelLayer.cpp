#include "game/ui/level/LevelLayer.h"

#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/tables/GameData.h"
#include "game/ui/ItemTile.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/level/LevelCard.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/LobbySlots.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
namespace GameTypes = G_GameDefined::GameTypes;

constexpr Size DetailsSize{940, 260};
constexpr Size StartButton{250, 84};

const MainTeammate* partner() { return MainViewModule::get().Team().GetTeammate(); }

std::shared_ptr<Node> startNote(const LocalText& text) {
    return paragraph(text, Style::Note, {StartButton.width, 56}, Align::Center);
}

std::shared_ptr<Node> rewardTiles(int raidsId) {
    Nodes tiles;
    for (const RaidsAward& award : G_Utility::GetRaidsAwardList(raidsId))
        tiles.push_back(createItemTile(ItemType::EQUIP, award.id, 0, 76));
    const RaidsData* dungeon = findIn(G_Utility::MapRaidsData(), raidsId);
    if (dungeon && dungeon->gunChip) tiles.push_back(createItemTile(ItemType::WEAPONS_PIECE, dungeon->gunChip, 0, 76));
    return row(tiles, 10);
}
} // namespace

void LevelLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Pictures::loadSheet("plist/ui_level");
    if (LevelViewModule::get().Dungeons().empty()) {
        Add(label("empty", Style::Title), pinTo(PageFrame::body(), Anchor::Center));
        return;
    }
    const auto details = NineSlice::create("#main_panel.png", DetailsSize);
    _details = details;
    Add(column({_CreateList(), details}, 28), pinTo(PageFrame::body(), Anchor::Center));

    Listen<GC_YOU_ARE_MATCHING>([this] { _Close(); });
    Keep(MainViewModule::get().Team().OnChanged([this] { _ShowDetails(); }));
}

std::shared_ptr<Node> LevelLayer::_CreateList() {
    const int recommended = LevelViewModule::get().Recommended(!partner());
    Nodes cards;
    for (const DungeonProgress& dungeon : LevelViewModule::get().Dungeons()) {
        const bool first = dungeon.raidsId == recommended;
        const auto card = std::make_shared<LevelCard>(dungeon, first && recommended == LevelViewModule::Tutorial);
        card->registerControlEventHandler([this, card = card.get()] { _Choose(*card); });
        cards.push_back(card);
        if (first || !_chosen) _Choose(*card);
    }
    const auto list =
        ScrollView::create({Director::size().width, LevelCard::CardSize.height + 20}, Direction::Horizontal);
    list->setContent(row(cards, 16), 30 + Director::safeArea().x);
    list->reveal(*_chosen);
    return list;
}

void LevelLayer::_Choose(LevelCard& card) {
    if (_chosen) _chosen->SetChosen(false);
    _chosen = &card;
    card.SetChosen(true);
    _ShowDetails();
}

void LevelLayer::_ShowDetails() {
    const int raidsId = _chosen->Dungeon().raidsId;
    const ShortTextInfo texts = DungeonLook::dungeonTexts(raidsId);
    _details->removeAllChildren();
    _details->addChild(column({label(ReadyText(texts.name), Style::Title),
                               label(ReadyText(texts.desc), Style::Body.in(Palette::Silver), 590),
                               label("rewardsInfo", Style::Note.in(Palette::Gold)), rewardTiles(raidsId)},
                              12, Align::Left),
                       pinTo(*_details, Anchor::Left, {36, 0}));
    _details->addChild(_CreateStart(), pinTo(*_details, Anchor::Center, {310, 0}));
}

// A team goes in together, except into the tutorial, which is always played alone.
std::shared_ptr<Node> LevelLayer::_CreateStart() {
    using namespace ButtonFactory;
    const auto solo = [this] { _Start(GameTypes::S_Dungeon); };
    const auto duo = [this] { _Start(GameTypes::M_Dungeon); };
    const DungeonProgress& dungeon = _chosen->Dungeon();
    if (dungeon.locked) {
        const std::string before = DungeonLook::dungeonTexts(dungeon.raidsId - 1).name;
        return column({Sprite::create("#level_lock.png"), startNote({"DungeonOpensAfter", {before}})}, 12);
    }
    if (dungeon.raidsId == LevelViewModule::Tutorial)
        return createNormalYellowLabelButton(StartButton, "DungeonStart", solo);
    if (partner())
        return column(
            {createNormalYellowLabelButton(StartButton, "duo", duo), startNote({"DuoWith", {partner()->Name()}})}, 8);
    return column({createNormalYellowLabelButton(StartButton, "solo", solo),
                   createNormalBlueLabelButton(StartButton, "duo", duo), startNote("DuoFindsPartner")},
                  8);
}

void LevelLayer::_Start(int gameType) const {
    const bool duo = gameType == GameTypes::M_Dungeon;
    if (duo && partner() && partner()->Where() != MainTeammate::Presence::Free) return Toast::show("PartnerNotReady");
    const int raidsId = _chosen->Dungeon().raidsId;
    G_Utility::SetGameType(gameType);
    G_Utility::SetMatchRaidsId(raidsId);
    NetworkManager::sendAsyncMessage(
        CG_MATCH_MAKING{.matchMode = gameType, .aiMode = 0, .matchPartner = duo && !partner(), .raidsId = raidsId});
}
