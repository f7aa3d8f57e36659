#include "game/rank/selectUserLayer.h"

#include "app/layer/Toast.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ProfileView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size PickerSize{166, 170};
constexpr Size UserButtonSize{150, 55};
constexpr Size NameRoom{146, 44};

void openCard(int64_t userId) {
    if (userId == UserInfo::getUserId()) return Toast::show("这是您");
    Popup::Enqueue(ProfileView::Create(userId));
}
} // namespace

selectUser::selectUser(const std::vector<record::RankUser>& users) {
    InitRoot(false);
    RegisterClickSpaceHandler([this] { OnClose(); });
    AddToRoot(ButtonFactory::touchButton(PickerSize));
    AddToRoot(Sprite::create("#rank_info.png"));
    AddToRoot(label("查看资料", {18}, PickerSize.width - 20), {.at = Vec2{0, 64}});
    float y = 15;
    for (const record::RankUser& user : users) {
        const auto face = Sprite::create("#rank_button5.png");
        const auto name = face->addChild(paragraph(ReadyText(user.nickName), {18}, NameRoom, Align::Center),
                                         UserButtonSize.center() + Vec2{0, 3});
        name->setLineBreakWithoutSpace(true);
        AddToRoot(ButtonFactory::faceButton(face, [userId = user.userId] { openCard(userId); }), {.at = Vec2{0, y}});
        y -= 60;
    }
}
