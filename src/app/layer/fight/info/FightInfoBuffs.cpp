#include "app/layer/fight/info/FightInfoBuffs.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/BuffStrip.h"
#include "app/manager/GameManager.h"
#include "engine/Director.h"

namespace classic {
namespace {
// Below the news.
constexpr Vec2 BuffsFromTopRight{380, 200};
} // namespace

FightInfoBuffs::FightInfoBuffs()
    : _strip(addChild(std::make_shared<BuffStrip>(), Director::size().at(Anchor::TopRight) - BuffsFromTopRight)) {
    listen<ADD_BUFF_ICON>(this, [this](const ADD_BUFF_ICON& buff) {
        if (!GameManager::IsSpectateing()) _strip->add(buff);
    });
    listen<REMOVE_BUFF_ICON>(this, [this](const REMOVE_BUFF_ICON& buff) {
        if (!GameManager::IsSpectateing()) _strip->remove(buff.buffId);
    });
    listen<REMOVE_ALL_BUFF_ICON>(this, [this] {
        if (!GameManager::IsSpectateing()) _strip->clear();
    });
}

void FightInfoBuffs::enterPhase(Phase phase) {
    _strip->setVisible(phase != Phase::Jump);
    if (phase != Phase::Prepare) _strip->hideDescription();
    if (phase == Phase::Jump && !GameManager::IsSpectateing()) _strip->clear();
}

} // namespace classic
