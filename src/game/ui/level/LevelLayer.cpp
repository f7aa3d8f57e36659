#include "game/ui/level/LevelLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/GameData.h"
#include "game/GameDefined.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipSource.h"
#include "game/ui/level/LevelCard.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/LobbySlots.h"
#include "varogame/BackView.h"
#include "varogame/ButtonFactory.h"

namespace {

namespace GameTypes = G_GameDefined::GameTypes;

constexpr Size DetailsSize{940, 260};
constexpr float CardPitch = 246;
constexpr float ListMargin = 30;
constexpr float TextX = 36;
constexpr float ButtonX = 780;
constexpr Size StartButtonSize{250, 84};
constexpr Size NoteSize{270, 56};
constexpr float RewardSide = 76;
constexpr Color Dim{185, 195, 225};

const MainTeammate* partner() { return MainViewModule::get().Team().GetTeammate(); }

ShortTextInfo textsOf(int raidsId) { return i18n::getLevelInfo(raidsId - LevelViewModule::Tutorial); }

void addFitted(Node& parent, const std::shared_ptr<Sprite>& picture, Vec2 at, float side) {
    parent.addChild(picture, {.at = at, .scale = side / std::max(picture->width(), picture->height())});
}

void addNote(Node& panel, const LocalText& text, float top) {
    panel.addChild(
        UILanguageLabel::create({.text = text, .size = 20, .color = Dim, .align = Align::Center, .maxSize = NoteSize}),
        {.at = Vec2{ButtonX, top}, .anchor = Anchor::Top});
}

} // namespace

void LevelLayer::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    Pictures::loadSheet("plist/ui_level");
    G_ViewManager::EnableController(false);

    Add(ButtonFactory::touchFullScreenButton());
    Add(ColorRect::create(Color{14, 18, 44, 242}));
    Add(BackView::create("Adventure", [this] { _Close(); }));
    _details = Add(NineSlice::create("#main_panel.png", DetailsSize), {.at = Vec2{Director::center().x, 170}});
    _AddCards();
    Root()->setKeyHandler([this](const KeyEvent& event) {
        if (event.key == ::Key::Back && !event.pressed) _Close();
        return event.key == ::Key::Back;
    });
    Root()->cascadeOpacityThroughout();
    Root()->setOpacity(0);
    RunAction(Actions::fadeIn(0.15f));

    Listen<GC_YOU_ARE_MATCHING>([this] { _Close(); });
    Keep(MainViewModule::get().Team().OnChanged([this] { _ShowDetails(); }));
}

void LevelLayer::OnExitContext() {
    ViewContext::OnExitContext();
    G_ViewManager::EnableController(true);
}

void LevelLayer::_AddCards() {
    const Size view{Director::size().width, LevelCard::CardSize.height + 20};
    const auto list = Add(ScrollView::create(view, Direction::Horizontal), {.at = Vec2{0, 328}});
    const std::vector<DungeonProgress> dungeons = LevelViewModule::get().Dungeons();
    const float margin = ListMargin + Director::safeArea().x;
    list->setContainerSize({CardPitch * static_cast<float>(dungeons.size()) + 2 * margin, view.height});

    const int recommended = LevelViewModule::get().Recommended(!partner());
    float x = margin + CardPitch / 2;
    for (const DungeonProgress& dungeon : dungeons) {
        const bool first = dungeon.raidsId == recommended;
        const auto card = list->container().addChild(
            std::make_shared<LevelCard>(dungeon, first && recommended == LevelViewModule::Tutorial),
            Vec2{x, view.height / 2});
        card->registerControlEventHandler([this, dungeon] { _Choose(dungeon); });
        _cards[dungeon.raidsId] = card;
        if (first) {
            _Choose(dungeon);
            list->scrollTo(x - view.width / 2);
        }
        x += CardPitch;
    }
}

void LevelLayer::_Choose(const DungeonProgress& dungeon) {
    _chosen = dungeon;
    for (const auto& [raidsId, card] : _cards) {
        if (card) card->SetChosen(raidsId == dungeon.raidsId);
    }
    _ShowDetails();
}

void LevelLayer::_ShowDetails() {
    Node& panel = *_details;
    panel.removeAllChildren();
    const ShortTextInfo texts = textsOf(_chosen.raidsId);
    panel.addChild(Label::create({.text = texts.name, .size = 36, .outline = {Colors::Black, 2}}),
                   {.at = Vec2{TextX, 214}, .anchor = Anchor::Left});
    panel
        .addChild(Label::create({.text = texts.desc, .size = 23, .color = Dim}),
                  {.at = Vec2{TextX, 172}, .anchor = Anchor::Left})
        ->shrinkToWidth(590);
    _AddRewards(panel);

    if (!_chosen.locked) return _AddStartButtons(panel);
    panel.addChild(Sprite::create("#level_lock.png"), Vec2{ButtonX, 165});
    addNote(panel, {"DungeonOpensAfter", {textsOf(_chosen.raidsId - 1).name}}, 116);
}

void LevelLayer::_AddRewards(Node& panel) const {
    panel.addChild(UILanguageLabel::create({.text = "rewardsInfo", .size = 20, .color = {255, 214, 74}}),
                   {.at = Vec2{TextX, 126}, .anchor = Anchor::Left});
    Vec2 at{TextX + RewardSide / 2, 68};
    for (const RaidsAward& award : G_Utility::GetRaidsAwardList(_chosen.raidsId)) {
        const EquipDefinition* equip = EquipSource::getInstance().GetEquip(award.id);
        if (!equip) continue;
        addFitted(panel, PropsIconCache::GetEquipQuality(equip->quality), at, RewardSide);
        addFitted(panel, PropsIconCache::GetEquip(equip->modelId), at, RewardSide - 14);
        at.x += RewardSide + 10;
    }
    const auto dungeon = G_Utility::MapRaidsData().find(_chosen.raidsId);
    if (dungeon != G_Utility::MapRaidsData().end() && dungeon->second.gunChip != 0)
        addFitted(panel, PropsIconCache::GetGunChip(dungeon->second.gunChip), at, RewardSide);
}

// A team goes in together, but for the tutorial, which is always played alone.
void LevelLayer::_AddStartButtons(Node& panel) {
    const bool offersDuo = _chosen.raidsId != LevelViewModule::Tutorial;
    const bool offersSolo = !offersDuo || !partner();
    if (offersSolo) {
        panel.addChild(
            ButtonFactory::createNormalYellowLabelButton(StartButtonSize, offersDuo ? "solo" : "DungeonStart",
                                                         [this] { _Start(GameTypes::S_Dungeon); }),
            {.at = Vec2{ButtonX, offersDuo ? 192 : 130}, .name = "solo"});
    }
    if (!offersDuo) return;
    const auto create =
        offersSolo ? ButtonFactory::createNormalBlueLabelButton : ButtonFactory::createNormalYellowLabelButton;
    const float y = offersSolo ? 98 : 146;
    panel.addChild(create(
                       StartButtonSize, "duo", [this] { _Start(GameTypes::M_Dungeon); }, ButtonFactory::FontSize),
                   {.at = Vec2{ButtonX, y}, .name = "duo"});
    addNote(panel, partner() ? LocalText{"DuoWith", {partner()->Name()}} : "DuoFindsPartner", y - 49);
}

void LevelLayer::_Start(int gameType) const {
    const bool duo = gameType == GameTypes::M_Dungeon;
    if (duo && partner() && partner()->Where() != MainTeammate::Presence::Free) return Toast::show("PartnerNotReady");
    G_Utility::SetGameType(gameType);
    G_Utility::SetMatchRaidsId(_chosen.raidsId);
    SendCG_MATCH_MAKING(
        {.matchMode = gameType, .aiMode = 0, .matchPartner = duo && !partner(), .raidsId = _chosen.raidsId});
}

void LevelLayer::_Close() { ViewRoute::current().Cancel(Key()); }
