#include "app/layer/main/MainHeadHonorButton.h"

#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/honor/HonorRankMedal.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr Size HeadSize{167, 122};
constexpr Size HonorSize{291, 88};
constexpr float Overlap = 34; // of the head over the road's left end
constexpr Size BarSize{267, 16};
constexpr float BarStart = 5;
constexpr float StepTime = 0.2f;
constexpr Color PrizeGrey{60, 60, 60};
constexpr float PrizeScale = 0.8f;

// The state at the login, from which each new widget starts.
struct FirstSight {
    int cups = UserInfo::getCups();
    HonorItemList::Section section = HonorItemListInstance().GetCupsSection(cups);
    HonorItemList::Rank rank = HonorItemListInstance().GetRankLevel(cups);
};
const FirstSight& firstSight() { return Modules::get<FirstSight>(); }

// Above the last reward there is no next one, and the bar is empty.
float barWidth(int cups, const HonorItemList::Section& section) {
    if (section.max <= section.min) return 0;
    const float share = static_cast<float>(cups - section.min) / static_cast<float>(section.max - section.min);
    return std::clamp(share, 0.f, 1.f) * BarSize.width;
}

Action widen(const Node& bar, float width) {
    return Actions::tween(StepTime, [&bar, width, from = -1.f](Node& node, float progress) mutable {
        if (from < 0) from = bar.width();
        node.setSize({std::lerp(from, width, progress), BarSize.height});
    });
}
} // namespace

MainHeadHonorButton::MainHeadHonorButton() : _sectionMin(firstSight().section.min) {
    _AddHonor();
    _AddHead();
    listen<CHANGE_NAME>(this, [this] { _name->setMyString(UserInfo::getUserName()); });
    listen<HONOR_PULL_SUCCESS>(this, &MainHeadHonorButton::_OnRefresh);
    listen<HONOR_UPDATE_PRIZE_STATE>(this, &MainHeadHonorButton::_UpdatePrize);
    listen<GC_CHANGE_PHOTO>(this, &MainHeadHonorButton::_OnReceiveChangePhoto);
    listen<UPDATE_PHOTO>(this, [this] { _photo->SetUrl(UserInfo::getPhoto()); });
}

void MainHeadHonorButton::_AddHonor() {
    const auto board = Sprite::create("#main_honor_bg.png");
    const auto trophy = fit(Sprite::create("#main_honor_trophy.png"), {42, 42});
    board->addChild(trophy, Vec2{52, 58});
    _cupsLabel =
        board->addChild(UINumbericalLabel::create(
                            {.font = NumberFont, .size = 30, .color = {247, 184, 30}, .number = firstSight().cups}),
                        {.at = Vec2{78, 56}, .anchor = Anchor::Left});

    const Vec2 bar{(HonorSize.width - BarSize.width) / 2, 11};
    board->addChild(NineSlice::create("#pb_rect_white.png", BarSize), {.at = bar, .anchor = Anchor::BottomLeft})
        ->setColor({50, 50, 50});
    _progress =
        board->addChild(NineSlice::create("#pb_rect_white.png", BarSize), {.at = bar, .anchor = Anchor::BottomLeft});
    _progress->setColor({230, 155, 55});
    _progress->setName("progress");
    _ShowBar(barWidth(firstSight().cups, firstSight().section));

    const HonorItemList::Rank& rank = firstSight().rank;
    _medal = board->addChild(HonorRankMedal::Create(rank.medal, rank.medalLv), {.at = Vec2{201, 62}, .scale = 0.5f});
    _prize = board->addChild(Sprite::create("#main_honor_prize_icon.png"), {.at = Vec2{258, 56}, .scale = PrizeScale});
    _prize->setColor(PrizeGrey);

    _honor = ButtonFactory::faceButton(board, [] { HonorItemListInstance().Open(); });
    _honor->setName("honor");
    addChild(_honor, Vec2{HeadSize.width - Overlap, 6 - HeadSize.height} + HonorSize.center());
}

void MainHeadHonorButton::_AddHead() {
    const auto board = Node::create(HeadSize);
    const Vec2 middle{84, 50};
    constexpr float NameHeight = 108;
    board->addChild(Sprite::create("#main_head_bg2.png"), {.at = Vec2{middle.x, NameHeight}, .anchor = Anchor::Left});
    board->addChild(NineSlice::create("#main_head_bg1.png", {88, 88}), middle);
    _photo = board->addChild(G_PhotoCache::CreateHead(UserInfo::getPhoto(), 72), middle);
    _name = board->addChild(label(ReadyText(UserInfo::getUserName()), {20, Colors::White, 2, Colors::Black}, 250),
                            {.at = Vec2{HeadSize.width - Overlap + 6, NameHeight}, .anchor = Anchor::Left});
    const auto head = ButtonFactory::faceButton(board);
    addChild(head, Vec2{HeadSize.width / 2, -HeadSize.height / 2});
}

void MainHeadHonorButton::_ShowBar(float width) {
    _progress->setOpacity(255);
    _progress->setVisible(width > 0);
    _progress->setSize({width, BarSize.height});
}

void MainHeadHonorButton::_OnRefresh() {
    using namespace Actions;
    const int cups = HonorItemListInstance().Exp();
    const HonorItemList::Section section = HonorItemListInstance().GetCupsSection(cups);
    const float width = barWidth(cups, section);
    _cupsLabel->setNumber(cups);

    std::vector<Action> steps;
    // If this is interrupted on the way to another section, the next call starts that way again.
    if (section.min > _sectionMin) {
        steps = {widen(*_progress, BarSize.width), call([this] { _CheckRankUp(); })};
    } else if (section.min < _sectionMin) {
        steps = {widen(*_progress, BarStart), fadeOut(0.1f), call([this] { _CheckRankDown(); })};
    }
    steps.push_back(call([this, min = section.min] { _sectionMin = min; }));
    steps.push_back(widen(*_progress, width));
    steps.push_back(call([this, width] { _ShowBar(width); }));
    _progress->stopAllActions();
    _progress->setOpacity(255);
    _progress->setVisible(true);
    _progress->runAction(sequence(std::move(steps)));
    _UpdatePrize();
}

void MainHeadHonorButton::_CheckRankUp() {
    const HonorItemList::Rank rank = HonorItemListInstance().GetRankLevel(HonorItemListInstance().Exp());
    _medal->RankUp(rank.medal, rank.medalLv);
    _ShowBar(BarStart);
}

void MainHeadHonorButton::_CheckRankDown() {
    const HonorItemList::Rank rank = HonorItemListInstance().GetRankLevel(HonorItemListInstance().Exp());
    _medal->RankDown(rank.medal, rank.medalLv);
    _ShowBar(BarSize.width);
}

void MainHeadHonorButton::_UpdatePrize() {
    using namespace Actions;
    const bool isWaiting = HonorItemListInstance().IsCompleteWait();
    if (isWaiting == (_prizeEffect != nullptr)) return;
    _prize->stopAllActions();
    _prize->setScale(PrizeScale);
    _prize->setColor(isWaiting ? Colors::White : PrizeGrey);
    if (!isWaiting) return std::exchange(_prizeEffect, nullptr)->removeFromParent();

    std::vector<Action> throb{delay(4)};
    for (const float scale : {0.8f, 1.f, 0.8f, 1.f, 0.8f}) throb.push_back(scaleTo(0.1f, scale));
    _prize->runAction(forever(sequence(std::move(throb))));
    _prizeEffect = _prize->parent()->addChild(Sprite::create("#scale_packages_btn_eff_1.png"),
                                              {.at = _prize->position(), .scale = 0.6f, .z = -1});
    _prizeEffect->runAction(
        forever(Actions::animate(Animation::numbered("scale_packages_btn_eff_%d.png", 1, 15, 0.05f))));
}

void MainHeadHonorButton::_OnReceiveChangePhoto(const GC_CHANGE_PHOTO& reply) {
    UserInfo::setPhoto(reply.photo);
    EventManager::dispatchEvent(UPDATE_PHOTO{});
}
