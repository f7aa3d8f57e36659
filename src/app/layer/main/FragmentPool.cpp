#include "app/layer/main/FragmentPool.h"

#include "app/i18n/i18n.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/ui/Tips.h"
#include "app/utility/TimeTexts.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "engine/ui/Arrange.h"
#include "game/tables/SilverPool.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr Size PoolSize{146, 65};
constexpr const char* Introduction =
    "<div fontcolor=#000000>您可以从对战中赢得的<div fontcolor=#00baff>碎片</div>总数\n\n"
    "碎片可以用来打开宝箱\n挑战模式可以无限制获取量碎片</div>";

bool isFull(const BoxInfo& info) { return info.boxFragmentPoolNum >= info.boxFragmentPoolMax; }
} // namespace

FragmentPool::FragmentPool() {
    const auto board = NineSlice::create("#main_pool_bg.png", PoolSize);
    board->addChild(fit(Sprite::create("#icon_fragment.png"), {40, 40}), Vec2{26, 35});
    _numberNode = board->addChild(Node::create(PoolSize));
    _AddCount();
    _pieceLabel = board->addChild(paragraph("挑战模式无限制获取碎片", {14, Palette::Sky, 1}, {90, 50}, Align::Center),
                                  Vec2{94, 35});
    const auto button = addChild(ButtonFactory::faceButton(board, [this] { showFragmentIntro(true); }));
    button->setName("fragment_pool");
    ShowGameModel(DataManager::getGameModelType());
}

void FragmentPool::_AddCount() {
    constexpr Color Cyan{64, 218, 239};
    const int number = DataManager::getBoxInfo().boxFragmentPoolNum;
    _number = _numberNode->addChild(UINumbericalLabel::create({.size = 22, .color = Cyan, .number = number}),
                                    {.at = Vec2{92, 43}, .anchor = Anchor::Right});
    _numberNode->addChild(label(ReadyText(fmt::format("/{}", SilverPool::Size)), {16, Colors::White, 1}),
                          {.at = Vec2{94, 42}, .anchor = Anchor::Left});
    _time = _numberNode->addChild(label({}, {13, Palette::Silver, 1}, 92), Vec2{94, 20});
}

// The number is shown only where there is a limit.
void FragmentPool::ShowGameModel(int type) {
    setVisible(type != 1 || DataManager::getBoxInfo().boxFragmentPoolMax > 0);
    _numberNode->setVisible(type == 1);
    _pieceLabel->setVisible(type != 1);
}

void FragmentPool::showFragmentIntro(bool ignore) {
    if (!ignore) {
        if (!DataManager::AutoShowFragmentPoolTips()) return;
        DataManager::OffAutoShowFragmentPoolTips();
    }
    showIntroduction(toWorld(Vec2{0, PoolSize.height / 2}), i18n::text(Introduction), *Director::runningScene());
}

void FragmentPool::onEnter() {
    _ShowNumber();
    _StartCountdown(DataManager::getBoxInfo().boxFragmentPoolTime / 1000);
    scheduleUpdate([this](float) { update(); });
}

// Stores the remaining time, so that the next lobby continues with it.
void FragmentPool::onExit() {
    BoxInfo info = DataManager::getBoxInfo();
    info.boxFragmentPoolTime = std::max<int64_t>(0, _poolTime - Clock::nowSeconds()) * 1000;
    DataManager::setBoxInfo(info);
}

void FragmentPool::_ShowNumber() {
    const BoxInfo& info = DataManager::getBoxInfo();
    _number->setNumber(info.boxFragmentPoolNum);
    if (isFull(info)) _time->setString("");
}

void FragmentPool::_StartCountdown(int64_t seconds) {
    _poolTime = isFull(DataManager::getBoxInfo()) ? 0 : Clock::nowSeconds() + seconds;
}

void FragmentPool::update() {
    if (_poolTime <= 0) return;
    if (Clock::nowSeconds() < _poolTime)
        return _time->setStringByKey("%s后+%d碎片", {CountDownTime(_poolTime), SilverPool::Step});
    BoxInfo info = DataManager::getBoxInfo();
    info.boxFragmentPoolNum = std::min(info.boxFragmentPoolNum + SilverPool::Step, info.boxFragmentPoolMax);
    DataManager::setBoxInfo(info);
    _ShowNumber();
    _StartCountdown(SilverPool::Pace);
}
