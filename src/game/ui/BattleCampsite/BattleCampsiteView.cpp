#include "game/ui/BattleCampsite/BattleCampsiteView.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/ui/BattleCampsite/BattleCaSkillsInfo.h"
#include "game/ui/BattleCampsite/BattleCampsiteTable.h"
#include "game/ui/BattleCampsite/GoodsDisplayNode.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/load/task/LoadTextureTask.h"
#include "game/utility/Requests.h"
#include "varogame/MVC.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr std::string_view Sheets[] = {"battleCaPlayer", "ui_BattleCampsite"};
// The size of the two boards with their ribbons, which shrink together on a narrow screen.
constexpr Size Whole{1300, 712};
constexpr Vec2 Board{334, -8};
constexpr Vec2 ShowcasePlace{-350, -105};
// Only heroes have a panel below them.
constexpr Vec2 GoodsPlace{-350, -190};

// Some heroes need more room on one side.
struct ShowcaseSpot {
    int heroId;
    Vec2 at;
    float scale;
};
constexpr ShowcaseSpot ShowcaseSpots[] = {
    {2, {-390, -105}, 0.9f}, {5, {-355, -105}, 0.9f}, {7, {-365, -105}, 0.9f}, {10, {-350, -25}, 0.8f}};

ShowcaseSpot placeOf(int heroId) {
    for (const ShowcaseSpot& place : ShowcaseSpots) {
        if (place.heroId == heroId) return place;
    }
    return {heroId, ShowcasePlace, 0.9f};
}
} // namespace

BattleCampsiteView::BattleCampsiteView() : PageView("BattleCampsiteView", "battlecamp") {}

void BattleCampsiteView::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Frame().setBackdrop("bg/battleCa_bg4.png");
    Listen<GC_GET_USER_PACKAGE>([this] {
        if (_table) _table->Renew();
    });
    Listen<GC_WEAR_NEW_EQUIPMENTS>(&BattleCampsiteView::OnWorn);
    Keep(MVC::receive<LoadTextureTask::Complete>(LoadTextureTask::Queue,
                                                 [this](const auto&) { OnFMessage_Complete(); }));
    _task = LoadTextureTask::Create({std::begin(Sheets), std::end(Sheets)});
    _task->Start();
    askServer<GC_GET_USER_PACKAGE>(CG_GET_USER_PACKAGE{}, [] {}, {.isQuiet = true, .isRepeatable = true});
}

void BattleCampsiteView::OnFMessage_Complete() {
    _task = nullptr;
    AddBoards();
    _showcase = _content->addChild(GoodsDisplayNode::Create());
    _skills = _content->addChild(BattleCaSkillsInfo::Create(), Vec2{-Board.x, -252});
    _table = _content->addChild(BattleCampsiteTable::Create([] { ViewRoute::current().GoTo("LuckyTurntableView"); }),
                                Vec2{300, -5});
    AddTabs();
    Keep(BattleCaDataManager::getInstance().getSelectItemData().bind([this](const auto&) { updateUIByData(); }));
    _OnClickChange(1);
    updateUIByData();
}

void BattleCampsiteView::AddBoards() {
    const Rect body = PageFrame::body();
    for (const bool isRight : {false, true}) {
        const auto curtain =
            Add(Sprite::create("#battleCa_bg6.png"), {.at = Vec2{isRight ? Director::size().width : 0, body.top()},
                                                      .anchor = isRight ? Anchor::TopRight : Anchor::TopLeft});
        curtain->setFlippedX(isRight);
    }
    const float scale = std::min(body.width / Whole.width, body.height / Whole.height);
    _content = Add(Node::create(), {.at = body.center(), .scale = scale});
    for (const float side : {-1.f, 1.f}) {
        const Vec2 centre{side * Board.x, Board.y};
        _content->addChild(Sprite::create("#battleCa_bg2.png"), centre)->setRotation(2 * side);
        _content->addChild(Sprite::create("#battleCa_bg3.png"), centre);
    }
    _content->addChild(Sprite::create("#battleCa_bg7.png"), Vec2{0, 300});
    _content->addChild(Sprite::create("#battleCa_bg8.png"), Vec2{-Board.x, 324});
    _content->addChild(Sprite::create(i18n::getSpriteName("#battleCa_bg1.png")), Vec2{-Board.x, 329});
    _stage = _content->addChild(Sprite::create("#battleCa_bg5.png"), {.anchor = Vec2{0.5f, 0.19f}});
}

void BattleCampsiteView::AddTabs() {
    std::vector<RadioTab> tabs{{"hero_v"}};
    if (G_ClientConfig::IsCanPay()) tabs.insert(tabs.end(), {{"equip_v"}, {"item_v"}});
    const auto onChosen = [this](int index) { _OnClickChange(index); };
    _tabs = _content->addChild(RadioGroupFactory::createBattleGoodsGroup(std::move(tabs), onChosen),
                               {.at = Vec2{572, 280}, .anchor = Anchor::Top});
}

void BattleCampsiteView::ShowTab(int index) {
    if (!_tabs) return;
    _tabs->setHighlightedByIndex(index);
    _OnClickChange(index);
}

void BattleCampsiteView::_OnClickChange(int index) {
    _table->SetMode(static_cast<BattleCampsiteTable::ViewMode>(index));
}

void BattleCampsiteView::updateUIByData() {
    const BattleCaItem item = BattleCaDataManager::getInstance().getSelectItemData().get();
    const bool isHero = item && item->goodsType == ItemType::HERO;
    const ShowcaseSpot place = isHero ? placeOf(item->goodsId) : ShowcaseSpot{0, GoodsPlace, 0.9f};
    _stage->setPosition(Vec2{-Board.x - 6, isHero ? ShowcasePlace.y : GoodsPlace.y});
    _showcase->UpdateSping(item.get());
    _showcase->setPosition(place.at);
    _showcase->setScale(place.scale);
    _skills->setVisible(isHero);
    if (isHero) _skills->setData(item->goodsId);
}

void BattleCampsiteView::OnWorn(const GC_WEAR_NEW_EQUIPMENTS& reply) {
    if (!BattleCaDataManager::getInstance().OnWorn(reply)) Toast::show("NotOwned");
}

// Called however the player leaves the camp, even into a match.
void BattleCampsiteView::SendHero() {
    const BattleCaItem hero = BattleCaDataManager::getInstance().getUsingHeroSkin();
    if (!hero || !hero->isOwn.get() || hero->goodsId == UserInfo::getHeroId()) return;
    // A hero chosen on another visit, before this reply, is told after it.
    const auto onReply = [sent = hero->goodsId] {
        if (BattleCaDataManager::getInstance().getUsingHeroId() != sent) SendHero();
    };
    const AskOptions options{.isQuiet = true, .isRepeatable = true};
    if (!askServer<GC_SET_USER_HERO>(CG_SET_USER_HERO{.heroId = hero->goodsId}, onReply, options)) return;
    G_Utility::SendStatisticsEvent("PVP_appearance_use", Json::object({{"skin_id", hero->name}}));
}

void BattleCampsiteView::OnExitContext() {
    SendHero();
    _task = nullptr;
    PageView::OnExitContext();
    for (const std::string_view sheet : Sheets) Pictures::removeSheet(fmt::format("plist/{}", sheet));
    PropsIconCache::CleanUnusedTextures();
}
