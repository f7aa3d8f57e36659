#include "game/guide/GuideLayerViewData.h"

#include <algorithm>

#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/ui/main/MainViewModule.h"

namespace {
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

GuideLayerViewData& GuideLayerViewData::getInstance() { return Modules::get<GuideLayerViewData>(); }

void GuideLayerViewData::proceedNextStep() {
    const int step = getGuideStep();
    const int* next = std::upper_bound(std::begin(StepArray), std::end(StepArray), step);
    if (next == std::end(StepArray)) return;
    setGuideStep(*next);
    if (groupOf(*next) > groupOf(step)) saveStep(*next);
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
