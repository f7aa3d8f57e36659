#include "game/rank/RankCell.h"

#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "game/rank/data/RankLayerData.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float HeadSide = 44;
constexpr float EndWidth = 316;
// A touch that moves up or down by no more than this many points is still a tap.
constexpr float TapReach = 10;
} // namespace

RankPlayerLine::RankPlayerLine()
    : _head(addChild(G_PhotoCache::CreateHead({}, HeadSide), Vec2{RankColumns::Head, 0})),
      _name(addChild(label("", {24}, RankColumns::NameRoom),
                     {.at = Vec2{RankColumns::Name, 0}, .anchor = Anchor::Left, .name = "name"})) {}

void RankPlayerLine::SetUser(const std::string& photo, const std::string& nickName) {
    _head->SetUrl(photo);
    _name->setMyString(nickName);
}

std::shared_ptr<UIBMLabel> createRankValue() {
    return UIBMLabel::Create({.font = "fonts/force_normal.fnt", .size = 28});
}

void showRankTitle(Sprite& logo, int titleId, bool besideAward) {
    constexpr float Beside = 95, InPlace = -60;
    logo.setVisible(titleId != 0);
    if (titleId == 0) return;
    logo.setPicture(fmt::format("#title_logo_{}.png", titleId));
    logo.setX(RankColumns::Award - (besideAward ? Beside : InPlace));
}

RankCell::RankCell(float height, std::string_view ownFrame) {
    setSize({RankColumns::Width, height});
    const float middle = height / 2;
    _panel = addChild(NineSlice::create("#pb_white_rounded.png", size()), size().center());
    _panelEnd = addChild(NineSlice::create("#pb_white_rounded.png", {EndWidth, height}),
                         Vec2{RankColumns::Width - EndWidth / 2, middle});
    _place = addChild(std::make_shared<RankBadge>(), Vec2{RankColumns::Place, middle});
    _value = addChild(createRankValue(), Vec2{RankColumns::Value, middle});
    _award = addChild(RankAward::Create(), Vec2{RankColumns::Award, middle});
    _own = addChild(NineSlice::create(ownFrame, {RankColumns::Width, height + 8}),
                    {.at = size().center(), .z = 1, .name = "own"});
    // If the touch stops a scrolling list, the list takes it over at once, and it is no tap.
    const auto taken = [this](const Touch& touch) {
        if (touch.location == touch.start) _finger.disconnect();
    };
    setTouchHandler(
        {.began = [this](const Touch& touch) { return _OnTouch(touch); }, .cancelled = taken, .swallow = false});
}

void RankCell::_ShowEntry(const RankCellData& record, bool isOwn) {
    const int64_t rank = record.RankLevel.get();
    const RankMedal& medal = RankMedal::of(rank);
    _panel->setColor(medal.row);
    _panelEnd->setColor(medal.rowEnd);
    _place->SetRank(rank);
    _value->Set(record.Number.get());
    _own->setVisible(isOwn);
    const RankAwardData::Prizes awards = RankLayerDataManager::getInstance().AwardOf(rank);
    _award->setVisible(!awards.empty());
    _award->UpdataRankAward(awards);
}

// The list takes over the touch as soon as it scrolls, even within a tap's reach. So the row follows the finger itself.
bool RankCell::_OnTouch(const Touch& touch) {
    if (!hit(touch.location)) return false;
    _finger = Input::onTouch([this, finger = touch](TouchPhase phase, const Touch& now) {
        if (now.id != finger.id || phase == TouchPhase::Moved) return;
        _finger.disconnect();
        const bool isTap = std::abs(now.location.y - finger.location.y) <= TapReach;
        if (phase == TouchPhase::Ended && isTap && isVisibleAll()) Control::answerTap([&] { _OnTap(now.location); });
    });
    return true;
}
