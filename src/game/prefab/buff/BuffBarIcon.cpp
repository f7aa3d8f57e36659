#include "game/prefab/buff/BuffBarIcon.h"

#include "engine/ui/Progress.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "varogame/UIBMLabel.h"

BuffBarIcon::BuffBarIcon(std::shared_ptr<BrawlerBuff> buff, float width)
    : _buff(std::move(buff)), _duration(_buff->Duration()) {
    const auto dimmed = addChild(Sprite::create(fmt::format("#buff_{}_1.png", _buff->BuffId())));
    _fill = addChild(ProgressBar::create(fmt::format("#buff_{}_2.png", _buff->BuffId()), ProgressBar::From::Bottom));
    _fill->setPercent(100);
    setScale(width / dimmed->width());
    if (_buff->StackType() != BrawlerDefined::BuffStackTypes::StackCount) return;
    _count =
        addChild(UIBMLabel::Create({.text = "0", .font = "hp_numbers", .anchor = Anchor::BottomRight}), Vec2{20, -20});
}

int BuffBarIcon::Id() const { return _buff->Id(); }

void BuffBarIcon::OnUpdate(float /*tick*/) {
    if (std::exchange(_duration, _buff->Duration()) != _buff->Duration())
        _fill->setPercent(100 * _buff->Duration() / _buff->MaxDuration());
    if (_count && std::exchange(_shownCount, _buff->Count()) != _buff->Count()) _count->Set(_shownCount);
}
