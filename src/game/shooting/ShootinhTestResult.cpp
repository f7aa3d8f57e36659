#include "game/shooting/ShootinhTestResult.h"

#include "app/events/ShopEvents.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/shooting/ShootingBuyTimesDialog.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/Announcements.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float CardWidth = 132;
constexpr float CardPitch = 177;
constexpr float FirstCard = 0.233f, NextCard = 0.08f; // seconds
constexpr float Growth = 8 / 60.f;
constexpr Size ButtonRoom{262, 82};

const char* cardGround(int ticket) {
    namespace ItemTypes = ShootingDefined::ItemTypes;
    if (ticket == ItemTypes::GoldTicket) return "#open_box_bg_1.png";
    return ticket == ItemTypes::SilverTicket ? "#open_box_bg_4.png" : "#open_box_bg_2.png";
}

// Null for anything but tickets.
std::shared_ptr<Node> CreatePrize(const record::RodeoInfo& reward) {
    const std::string_view icon = ShootingDefined::TicketPicture(reward.rewardItemType);
    if (icon.empty()) {
        logError("[ShootinhTestResult] no prize of type {}", reward.rewardItemType);
        return nullptr;
    }
    const auto card = Sprite::create(cardGround(reward.rewardItemType));
    card->addChild(fit(Sprite::create(icon), {84, 64}), card->size().center() + Vec2{0, 25});
    card->addChild(UIBMLabel::Create({.text = reward.rewardItemNum, .font = NumberFont}),
                   {.at = card->size().center() - Vec2{0, 41}, .scale = 0.5f});
    return card;
}
} // namespace

ShootinhTestResult::ShootinhTestResult() : StackView("shooting") {
    addChild(ButtonFactory::touchFullScreenButton());
    addChild(OpenBoxDefined::CreateEmitBg({21, 47, 154}), Director::center());
    _root = addChild(ShootingDefined::CreateStage());

    const Rect area = Director::safeArea();
    const auto again =
        ButtonFactory::createNormalYellowLabelButton(ButtonRoom, "再来一局", [this] { _OnClickAgain(); });
    const auto back = ButtonFactory::createNormalBlueLabelButton(ButtonRoom, "退出", [this] { _OnClickBack(); });
    const float inset = std::min(429.f, area.width / 2 - ButtonRoom.width / 2 - 20);
    _againButton = addChild(again, {.at = Vec2{area.right() - inset, 108}, .scale = 0, .name = "again"});
    _backButton = addChild(back, {.at = Vec2{area.x + inset, 108}, .scale = 0, .name = "back"});
    onBackKey(*this, [this] {
        if (_backButton->scale() > 0) _OnClickBack();
    });

    const auto bar = ShootingDefined::createCountBar();
    const auto tries = label(G_ShootingVM().GetLeftTimes(), Style::Body.in(Palette::Lime), 60);
    bar->addChild(row({label("剩余次数:", Style::Body.in(Palette::Sky), 140), tries}, 8), bar->size().center());
    keep(G_ShootingVM().leftTimes.bind([tries = tries.get()](int left) { tries->setMyString(left); }));
    _times = _root->addChild(bar, {.at = Vec2{0, -186}, .scale = 0});

    for (const auto& level : G_ShootingVM().Game().LevelArray()) {
        if (level->IsBeat()) _prizes.push_back(level);
    }
    _prizes.empty() ? _AddFail() : _AddSuccess();
    keep(G_ShootingVM().bought.connect([this] { _OnClickAgain(); })); // then the next duel starts at once
}

void ShootinhTestResult::Show() {
    StackView::Show();
    Announcements::showWaiting();
}

void ShootinhTestResult::_AddFail() {
    using namespace Actions;
    const auto sign = _root->addChild(Sprite::create("#shooting_level_fail.png"), {.at = Vec2{0, 60}, .scale = 0});
    sign->runAction(sequence({scaleTo(8 / 70.f, 1), call([this] { _ShowMenu(); })}));
}

void ShootinhTestResult::_AddSuccess() {
    using namespace Actions;
    const TextStyle style{48, Color(255, 167, 52), 3, Colors::Black};
    _root->addChild(label("恭喜！这是您本次游戏的奖励！", style, 1100), Vec2{0, Director::size().height / 2 - 168});
    float x = (CardWidth - CardWidth * _prizes.size() - (CardPitch - CardWidth) * (_prizes.size() - 1)) / 2;
    float time = FirstCard;
    for (const auto& level : _prizes) {
        if (const auto card = CreatePrize(level->Reward())) {
            _root->addChild(card, {.at = Vec2{x, 0}, .scale = 0});
            card->runAction(sequence(
                {delay(time), call([] { playEffect("music_cn/effect_lucky_reward.wav"); }), scaleTo(Growth, 1)}));
        }
        x += CardPitch;
        time += NextCard;
    }
    after(FirstCard * _prizes.size(), [this] { _ShowMenu(); });
}

void ShootinhTestResult::_ShowMenu() {
    using namespace Actions;
    _againButton->runAction(sequence({scaleTo(Growth, 1), call([this] { _times->runAction(scaleTo(Growth, 1)); })}));
    _backButton->runAction(scaleTo(Growth, 1));
}

void ShootinhTestResult::_OnClickAgain() {
    if (G_ShootingVM().GetLeftTimes() <= 0) {
        addChild(ShootingBuyTimesDialog::Create(), 1);
        return;
    }
    G_ViewManager::Pop();
    EventManager::dispatchEvent(SHOOT_AGAIN{});
}

void ShootinhTestResult::_OnClickBack() {
    G_ViewManager::Pop();
    G_ViewManager::Pop();
}
