#include "app/layer/skin/SkinLayer.h"

#include "app/events/InventoryEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/skin/SkinDescription.h"
#include "app/layer/skin/SkinTableViewBoard.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Director.h"
#include "game/ui/main/CCYBar.h"
#include "varogame/Plate.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr const char* BackdropSheet = "plist/ui_skins_bg";
constexpr float PowerHeight = 52;
constexpr int RevealOrder = 9;

SkinDataManager& roster() { return SkinDataManager::getInstance(); }
} // namespace

void SkinLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Keep(Pictures::loadSheetAsync(BackdropSheet, [this](bool) { _AddBackdrop(); }));
    _AddPower();
    const Rect area = PageFrame::body();
    const auto choose = [](const SkinItem::Hero& hero) { roster().setSelectItemData(hero->RoleId()); };
    Add(std::make_shared<SkinTableViewBoard>(roster().getSkinData(), choose), {.at = Vec2{area.x + 8, area.y + 40}});
    _AddDetails();
    Add(CCYBar::Create())->ShowType("skin");
    Listen<SHOW_NEW_BRAWLER>([this](const SHOW_NEW_BRAWLER& event) { showNewBrawler(event.heroId); });
    EventDataStatistics::event("clickSkin");
}

void SkinLayer::OnExitContext() {
    PageView::OnExitContext();
    Pictures::removeSheet(BackdropSheet);
}

void SkinLayer::_Close() {
    PageView::_Close();
    EventManager::dispatchEvent(REMOVE_GUIDE_LAYER{});
}

void SkinLayer::_AddBackdrop() {
    Node& ground = Frame().ground();
    const Size screen = Director::size();
    const float stageX = SkinDescription::stagePlace().x;
    Frame().setBackdrop("#skin_bg7.png");
    ground.addChild(Sprite::create("#skin_bg2.png"), {.at = Vec2{}, .anchor = Anchor::BottomLeft})
        ->setSize({screen.width, 190});
    ground.addChild(Sprite::create("#skin_bg5.png"), {.at = Vec2{0, screen.height - 40}, .anchor = Anchor::TopLeft})
        ->setSize({screen.width, 96});
    ground.addChild(Sprite::create("#skin_bg3.png"), SkinDescription::stagePlace());
    ground.addChild(Sprite::create(i18n::getSpriteName("#skin_bg6.png")), Vec2{stageX, screen.height - 126});
    ground.addChild(Sprite::create("#skin_bg4.png"), Vec2{stageX, screen.height - 190});
}

void SkinLayer::_AddPower() {
    const float x = SkinDescription::stagePlace().x;
    const auto board = Add(Sprite::create("#main_force_bg3.png"), {.at = Vec2{x, PowerHeight}});
    const float middle = board->height() / 2;
    board->addChild(Sprite::create(i18n::getSpriteName("#main_force_weapon.png")),
                    Vec2{board->width() * 0.27f, middle});
    _powerLabel = board
                      ->addChild(BitmapLabel::create({.font = "fonts/force_normal.fnt"}),
                                 {.at = Vec2{board->width() * 0.68f, middle}, .anchor = Anchor::Center})
                      .get();

    const auto added = Add(Node::create(), {.at = Vec2{x, PowerHeight + 56}, .name = "addedPower"});
    added->addChild(plate({150, 40}, Palette::shade()));
    _addedPower = added.get();
    _addedNumber = added
                       ->addChild(UINumbericalLabel::create({.font = "fonts/force_up.fnt", .format = "+%d"}),
                                  {.anchor = Anchor::Center, .scale = 0.7f})
                       .get();
}

// The buttons that stand beside the figure lie over the panel's own layer.
void SkinLayer::_AddDetails() {
    const auto menu = Add(Node::create(), 1);
    const auto description = std::make_shared<SkinDescription>(*menu);
    description->RegisterLevelCallFunc([this] { _OnShowLevelState(); });
    description->RegisterSelectCallFunc([this] { _OnSelectUpdate(); });
    Add(description);
    description->updateDataSource(roster().selectItemData.selectData.get());
}

void SkinLayer::_OnSelectUpdate() {
    _addedPower->setVisible(false);
    _addedNumber->setNumber(0, false);
    _powerLabel->setString(std::to_string(roster().GetSelectLevelPower()));
}

void SkinLayer::_OnShowLevelState() {
    _addedPower->setVisible(true);
    _addedNumber->setNumber(roster().GetSelectLevelPower(1) - roster().GetSelectLevelPower());
}

void SkinLayer::showNewBrawler(int heroId) {
    Add(GetNewBrawlers::Create(heroId), {.at = Director::center(), .z = RevealOrder});
}
