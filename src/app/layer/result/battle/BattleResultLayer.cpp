#include "app/layer/result/battle/BattleResultLayer.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/result/battle/BattleResultShareLayer.h"
#include "app/manager/GameManager.h"
#include "app/sdk/Sharing.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RichLabel.h"

namespace classic {
namespace {

using namespace Actions;

constexpr Size Closed{826, 204}, DetailSize{780, 232};
constexpr float Pace = 1.1F; // slows the entry down
constexpr float IconLift = 45;
constexpr Rect GroundCentre{10, 10, 2, 2};

Action pop() {
    return sequence({scaleTo(0.166F * Pace, 1.2F, 1.06F), scaleTo(0.05F * Pace, 0.91F, 1), scaleTo(0.033F * Pace, 1)});
}

// Slides to `first`, on to `second`, and settles at `last`.
Action slide(float first, float second, float last) {
    return sequence({moveBy(0.16F * Pace, {0, first}), moveBy(0.033F * Pace, {0, second - first}),
                     moveBy(0.05F * Pace, {0, last - second})});
}

Action growTo(float duration, float from, float to) {
    return tween(duration, [from, to](Node& node, float progress) {
        node.setSize({Closed.width, from + (to - from) * progress});
    });
}

} // namespace

BattleResultLayer::BattleResultLayer() {
    addChild(ButtonFactory::touchFullScreenButton([this] { onClickClose(); }));
    onBackKey(*this, [this] { onClickClose(); });
    _panel = addChild(Node::create(), Director::center());
    _ground = _panel->addChild(NineSlice::create("#pb_black_rounded.png", Closed, GroundCentre));
    _shareGround = _panel->addChild(Sprite::create("bg_share.png"));
    _shareGround->setVisible(false);
    _topLine = _panel->addChild(Sprite::create("#result_battle_line.png"), Vec2{0, Closed.height / 2 - 6});
    const auto mirrored = Sprite::create("#result_battle_line.png");
    mirrored->setFlippedY(true);
    _bottomLine = _panel->addChild(mirrored, Vec2{0, 6 - Closed.height / 2});
    _icon = _panel->addChild(
        Sprite::create(_data.isVictory() ? "#result_battle_no1_icon.png" : "#result_battle_die_icon.png"),
        Vec2{-Closed.width / 2 + 60, 50 - Closed.height / 2 + IconLift});
    if (_data.isVictory()) {
        _upperText = addText(i18n::text("victory_tip"), 60, 36);
        _lowerText = _panel->addChild(label("victory_tip2", {36}, Closed.width * 0.8F), Vec2{0, -42});
    } else {
        _upperText = addText(_data.getDescribe(), 60, 36);
        _lowerText = addText(_data.getTitle(), 36, -42);
    }
    addDetails();
    addSharing();
    _panel->cascadeOpacityThroughout();
    _panel->setOpacity(0);
    pushEventListener<SHARE_SUCESS>(this, &BattleResultLayer::receiveShared);
    after(0.5F, [this] { enter(); });
}

std::shared_ptr<Node> BattleResultLayer::addText(const std::string& markup, float size, float y) {
    const auto text = RichLabel::create({.text = markup, .fontSize = size, .outline = {Palette::Ink, 2}});
    const auto holder = _panel->addChild(Node::create(), Vec2{0, y});
    holder->addChild(text)->setScale(std::min(1.F, Closed.width * 0.95F / std::max(text->width(), 1.F)));
    return holder;
}

void BattleResultLayer::addDetails() {
    constexpr size_t Columns = 2;
    _details = _panel->addChild(Node::create(), Vec2{0, -38});
    _detailGround = _details->addChild(NineSlice::create("#pb_black_rounded.png", DetailSize, GroundCentre));
    const float top = DetailSize.height / 2 - 28;
    _details->addChild(label("详情统计", {30}, 300), Vec2{0, top});
    for (const float side : {-1.F, 1.F}) {
        _details->addChild(Sprite::create("#result_battle_line.png"), {.at = Vec2{side * 260, top}, .scale = 0.25F});
    }
    if (const auto& list = _data.getDetailStatistical()) {
        for (size_t i = 0; i < list->size(); ++i) {
            const auto& [key, value] = (*list)[i];
            const auto caption = label(LocalText(key), {24, Palette::Silver}, 230);
            const auto number = label(ReadyText(value), {24}, 110);
            const Vec2 left{i % Columns == 0 ? -360.F : 30.F, top - 48 - 42 * static_cast<float>(i / Columns)};
            _details->addChild(caption, left + Vec2{caption->width() / 2, 0});
            _details->addChild(number, left + Vec2{330 - number->width() / 2, 0});
        }
    }
    _details->setVisible(false);
}

void BattleResultLayer::addSharing() {
    _wayOn = _panel->addChild(label("TapToContinue", Style::Note, 130), Vec2{334, -199});
    _wayOn->setVisible(false);
    if (!canShare()) return;
    _share = _panel->addChild(
        ButtonFactory::createNormalYellowLabelButton({210, 76}, "分享战绩", [this] { _OnClickShare(); }),
        {.at = Vec2{0, -202}, .name = "share"});
    _share->setVisible(false);
    if (!_data.isDoubleUp()) return;
    _tip = _panel->addChild(Sprite::create("#result_first_share_tips.png"), Vec2{185, -196});
    _tip->setScale(0);
}

void BattleResultLayer::enter() {
    const float fade = 0.166F * Pace;
    _panel->runAction(sequence({fadeIn(fade), call([this] {
                                    after(1, [this] { spread(); });
                                    _data.sendObserveMsg();
                                })}));
    _lowerText->runAction(pop());
    if (!_data.isVictory()) _upperText->runAction(pop());
    _icon->runAction(
        sequence({moveBy(0.083F * Pace, {0, -IconLift}), rotateTo(0.05F * Pace, 1.48F), rotateTo(0.033F * Pace, 0)}));
}

void BattleResultLayer::spread() {
    _ground->runAction(sequence({growTo(0.16F, Closed.height, 510), growTo(0.033F, 510, 531), growTo(0.05F, 531, 524),
                                 call([this] { finishAction(); })}));
    for (const auto& node : {_topLine, _upperText, _lowerText}) node->runAction(slide(167, 179, 155));
    for (const auto& node : {_bottomLine, _icon}) node->runAction(slide(-162, -171, -153));
    _details->setVisible(true);
    _details->setOpacity(0);
    _details->runAction(fadeIn(0.166F));
    _detailGround->setScale(1, 0.1F);
    _detailGround->runAction(
        sequence({delay(0.083F), scaleTo(0.083F, 1, 1), scaleTo(0.05F, 1, 1.1F), scaleTo(0.033F, 1, 1)}));
}

void BattleResultLayer::finishAction() {
    constexpr int FirstTimes = 5, LaterTimes = 4;
    constexpr float Pause = 3;
    _isAction = false;
    showShareButton(true);
    if (!_tip) return;
    _tip->runAction(sequence({scaleTo(0.21F * Pace, 1), scaleTo(0.033F * Pace, 1.03F), scaleTo(0.033F * Pace, 1),
                              call([this] { rockTip(FirstTimes); })}));
    runAction(forever(sequence({delay(Pause), call([this] { rockTip(LaterTimes); })})));
}

void BattleResultLayer::rockTip(int times) {
    std::vector<Action> turns;
    for (int i = 0; i < times; ++i) turns.push_back(rotateTo(0.05F * Pace, i % 2 == times % 2 ? -5 : 5));
    turns.push_back(rotateTo(0.05F * Pace, 0));
    _tip->runAction(sequence(std::move(turns)));
}

void BattleResultLayer::onClickClose() {
    if (_isAction) return;
    const auto kept = shared_from_this();
    const auto removed = std::move(_removeFunc);
    const bool isOver = _data.isVictory() || !GameManager::isObserving();
    removeFromParent();
    if (removed) removed();
    if (isOver) EventManager::dispatchEvent(EXIT_OBSERVE{});
}

void BattleResultLayer::giveWay() {
    if (_sharing) _sharing->close();
    removeFromParent();
}

void BattleResultLayer::_OnClickShare() {
    showShareButton(false);
    _shareGround->setVisible(true);
    Director::captureScreen(std::string(ShareCaptureFile),
                            [self = Weak<BattleResultLayer>(this)](bool isSaved, const std::string&) {
                                if (!self) return;
                                self->showShareButton(true);
                                if (!isSaved) return;
                                const auto sharing = BattleResultShareLayer::create();
                                sharing->popup();
                                self->_sharing = sharing;
                            });
}

void BattleResultLayer::showShareButton(bool shown) {
    if (_share) _share->setVisible(shown);
    _wayOn->setVisible(shown);
    if (_tip) _tip->setVisible(shown && _data.isDoubleUp());
}

void BattleResultLayer::receiveShared() {
    Toast::show("tip_share_sucess");
    _data.sendShareGoldDoubleUp();
    if (_tip) _tip->setVisible(false);
}

} // namespace classic
