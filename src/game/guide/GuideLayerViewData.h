// The state of the hub's step guide, and the saving of the player's guide record, which the main screen's module holds.
#pragma once

#include <optional>
#include <string_view>

#include "engine/Geometry.h"
#include "varogame/Property.h"

class Json;

class GuideLayerViewData {
public:
    // A step's group is its id divided by 10000.
    struct ViewStepID {
        enum {
            EquipmentStep1 = 10001,
            EquipmentStep2,
            EquipmentStep3,
            EquipmentStep4,
            AdventureStep1 = 20001,
            LotteryStep1 = 30001,
            LotteryStep2,
            CampsiteStep1 = 40001,
            CampsiteStep2,
            CampsiteStep3,
            AdventureStep2 = 50001,
            Done = 99999,
        };
    };

    // What a step shows. Places are screen points.
    struct Disposition {
        const char* title = "";
        const char* content = "";
        bool mandatory = false;   // only the lit control can be touched
        std::optional<Vec2> pos;  // the lit control's centre
        std::optional<Vec2> pos2; // the same while the player isn't verified, where that moves it
        Size size;                // of the lit area
        bool isfinish = false;
    };
    static Disposition guideDisposition(int step);

    static GuideLayerViewData& getInstance();

    void InitData() { setGuideStep(ViewStepID::EquipmentStep1); }
    void setGuideStep(int step) { guideStep.set(step); }
    int getGuideStep() const { return guideStep.get(); }
    // Screens do nothing for the guide while it is off.
    bool isNeedGuide() const { return _needGuide; }
    void setNeedGuide(bool on) { _needGuide = on; }

    // Saves the record when a new group begins.
    void proceedNextStep();
    // True if the guide is on and stood at that step, and has moved on.
    bool passStep(int step);
    // Whether the hub may let the player through to that step's target; says why not.
    bool checkCurrentStep(int step) const;
    bool checkCanStep(int step) const { return step == getGuideStep(); }
    // The chain is retired: this closes an unfinished one in the record, and never asks for the guide.
    bool checkNeedGuide(bool isNewPlayer, std::string_view text);
    static void sendUpdateNewGuide(const Json& record);

    // The record that the login reply's text stands for; none when the text isn't JSON.
    static std::optional<Json> readRecord(std::string_view text);

    Property<int> guideStep{ViewStepID::EquipmentStep1};

private:
    bool _needGuide = false;
};
