#include "game/guide/GuideInfomationBar.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/guide/GuideLayerViewData.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {
constexpr Size PanelSize{184, 82};
constexpr float HintTime = 5;
constexpr TextStyle BadgeStyle{24, {254, 254, 254}, 3, {119, 39, 17}};
constexpr TextStyle StepTitle{20, {255, 210, 112}, 1};

// The building that a step asks for; 0 where the player is there already.
int buildingOf(int step) {
    using Step = GuideLayerViewData::ViewStepID;
    namespace Building = G_GameDefined::TriggerTypes;
    switch (step) {
        case Step::EquipmentStep1:
            return Building::Equip;
        case Step::CampsiteStep1:
            return Building::Skin;
        case Step::AdventureStep1:
        case Step::AdventureStep2:
            return Building::Dungeon;
        default:
            return 0;
    }
}
} // namespace

std::shared_ptr<GuideInfomationBar> GuideInfomationBar::Create() { return std::make_shared<GuideInfomationBar>(); }

GuideInfomationBar::GuideInfomationBar() {
    _AddPanel();
    _AddTip();
    keep(GuideLayerViewData::getInstance().guideStep.bind([this](int) { UpdateView(); }));
}

void GuideInfomationBar::_AddPanel() {
    _panel = addChild(Node::create(), Vec2{PanelSize.width / 2 + 12, Director::center().y + 170});
    _panel->addChild(plate(PanelSize, Palette::shade()));
    _panel->addChild(Sprite::create("#ui_guide_bg3.png"), Vec2{-68, 0});
    _panel->addChild(Sprite::create("#ui_guide_light.png"), Vec2{-28, 15});
    _panel->addChild(label("引\n导", BadgeStyle, 40), Vec2{-70, 0});
    _title = _panel->addChild(label("穿戴装备", StepTitle, 100), {.at = Vec2{-15, 22}, .anchor = Anchor::Left});
    _content = _panel->addChild(paragraph("请前往冒险,解锁组队和装备强化", {16, Colors::White, 1}, {122, 44}),
                                {.at = Vec2{-35, -14}, .anchor = Anchor::Left});
    _panel->addChild(ButtonFactory::faceButton(Node::create(PanelSize), [this] { autoGoSpet(); }),
                     {.name = "guideBar"});
}

void GuideInfomationBar::_AddTip() {
    using namespace Actions;
    _tip = _panel->addChild(Node::create(), {.name = "tipNode"});
    _tip->addChild(Sprite::create("#ui_guide_tipdown.png"));
    _tip->addChild(Sprite::create("#ui_guide_tipup.png"))
        ->runAction(forever(sequence({scaleTo(0.5f, 0.94f), scaleTo(0.5f, 1)})));
    _tip->setVisible(false);
}

void GuideInfomationBar::UpdateView() {
    auto& guide = GuideLayerViewData::getInstance();
    const auto step = GuideLayerViewData::guideDisposition(guide.getGuideStep());
    _updateCount = 0;
    if (step.isfinish) {
        controller::post(controller::moveJoystickEnable{true});
        guide.setNeedGuide(false);
        return EventManager::dispatchEvent(GUIDE_COMPLETED{});
    }
    _title->setStringByKey(step.title);
    _content->setStringByKey(step.content);
}

void GuideInfomationBar::autoGoSpet() {
    const int building = buildingOf(GuideLayerViewData::getInstance().getGuideStep());
    if (building != 0) EventManager::dispatchEvent(MainMapGoto{.type = building});
}

void GuideInfomationBar::onEnterTransitionFinish() {
    scheduleUpdate([this](float) { update(); });
}

void GuideInfomationBar::onExit() { unscheduleUpdate(); }

void GuideInfomationBar::update() {
    if (++_updateCount > UpdateCount) Destory(*_tip, HintTime);
}

void GuideInfomationBar::Destory(Node& hint, float duration) {
    _updateCount = 0;
    hint.stopAllActions();
    hint.setVisible(duration > 0);
    if (duration > 0) hint.after(duration, [this, &hint] { Destory(hint); });
}
