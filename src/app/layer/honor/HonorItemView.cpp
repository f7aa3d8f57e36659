#include "app/layer/honor/HonorItemView.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/honor/HonorPicture.h"
#include "app/layer/honor/HonorRankMedal.h"
#include "app/layer/honor/progress/HonorProgressScale.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/TextTools.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
using HonorDefine::ItemState;

constexpr Size SmallBoard{176, 137}, NormalBoard{218, 183}, BigBoard{352, 116};
constexpr float BoardFoot = HonorItemView::BarY + 62;
constexpr float Middle = HonorItemView::CellSize.width / 2;
constexpr Size BackRoom{186, 160};
} // namespace

HonorItemView::HonorItemView(std::function<void(const Item&)> onClaim) : _onClaim(std::move(onClaim)) {
    setSize(CellSize);
}

bool HonorItemView::_IsBig() const { return _data->Info() && _data->Info()->board == HonorDefine::Size::Big; }
bool HonorItemView::_IsReached() const {
    return _data->State() == ItemState::Complete || _data->State() == ItemState::CompleteWait;
}
bool HonorItemView::_CanTurn() const { return _data->State() == ItemState::None && !_IsBig(); }

void HonorItemView::SetData(const Item& item) {
    _data = item;
    _state = item->state.bind([this](ItemState) { _Build(); });
    _Build();
}

void HonorItemView::_Build() {
    removeAllChildren();
    _isFlippedX = _runing = false;
    _describe.reset();
    if (!_data->Info()) logError("info == nil id: {}", _data->Id());
    _AddScale();
    _AddBoard();
    _AddContent();
    _AddTags();
    _AddNextTarget();
    PlayEffect();
}

// The first reward of a rank shows the rank's medal on the bar.
void HonorItemView::_AddScale() {
    const bool hasMedal = _data->MedalType() != 0;
    addChild(std::make_shared<HonorProgressScale>(_data->Cups(), !hasMedal), Vec2{Middle, BarY});
    if (!hasMedal) return;
    addChild(HonorRankMedal::Create(_data->MedalType(), _data->MedalLevel()),
             {.at = Vec2{Middle, BarY}, .scale = _data->MedalLevel() > 1 ? 0.64f : 0.8f});
    addChild(label(_data->Cups(), {30, Colors::White, 3}), Vec2{Middle, BarY - 76});
}

void HonorItemView::_AddBoard() {
    const bool isOwned = _data->State() == ItemState::Owned;
    _board = _IsBig() ? BigBoard : isOwned ? SmallBoard : NormalBoard;
    const auto face = Node::create(_board);
    face->setAnchor(Anchor::Center);
    face->addChild(NineSlice::create(_IsReached() ? "#honor_btn_2.png" : "#honor_btn_1.png", _board), _board.center());
    const auto button =
        addChild(ButtonFactory::faceButton(face, [this] { OnClick(); }),
                 {.at = Vec2{Middle, BoardFoot + _board.height / 2}, .name = fmt::format("reward{}", _data->Index())});
    button->setButtonSize(_board.width, _board.height + 100);
    button->enableEffect(_data->State() != ItemState::CompleteWait);
    _button = button;
    _btnNode = face;
}

void HonorItemView::_AddContent() {
    const auto content = _btnNode->addChild(Node::create(), {.at = _board.center(), .z = 1});
    _item = content;
    if (!_data->Info()) {
        content->addChild(label("?", Style::Banner));
        return;
    }
    const auto picture = createHonorPicture(*_data);
    if (_IsBig()) {
        if (picture) content->addChild(picture, Vec2{0, -8});
        const auto caption =
            row({label("解锁:", Style::Heading), label(ReadyText(honorName(*_data)), Style::Heading)}, 8);
        // The mark of a claimed reward takes the right edge.
        scaleToFit(*caption, {BigBoard.width - (_data->State() == ItemState::Owned ? 66 : 30), 40});
        content->addChild(caption, Vec2{0, -26});
        return;
    }
    const auto count = createHonorCount(*_data);
    if (picture) content->addChild(picture, Vec2{0, count ? 16.f : 4.f});
    if (count) content->addChild(count, Vec2{0, -60});
    if (_data->State() == ItemState::Owned) content->setScale(0.8f);
}

void HonorItemView::_AddTags() {
    if (_data->State() == ItemState::Owned)
        _btnNode->addChild(Sprite::create("#honor_complete_tag.png"), {.at = _board.at({0.97f, 0.5f}), .z = 2});
    if (_CanTurn()) _btnNode->addChild(Sprite::create("#honor_tip_tag.png"), {.at = _board.at({0.95f, 0.93f}), .z = 2});
}

void HonorItemView::_AddNextTarget() {
    if (!_data->IsNextTarget()) return;
    const float above = _IsBig() ? 155 : 34;
    _nextTarget = addChild(label("下一目标", {48, Palette::Gold, 4}, CellSize.width - 40),
                           Vec2{Middle, BoardFoot + _board.height + above});
}

void HonorItemView::PlayEffect() {
    using namespace Actions;
    if (_effect) _effect->removeFromParent();
    _btnNode->stopAllActions();
    _btnNode->setScale(1);
    if (!_IsReached()) return;
    const auto glow =
        _btnNode->addChild(Sprite::create("#honor_effect_1.png"),
                           {.at = _board.center() + Vec2{0, _IsBig() ? 60.f : 0.f}, .scale = 1.6f, .z = -1});
    _effect = glow;
    glow->runAction(forever(sequence({rotateTo(4, 180), rotateTo(4, 360)})));
    const bool isWaiting = _data->State() == ItemState::CompleteWait;
    const auto breathe = [](int bright, int faint) {
        return forever(sequence({fadeTo(0.5f, bright), fadeTo(0.5f, faint), delay(0.05f)}));
    };
    glow->setOpacity(isWaiting ? 204 : 128);
    glow->runAction(isWaiting ? breathe(204, 51) : breathe(102, 51));
    if (isWaiting) _btnNode->runAction(forever(sequence({scaleTo(0.5f, 1.06f), scaleTo(0.5f, 0.9f), delay(0.05f)})));
}

void HonorItemView::OnClick() {
    if (_data->State() == ItemState::CompleteWait) return _onClaim(_data);
    if (_data->State() == ItemState::Complete) return Toast::show("ClaimInOrder");
    if (_CanTurn()) Flipped();
}

void HonorItemView::Flipped() {
    using namespace Actions;
    if (std::exchange(_runing, true)) return;
    const bool toBack = !_isFlippedX;
    if (_nextTarget) _nextTarget->setVisible(!toBack);
    _btnNode->runAction(sequence({scaleTo(0.1f, 0, 1.1f), call([this, toBack] { _ShowBack(toBack); }),
                                  scaleTo(0.1f, toBack ? -1 : 1, 1), call([this] { _runing = false; })}));
}

void HonorItemView::_ShowBack(bool shown) {
    _isFlippedX = shown;
    _item->setVisible(!shown);
    if (!_describe) {
        const HonorDefine::Item* info = _data->Info();
        const auto texts = i18n::getLuckyPrizeInfo(info && info->i18nId ? info->i18nId : _data->Id());
        const std::string text = texts ? texts->name + ": " + texts->description : i18n::getItemInfo(_data->Id()).name;
        const auto words = paragraph(ReadyText(replaceAll(text, "{1}", std::to_string(_data->Count()))),
                                     {18, Colors::White, 1}, BackRoom, Align::Center);
        _describe = _btnNode->addChild(words, {.at = _board.center(), .anchor = Anchor::Center, .z = 1});
        _describe->setScaleX(-_describe->scaleX()); // the board is mirrored
        const std::string name = texts ? texts->name : "";
        EventDataStatistics::event("clickHonorInfo", Json::object({{"type", name}}));
    }
    _describe->setVisible(shown);
}
