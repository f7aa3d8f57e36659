#include "app/layer/rank/RankLayerRow.h"

#include "app/ui/NodeTaps.h"
#include "app/utility/UserInfo.h"
#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ProfileView.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"

namespace classic {

namespace {
constexpr float RowGap = 3;
constexpr float MemberPitch = 40;
constexpr Size PlaceSquare{46, 46};
constexpr Color OwnColor = Color::hex(0xd24f00);
} // namespace

std::shared_ptr<Node> RankLayerRow::createBackground(float rowHeight) {
    const auto background = NineSlice::create("#oneself_bg.png", {Width, rowHeight});
    background->setColor(Color::hex(0x27305a));
    return background;
}

RankLayerRow::RankLayerRow(const record::RankInfo& info, const std::string& record, float rowHeight) {
    setSize({Width, rowHeight + RowGap});
    const float middle = height() / 2;
    addChild(createBackground(rowHeight), size().center());
    addChild(ColorRect::create(Color::hex(0x4f73b2), PlaceSquare),
             {.at = Vec2{PlaceX, middle}, .anchor = Anchor::Center});
    addChild(label(info.rank, Style::Body, PlaceSquare.width - 4), Vec2{PlaceX, middle})->setSkewX(8);

    const bool isOwn = std::ranges::count(info.users, UserInfo::getUserId(), &record::RankUser::userId) > 0;
    const TextStyle style = Style::Body.in(isOwn ? OwnColor : Colors::White);
    float y = middle + MemberPitch / 2 * static_cast<float>(std::ssize(info.users) - 1);
    for (const record::RankUser& user : info.users) {
        addChild(G_PhotoCache::CreateHead(user.photos, info.users.size() > 1 ? 30 : 47), Vec2{HeadX, y});
        addChild(label(ReadyText(user.nickName), style, NameRoom), {.at = Vec2{NameX, y}, .anchor = Anchor::Left});
        y -= MemberPitch;
    }
    addChild(label(ReadyText(record), style, RecordRoom), Vec2{RecordX, middle});
    if (info.users.empty()) return;
    addOnClick(*this,
               [userId = info.users.front().userId](const Touch&) { Popup::Enqueue(ProfileView::Create(userId)); });
}

} // namespace classic
