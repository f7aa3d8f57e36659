#include "game/ui/dialog/real/RealNameEditBox.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/JVAuthorization.h"
#include "app/utility/AskServer.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/Utf8.h"
#include "game/ClientConfig.h"
#include "game/ui/dialog/FormField.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/BackKey.h"

namespace {
// Longer than any valid entry, so that no box cuts a wrong one down to a valid one.
constexpr size_t LongestEntry = 32;

bool isRealName(std::string_view text) {
    const size_t length = Utf8::length(text);
    return length >= 2 && length <= 5 &&
           std::none_of(text.begin(), text.end(), [](unsigned char c) { return c < 0x80; });
}

bool isIdentityNumber(std::string_view text) { return text.size() == 15 || text.size() == 18; }

struct Row {
    std::string_view name;
    int icon;
    const char* hint;
    bool (*holds)(std::string_view);
};

constexpr Row Rows[] = {
    {"realName", 1, "请输入真实姓名", isRealName},
    {"idCard", 3, "请填写真实有效身份证", isIdentityNumber},
    {"phoneNum", 2, "请填写真实有效手机号", isMobileNumber},
};
} // namespace

RealNameEditBox::RealNameEditBox() : RealNameStep("实名认证", {698, 620}) {
    AddToRoot(
        BitmapLabel::create({.text = i18n::text("根据相关规定要求，游戏用户需要使用有效身份信息进行实名认证。"
                                                "若不完成认证，将会受到游戏时长与在线时段的限制，为了您的游戏体验！"),
                             .font = "fonts/real_name.fnt",
                             .maxWidth = 760}),
        {.at = Vec2{0, 145}, .scale = 0.75f});
    for (size_t row = 0; row < _boxes.size(); ++row) _AddRow(row);
    AddAgreeButton("提交");
    onBackKey(*this, [this] {
        if (HasClose()) OnClose(); // never submits the form
    });
}

void RealNameEditBox::_AddRow(size_t row) {
    const float y = 45 - 72 * static_cast<float>(row);
    AddToRoot(Sprite::create(fmt::format("#main_realname_{}.png", Rows[row].icon)), {.at = Vec2{-245, y}});
    _boxes[row] = AddToRoot(createFormField({.width = 480,
                                             .placeholder = Rows[row].hint,
                                             .maxLength = LongestEntry,
                                             .returnKey = EditBox::ReturnKey::Done,
                                             .onEnded = [this, row] { _CheckRow(row); }}),
                            {.at = Vec2{35, y}, .name = Rows[row].name});
}

bool RealNameEditBox::_CheckRow(size_t row) const {
    const bool holds = Rows[row].holds(_boxes[row]->getText());
    if (!holds) Toast::show(Rows[row].hint);
    return holds;
}

void RealNameEditBox::_OnClickAgree() {
    for (size_t row = 0; row < _boxes.size(); ++row) {
        if (!_CheckRow(row)) return;
    }
    const CG_IDCARD_VALIDATE entries{.verify = G_ClientConfig::values().IsRealVerify,
                                     .realName = _boxes[0]->getText(),
                                     .idCard = _boxes[1]->getText(),
                                     .phoneNum = _boxes[2]->getText()};
    // Keeps the form alive for the reply, which counts even if the player has closed the form.
    const auto form = std::static_pointer_cast<Dialog>(shared_from_this());
    askServer<GC_IDCARD_VALIDATE>(entries, [form](const GC_IDCARD_VALIDATE& reply) {
        MainViewModule& main = MainViewModule::get();
        reply.success == 1 ? main.OnValidateSuccess(reply, *form) : main.OnValidateFail(reply, *form);
    });
}
