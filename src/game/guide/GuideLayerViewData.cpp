#include "game/guide/GuideLayerViewData.h"

#include <algorithm>

#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/GameDefined.h"
#include "game/ui/fight/TriggerButton.h"
#include "game/ui/main/MainViewModule.h"

namespace {
namespace TriggerTypes = G_GameDefined::TriggerTypes;
using Step = GuideLayerViewData::ViewStepID;

constexpr int StepArray[] = {Step::EquipmentStep1, Step::EquipmentStep2, Step::EquipmentStep3, Step::EquipmentStep4,
                             Step::AdventureStep1, Step::LotteryStep1,   Step::LotteryStep2,   Step::CampsiteStep1,
                             Step::CampsiteStep2,  Step::CampsiteStep3,  Step::AdventureStep2, Step::Done};

int groupOf(int step) { return step / 10000; }

Json freshRecord(int firstMatchMarks) {
    Json record = Json::object({{"mainGuideStep", int{Step::Done}}});
    for (auto flag : {"isFreeRevive", "isFreeFourDouble", "isFreeRemoveCD", "isTipRevivePotion", "isFreeThreeDouble"}) {
        record.set(flag, 1);
    }
    for (auto flag : {"isFirstPve", "isFirstPveEnd", "isFirstPvpEnd"}) record.set(flag, firstMatchMarks);
    return record;
}

void saveStep(int step) {
    Json record = MainViewModule::get().getNewGuide().value_or(Json::object());
    GuideLayerViewData::sendUpdateNewGuide(record.set("mainGuideStep", step));
}
} // namespace

GuideLayerViewData::Disposition GuideLayerViewData::guideDisposition(int step) {
    const float w = Director::size().width;
    const auto [cx, cy] = Director::center();
    switch (step) {
        case Step::EquipmentStep1:
            return {"穿戴装备", "前往装备屋"};
        case Step::EquipmentStep2:
            return {"穿戴装备", "进入装备屋", true, TriggerButton::placeAt(TriggerTypes::Equip), {}, {100, 100}};
        case Step::EquipmentStep3:
            return {"穿戴装备", "点击装备", true, Vec2{cx + 100, cy + 190}, {}, {85, 85}};
        case Step::EquipmentStep4:
            return {"穿戴装备", "穿戴装备", true, Vec2{cx + 400, cy + 250}, {}, {60, 60}};
        case Step::AdventureStep1:
            return {"再次冒险", "前往冒险传送区"};
        case Step::LotteryStep1:
            return {"开始抽奖", "点击抽奖图标", true, Vec2{w - 86, cy + 75}, Vec2{w - 86, cy - 30}, {80, 80}};
        case Step::LotteryStep2:
            return {"开始抽奖", "点击开始抽奖", true, Vec2{cx + 250, cy - 125}, {}, {240, 80}};
        case Step::CampsiteStep1:
            return {"英雄升级", "前往营地"};
        case Step::CampsiteStep2:
            return {"英雄升级", "进入营地", true, TriggerButton::placeAt(TriggerTypes::Skin), {}, {100, 100}};
        case Step::CampsiteStep3:
            return {"英雄升级", "升级英雄", true, Vec2{cx + 430, cy - 280}, {}, {240, 80}};
        case Step::AdventureStep2:
            return {"引导结束", "请前往冒险,解锁组队和装备强化"};
        default:
            return {.isfinish = step == Step::Done};
    }
}

GuideLayerViewData& GuideLayerViewData::getInstance() { return Modules::get<GuideLayerViewData>(); }

void GuideLayerViewData::proceedNextStep() {
    const int step = getGuideStep();
    const int* next = std::upper_bound(std::begin(StepArray), std::end(StepArray), step);
    if (next == std::end(StepArray)) return;
    setGuideStep(*next);
    if (groupOf(*next) > groupOf(step)) saveStep(*next);
}

bool GuideLayerViewData::passStep(int step) {
    if (!isNeedGuide() || !checkCanStep(step)) return false;
    proceedNextStep();
    return true;
}

bool GuideLayerViewData::checkCurrentStep(int step) const {
    if (step != Step::AdventureStep1 || checkCanStep(step) || checkCanStep(Step::AdventureStep2)) return true;
    if (checkCanStep(Step::EquipmentStep1)) Toast::show("先去装备屋看看你获得的装备吧");
    if (checkCanStep(Step::CampsiteStep1)) Toast::show("请先去营地升级英雄吧");
    return false;
}

bool GuideLayerViewData::checkNeedGuide(bool isNewPlayer, std::string_view text) {
    if (isNewPlayer) {
        InitData();
        sendUpdateNewGuide(freshRecord(1));
    } else if (Json::parse(text).value_or(Json())["mainGuideStep"].asInt(Step::Done) != Step::Done) {
        saveStep(Step::Done);
    }
    return false;
}

void GuideLayerViewData::sendUpdateNewGuide(const Json& record) {
    const std::string text = record.dump();
    logInfo("[GuideLayerViewData] {}", text);
    MainViewModule::get().setNewGuide(record);
    SendCG_UPDATE_NEW_GUIDE({.newGuide = text});
}

std::optional<Json> GuideLayerViewData::readRecord(std::string_view text) {
    const auto decoded = Json::parse(text);
    if (!decoded || decoded->isObject() || decoded->isArray()) return decoded;
    return freshRecord(0);
}
