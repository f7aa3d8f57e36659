#include "app/layer/fight/FightInfoWaves.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"

namespace classic {
namespace {

using namespace Actions;

constexpr Color WaveColor{3, 234, 255}, LeftColor{36, 218, 6}, BannerColor{255, 169, 169}, BannerRim{122, 14, 14};

} // namespace

FightInfoWaves::FightInfoWaves() {
    CreateGroupBar();
    listen<CHANGE_ALIVE_NUMBER>(this, &FightInfoWaves::receiveChangeAliveNumber);
    listen<GC_ROBOT_CD>(this, &FightInfoWaves::receiveMonsterTimes);
}

void FightInfoWaves::CreateGroupBar() {
    constexpr Size Panel{290, 44};
    const Size screen = Director::size();
    _groupLeft = addChild(Node::create(), Vec2{screen.width - 7 - Panel.width / 2, screen.height - 50});
    const auto ground = _groupLeft->addChild(NineSlice::create("#pb_bg_08.png", Panel));
    ground->setColor(Colors::Black);
    ground->setOpacity(102);
    const auto addCount = [&](const LocalText& caption, Color color, float x) {
        const auto words = _groupLeft->addChild(label(caption, {16}, 90), {.at = Vec2{x, 0}, .anchor = Anchor::Left});
        return _groupLeft->addChild(label(0, {22, color}, 40),
                                    {.at = Vec2{x + words->width() + 8, 0}, .anchor = Anchor::Left});
    };
    _group = addCount("当前波数", WaveColor, -132);
    _remaining = addCount("剩余敌人", LeftColor, 2);
    _progressRoot = _groupLeft->addChild(Sprite::create("#fight_dungeon_p1.png"), Vec2{0, -38});
    _progress = _progressRoot->addChild(ProgressBar::create("#fight_dungeon_p2.png"), _progressRoot->size().center());
    _progressRoot->setVisible(false);
    _groupLeft->setVisible(false);
}

void FightInfoWaves::GameStart() { _groupLeft->setVisible(true); }

void FightInfoWaves::UpdateDungeonInfo(const GC_ADD_ROLE& wave) {
    if (wave.groupId == _groupId) return;
    _groupId = wave.groupId;
    _totalEnemy = _leftEnemy = wave.robotNum;
    _group->setMyString(_groupId);
    _remaining->setMyString(_leftEnemy);
    _progress->stopAllActions();
    _progress->setPercent(0);
    _progressRoot->setVisible(false);
}

void FightInfoWaves::receiveChangeAliveNumber(const CHANGE_ALIVE_NUMBER& change) {
    if (!change.dead || _leftEnemy == 0) return;
    _progressRoot->setVisible(true);
    _remaining->setMyString(--_leftEnemy);
    const float done = static_cast<float>(_totalEnemy - _leftEnemy) / static_cast<float>(_totalEnemy);
    _progress->stopAllActions();
    _progress->runAction(progressTo(0.1F, done * 100));
}

void FightInfoWaves::receiveMonsterTimes(const GC_ROBOT_CD& wave) {
    _monsterTimes = wave.group;
    const Size screen = Director::size();
    const auto banner = addChild(Sprite::create("#fight_dungeon_cd.png"),
                                 {.at = Vec2{screen.width, screen.height - 49}, .anchor = Anchor::Left});
    const float middle = banner->height() / 2;
    const auto seconds = banner->addChild(label({}, {36, Colors::White, 2, BannerRim}, 52), Vec2{42, middle});
    banner->addChild(label({"秒后第%d波敌人到达战场", {wave.group}}, {24, BannerColor}, 240),
                     {.at = Vec2{74, middle}, .anchor = Anchor::Left});
    RunRespawnCountdown(*banner, wave.cutDown, [seconds](int left) { seconds->setMyString(left); });
    banner->runAction(sequence({delay(0.3F), moveBy(0.2F, {-banner->width(), 0})}));
}

} // namespace classic
