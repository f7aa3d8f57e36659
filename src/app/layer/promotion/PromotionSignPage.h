// The sign-ins: a gift for each of a newcomer's first days, and one for each day of the week.
#pragma once

#include "app/layer/promotion/PromotionPage.h"

struct GC_PERDAY_EVENT;
struct GC_ROOKIE_EVENT;
struct GC_ROOKIE_STATE;
namespace record {
struct EventReward;
}

class PromotionSignPage : public PromotionPage {
protected:
    struct Event {
        int type; // as `GC_ROOKIE_STATE` names it
        Heading heading;
        void (*ask)();
        LocalText (*titleOf)(int day);
        void (*claim)(int day, UIButton& button);
    };

    PromotionSignPage(Size size, const Event& event);
    void showDays(int force, const std::vector<record::EventReward>& rewards);

private:
    void receiveRookieState(const GC_ROOKIE_STATE& message);
    void showDay(int day, const record::EventReward& reward);

    const Event& _event;
    int _due = 0; // the first day that can be claimed
};

class PromotionNoviceSignLayer : public PromotionSignPage {
public:
    explicit PromotionNoviceSignLayer(Size size = {});

private:
    static const Event Novice;
};

class PromotionSignLayer : public PromotionSignPage {
public:
    explicit PromotionSignLayer(Size size = {});

private:
    static const Event Weekly;
};
