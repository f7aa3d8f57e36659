#include "app/dialog/EventDialog.h"

#include "app/manager/DialogManager.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr Vec2 ExitInset{44, 76}, CountDownInset{72, 146}; // from the picture's upper right corner
}

EventDialog::EventDialog(std::string_view picture, std::string_view exit) {
    _bg->changePicture(picture);
    _bg->setName("poster");
    setBg(Sprite::create(picture)->size());
    setCloseBtn();
    _closeBtn->initSprite(exit);
    _closeBtn->setPosition(_bgSize.at(Anchor::TopRight) - ExitInset);
}

std::string EventDialog::restText(int64_t seconds) {
    for (const auto& [unit, sign] : {std::pair(3600, 'h'), std::pair(60, 'm'), std::pair(1, 's')}) {
        if (seconds >= unit) return fmt::format("{}{}", seconds / unit, sign);
    }
    return {};
}

void EventDialog::addCountDown(int64_t endTime) {
    constexpr TextStyle Time{24, Colors::Yellow, 2, Colors::Black};
    const auto plate = _bg->addChild(Sprite::create("#all_saints_day_countdown.png"),
                                     _bgSize.at(Anchor::TopRight) - CountDownInset, 1);
    const auto time = plate->addChild(label("", Time, 90), plate->size().center() + Vec2{16, 0});
    scheduleUpdate([this, endTime, time = time.get()](float) {
        const int64_t rest = endTime - Clock::nowSeconds();
        time->setMyString(ReadyText(restText(rest)));
        if (rest > 0) return;
        unscheduleUpdate();
        saleEnd();
    });
}

void EventDialog::saleEnd() { DialogManager::closeDialog(this); }
