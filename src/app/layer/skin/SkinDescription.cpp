#include "app/layer/skin/SkinDescription.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/skin/HeroShowcase.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/skin/SkinSkillDescribe.h"
#include "app/layer/skin/SkinTableViewBoard.h"
#include "app/layer/skin/attribute/SkinAttributeLayer.h"
#include "app/layer/skin/chip/SkinChip.h"
#include "app/layer/skin/chip/SkinChipAcquire.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/GeneralButton.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ClientConfig.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size PanelSize{366, 624};
constexpr float PanelBottom = 36;
constexpr float PanelCentre = 429; // right of the screen's center, where the screen is wide enough
constexpr Size ActionSize{253, 79};
constexpr float ActionHeight = 96;
constexpr float StageHeight = 178;
constexpr Size CaptionStrip{245, 40};
constexpr Color SectionGround = Color::hex(0x25335f);
constexpr Color CostMissing{235, 74, 74};

const SkinDescription::Hero& selectedHero() { return SkinDataManager::getInstance().selectItemData.selectData.get(); }

float panelCentre() {
    const float furthest = Director::safeArea().right() - PanelSize.width / 2 - 8;
    return std::min(Director::center().x + PanelCentre, furthest);
}

std::shared_ptr<Node> createSection(std::string_view title) {
    const auto bar = NineSlice::create("#public_white_fillet.png", {PanelSize.width - 36, 30});
    bar->setColor(SectionGround);
    bar->addChild(UIBMLabel::Create({.text = i18n::text(title), .font = "fonts/gun_skill_desc.fnt"}),
                  {.at = bar->size().center(), .scale = 0.56f});
    return bar;
}

std::shared_ptr<UIButton> createIconButton(std::string_view picture, const LocalText& caption,
                                           std::function<void()> onTap) {
    return ButtonFactory::faceButton(
        column({Sprite::create(picture), label(caption, Style::Note.in(Colors::White), 110)}, 2), std::move(onTap));
}

// A button that leads to the page where the player can get the hero, with the caption "Unlock" above it.
std::shared_ptr<IconButton> createUnlockButton(std::string icon, std::function<void()> onTap) {
    const auto button = std::make_shared<IconButton>(
        IconButton::Params{.face = "#pb_btn_03.png", .size = ActionSize, .icon = std::move(icon)});
    button->registerControlEventHandler(std::move(onTap));
    Node& face = *button->getNormalNode();
    const auto strip = face.addChild(NineSlice::create("#public_white_fillet.png", CaptionStrip),
                                     Vec2{ActionSize.width / 2, ActionSize.height + 24});
    strip->setColor(Colors::Black);
    strip->addChild(label("Unlock", Style::Body, CaptionStrip.width - 20), pinTo(*strip, Anchor::Center));
    return button;
}
} // namespace

Vec2 SkinDescription::stagePlace() {
    const float left = Director::safeArea().x + SkinTableViewBoard::ViewSize.width + 8;
    return {(left + panelCentre() - PanelSize.width / 2) / 2, StageHeight};
}

SkinDescription::SkinDescription(Node& menu) : _showcase(addChild(std::make_shared<HeroShowcase>(), stagePlace())) {
    addUseButtons(menu);
    addInfoLayer();
    addActionButtons();
    keep(SkinDataManager::getInstance().selectItemData.selectData.bind(
        [this](const Hero& hero) { updateDataSource(hero); }));
}

void SkinDescription::addUseButtons(Node& menu) {
    const Vec2 spot{panelCentre() - PanelSize.width / 2 - 64, StageHeight + 20};
    _usingButton = menu.addChild(createIconButton("#skin_using_icon.png", "using", [this] { useSelector(); }),
                                 {.at = spot, .name = "using"});
    _useButton = menu.addChild(createIconButton("#skin_use_icon.png", "use", [this] { useSelector(); }),
                               {.at = spot, .name = "use"});
}

void SkinDescription::addInfoLayer() {
    const auto panel = addChild(NineSlice::create("#main_panel.png", PanelSize),
                                Vec2{panelCentre(), PanelBottom + PanelSize.height / 2});
    const float middle = PanelSize.width / 2;
    constexpr float Header = PanelSize.height - 38;
    _name = panel->addChild(UIBMLabel::Create({.font = "fonts/pb_outline_1.fnt", .anchor = Anchor::Left}),
                            {.at = Vec2{24, Header}});
    panel->addChild(UIBMLabel::Create({.text = i18n::text("Level"),
                                       .font = "fonts/gun_skill_desc.fnt",
                                       .color = Palette::Gold,
                                       .anchor = Anchor::Right}),
                    {.at = Vec2{PanelSize.width - 62, Header}, .scale = 0.7f});
    _level = panel->addChild(UIBMLabel::Create({.font = "fonts/pb_outline_1.fnt", .anchor = Anchor::Left}),
                             {.at = Vec2{PanelSize.width - 56, Header}});
    panel->addChild(createSection("property"), Vec2{middle, 548});
    _ratings = panel->addChild(std::make_shared<SkinAttributeLayer>(), Vec2{middle, 462});
    panel->addChild(createSection("skill"), Vec2{middle, 376});
    _skill = panel->addChild(std::make_shared<SkinSkillDescribe>(), Vec2{middle, 352});
    _fragments = panel->addChild(std::make_shared<SkinChip>(), Vec2{middle + 20, 192});
}

void SkinDescription::addActionButtons() {
    const Vec2 spot{panelCentre(), ActionHeight};
    _levelButton = addChild(UIButton::create([this] { levelUpSelector(); }), {.at = spot, .name = "upgrade"});
    _levelButton->init9SpriteLabel("#pb_btn_05.png", ActionSize,
                                   {.text = "upgrade", .size = 25, .offset = {0, 18}, .outline = {Palette::Ink, 2}});
    _topButton = addChild(
        getGeneralButton({.text = "top_level", .buttonSize = ActionSize, .index = ButtonColour::Grey, .size = 30}),
        spot);
    _topButton->setEnabled(false);
    _payButton = addChild(createUnlockButton("#skin_icon_3.png", [this] { _OnClickGotoPay(); }), spot);
    _wheelButton = addChild(createUnlockButton("#skin_icon_1.png", [this] { _OnClickGotoTabel(); }), spot);
    _wheelButton->setCaption("转盘获得");
}

void SkinDescription::updateDataSource(const Hero& hero) {
    updateUIByData();
    _heroLinks.clear();
    if (!hero) return;
    const auto redraw = [this](const auto&) { updateUIByData(); };
    _heroLinks += hero->isUsing.bind(redraw);
    _heroLinks += hero->owned.bind(redraw);
    _heroLinks += hero->level.bind(redraw);
    _heroLinks += hero->unlockRate.bind(redraw);
    _heroLinks += hero->haveChipNumber.bind(redraw);
}

void SkinDescription::hideActions() {
    for (Node* action : std::initializer_list<Node*>{_usingButton.get(), _useButton.get(), _levelButton.get(),
                                                     _topButton.get(), _payButton.get(), _wheelButton.get()})
        action->setVisible(false);
    _fragments->HidNode();
}

void SkinDescription::updateUIByData() {
    hideActions();
    const Hero hero = selectedHero();
    if (!hero) return;
    if (std::exchange(_shownHero, hero->RoleId()) != hero->RoleId()) _showcase->show(hero->RoleId());
    _name->setScale(1);
    _name->Set(ReadyText(hero->name));
    _name->setScale(std::min(1.f, 210 / std::max(1.f, _name->width())));
    _level->Set(hero->level.get());
    _skill->setData(hero->SkillId());
    _ratings->setData(hero);
    _fragments->updateValue(*hero);
    if (hero->owned.get())
        showOwned(*hero);
    else
        showUnlock(*hero);
    if (_onSelect) _onSelect();
}

void SkinDescription::showOwned(const SkinItemData& hero) {
    (hero.isUsing.get() ? _usingButton : _useButton)->setVisible(true);
    if (hero.IsTopLevel()) {
        _topButton->setVisible(true);
        return _fragments->showNode(SkinChip::Mode::Count);
    }
    _fragments->showNode(SkinChip::Mode::Progress);
    SetUpLevelButtonState(checkUpLevelState(hero), hero.LevelData()->goldCost);
}

// A hero whose fragments are complete joins by itself, so its progress shows as well.
void SkinDescription::showUnlock(const SkinItemData& hero) {
    _fragments->showNode(SkinChip::Mode::Progress);
    if (hero.GetType() == HeroGetType::Currency && hero.GetParam() == 1) {
        _payButton->setCaption("Purchase Gems");
        _payButton->setVisible(true);
    }
    if (hero.GetType() != HeroGetType::Wheel) return;
    constexpr const char* Wheels[] = {"Purchase Gems", "Gold Lucky Wheel", "Free Lucky Wheel"};
    if (hero.GetParam() >= 1 && hero.GetParam() <= 3) _wheelButton->setCaption(Wheels[hero.GetParam() - 1]);
    _wheelButton->setVisible(true);
}

SkinDescription::LevelState SkinDescription::checkUpLevelState(const SkinItemData& hero) const {
    if (hero.haveChipNumber.get() < hero.skinChipNumber.get()) return LevelState::FragmentsShort;
    return UserInfo::getUserGold() < hero.LevelData()->goldCost ? LevelState::GoldShort : LevelState::Ready;
}

void SkinDescription::SetUpLevelButtonState(LevelState state, int goldCost) {
    _levelState = state;
    _levelButton->setSpriteFrame(state == LevelState::FragmentsShort ? "#pb_btn_01.png" : "#pb_btn_05.png");
    Node& face = *_levelButton->getNormalNode();
    face.removeChildByName("price");
    const Color color = state == LevelState::GoldShort ? CostMissing : Colors::White;
    face.addChild(row({fit(Sprite::create("#main_gold.png"), {30, 30}), label(goldCost, Style::Body.in(color))}, 6),
                  {.at = Vec2{ActionSize.width / 2, 25}, .anchor = Anchor::Center, .name = "price"});
    _levelButton->setVisible(true);
}

void SkinDescription::levelUpSelector() {
    GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    if (guide.isNeedGuide() && guide.checkCanStep(GuideLayerViewData::ViewStepID::CampsiteStep3)) {
        guide.proceedNextStep();
        EventDataStatistics::event("guide_levelup");
    }
    using Kind = SkinChipAcquire::Kind;
    if (_levelState == LevelState::FragmentsShort) return Popup::Enqueue(SkinChipAcquire::Create(Kind::Fragments));
    if (_levelState == LevelState::GoldShort) return Popup::Enqueue(SkinChipAcquire::Create(Kind::Gold));
    _ratings->showLevelUpState();
    if (_onLevel) _onLevel();
}

void SkinDescription::useSelector() {
    const Hero& hero = selectedHero();
    UIButton& button = hero->isUsing.get() ? *_usingButton : *_useButton;
    // The roster applies the reply.
    askServer<GC_SET_USER_WEAPON>(CG_SET_USER_WEAPON{hero->RoleId()}, [] {},
                                  {.control = &button, .isRepeatable = true});
}

void SkinDescription::_OnClickGotoTabel() {
    ViewRoute::current().GoTo("LuckyTurntableView", selectedHero()->GetParam());
}

void SkinDescription::_OnClickGotoPay() {
    if (G_ClientConfig::IsBaseAPK()) return Toast::show("Temporarilyopened");
    ViewRoute::current().GoTo("PayView");
}
