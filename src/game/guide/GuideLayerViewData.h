// The state of the hub's step guide. It also saves the player's guide record, which the main screen's module holds.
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
        std::optional<Vec2> pos;  // the highlighted control's center
        std::optional<Vec2> pos2; // used instead of `pos` while the player isn't verified
        Size size;                // of the highlighted area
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
    // If the guide is on and at `step`, moves on to the next step and returns true.
    bool passStep(int step);
    // Whether the hub may let the player through to the target of `step`. If not, a message tells the player why.
    bool checkCurrentStep(int step) const;
    bool checkCanStep(int step) const { return step == getGuideStep(); }
    // This guide is no longer shown: the function marks an unfinished one as done in the record, and always returns
    // false.
    bool checkNeedGuide(bool isNewPlayer, std::string_view text);
    static void sendUpdateNewGuide(const Json& record);

    // Reads the guide record from the text of the login reply; none if the text isn't JSON.
    static std::optional<Json> readRecord(std::string_view text);

    Property<int> guideStep{ViewStepID::EquipmentStep1};

private:
    bool _needGuide = false;
};
