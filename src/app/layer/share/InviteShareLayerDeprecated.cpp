#include "app/layer/share/InviteShareLayerDeprecated.h"

#include "app/layer/share/InviteShareModule.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

InviteShareLayerDeprecated::InviteShareLayerDeprecated() : InviteShareLayer("bg_main_invite.png") {
    _page->addChild(Sprite::create("#main_invite_title.png"), Vec2{0, 262});
    _page->addChild(label("mail_send_tips", Style::Note), Vec2{0, 190});
    _AddRows({0, 97});
    _AddInviteButton({0, -226});
    const LocalText firstGold("invite_tips_3", {GetInviteShareInstance().getShareGold()});
    _AddFirstTips(label(firstGold, Style::Body.in(Palette::Gold), 560), {0, -170});
}
