#include "app/dialog/SignDialog.h"

#include "app/messages_cn/login/LoginMessages.h"
#include "varogame/LocalText.h"

namespace {
constexpr float WeekColumn = 166, WeekRow = 97;
constexpr std::array<Vec2, SignInBoard::DayCount> WeekPlaces{{{-1.5f * WeekColumn, WeekRow},
                                                              {-0.5f * WeekColumn, WeekRow},
                                                              {0.5f * WeekColumn, WeekRow},
                                                              {1.5f * WeekColumn, WeekRow},
                                                              {-WeekColumn, -WeekRow},
                                                              {0, -WeekRow},
                                                              {WeekColumn, -WeekRow}}};
} // namespace

SignDialog::SignDialog(Data data) : SignInBoard(std::move(data), {"#sing_title.png", 740, WeekPlaces, 36}) {
    showAllDays();
}

LocalText SignDialog::titleOf(int day) const { return LocalText(fmt::format("week_day_{}", day)); }

// 0 is today.
void SignDialog::claim() { SendCG_GET_PERDAY_REWARD({.day = 0}); }
