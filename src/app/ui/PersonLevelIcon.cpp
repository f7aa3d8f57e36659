#include "app/ui/PersonLevelIcon.h"

#include <fmt/format.h>

#include "app/ui/LevelBadge.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"

namespace {
constexpr int AboveFrame = 1;
}

std::shared_ptr<PersonLevelIcon> PersonLevelIcon::create(std::optional<int> level) {
    return std::make_shared<PersonLevelIcon>(level.value_or(UserInfo::getLevel()));
}

PersonLevelIcon::PersonLevelIcon(int level) {
    addChild(Sprite::create("#pb_lv_icon_bg.png"));
    _texture = addChild(Sprite::create(), AboveFrame);
    _board = addChild(Sprite::create(), AboveFrame);
    addChild(Sprite::create("#pb_lv_icon_c.png"), AboveFrame);
    _numeral = addChild(Sprite::create(), Vec2{1, -33}, AboveFrame);
    setLevel(level);
}

void PersonLevelIcon::setLevel(int level) {
    level = std::max(level, 1);
    _texture->setPicture(fmt::format("#pb_lv_icon_texture_{}.png", getLVTextureType(level)));
    _board->setPicture(fmt::format("#pb_lv_icon_lv_{}.png", getLVBoardType(level)));
    _numeral->setPicture(fmt::format("#pb_lv_icon_num_{}.png", getLVRomeLv(level)));

    const int frame = getLVFrameType(level);
    if (frame > 1) {
        if (!_frame) _frame = addChild(Sprite::create());
        _frame->setPicture(fmt::format("#pb_lv_icon_frame_{}.png", frame));
    }
    if (_frame) _frame->setVisible(frame > 1);
}
