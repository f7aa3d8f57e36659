#include "app/layer/honor/HonorRankMedal.h"

#include "app/layer/honor/module/HonorRankList.h"
#include "app/ui/LightSweep.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

std::shared_ptr<HonorRankMedal> HonorRankMedal::CreateByCups(int cups) {
    const HonorLevel* level = HonorRankListInstance().LevelByExp(cups);
    return level ? Create(level->medal, level->medalLv) : nullptr;
}

HonorRankMedal::HonorRankMedal(int kind, int level) : _type(kind), _lv(level) {
    _icon = addChild(Sprite::create());
    const auto plate = addChild(Sprite::create("#honor_icon_bg.png"), Vec2{0, -57});
    _number = plate->addChild(Sprite::create(), plate->size().center());
    showRank();
}

void HonorRankMedal::showRank() {
    _icon->setPicture(fmt::format("#honor_icon_{}.png", _type));
    _number->setPicture(fmt::format("#honor_r_{}.png", _lv));
}

void HonorRankMedal::SetRank(int kind, int level) {
    if (kind == _type && level == _lv) return;
    _type = kind;
    _lv = level;
    showRank();
}

void HonorRankMedal::_Swell(int kind, int level, bool isPromotion) {
    using namespace Actions;
    _scale = scaleX();
    _type = kind;
    _lv = level;
    const float s = _scale;
    std::vector<Action> steps{scaleTo(0.2f, 2 * s), scaleTo(0.2f, 1.2f * s), call([this] { showRank(); }),
                              scaleTo(0.2f, 2 * s)};
    if (isPromotion) {
        steps.push_back(call([this] { sweepLight(*this, "#main_honor_icon_0.png", 2 * _scale); }));
        steps.push_back(delay(0.2f * s));
    }
    steps.push_back(scaleTo(0.2f, s));
    runAction(sequence(std::move(steps)));
}
