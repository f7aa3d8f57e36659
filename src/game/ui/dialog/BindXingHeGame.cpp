#include "game/ui/dialog/BindXingHeGame.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/utility/AccountWeb.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Json.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/BindAuccessDialog.h"
#include "game/ui/dialog/FormField.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr float HeadSide = 88;

constexpr std::pair<int, const char*> Reasons[] = {
    {10002, "参数传递错误"}, {50001, "签名错误"},         {50002, "要发送的奖励不存在"},
    {50003, "用户不存在"},   {50004, "奖励不能重复发送"},
};

LocalText reasonOf(int errcode) {
    for (const auto& [code, reason] : Reasons) {
        if (code == errcode) return reason;
    }
    return "未知错误";
}

// The partner's service writes some numbers as texts, and the other way round.
int64_t wholeNumber(const Json& value) { return Json::parse(value.toText()).value_or(Json()).asLong(); }

std::optional<CG_USER_BOUND_LEYUAN> readPlayer(const Json& data) {
    if (!data.isObject()) return std::nullopt;
    return CG_USER_BOUND_LEYUAN{.boundtype = "1",
                                .pid = wholeNumber(data["id"]),
                                .uid = wholeNumber(data["uid"]),
                                .username = data["username"].toText(),
                                .avatar_url = data["avatar_url"].toText(),
                                .gender = static_cast<int>(wholeNumber(data["gender"])),
                                .marriage = data["marriage"].toText(),
                                .signature = data["signature"].toText(),
                                .birthday = data["birthday"].toText(),
                                .country = data["country"].toText(),
                                .province = data["province"].toText(),
                                .city = data["city"].toText(),
                                .voice_url = data["voice_url"].toText(),
                                .pretty_id = data["pretty_id"].toText()};
}
} // namespace

BindXingHeGame::BindXingHeGame() {
    InitRoot();
    AddBg("『星河乐园』绑定打榜");
    AddClose();
    const Placement avatar{.at = Vec2{0, 80}};
    AddToRoot(NineSlice::create("#pb_black_rounded.png", {HeadSide + 12, HeadSide + 12}), avatar);
    _head = AddToRoot(G_PhotoCache::CreateHead({}, HeadSide), avatar);
    _EditBox = AddToRoot(createFormField({.width = 380,
                                          .fontSize = 22,
                                          .placeholder = "请输入星河乐园ID",
                                          .maxLength = 11,
                                          .keyboard = EditBox::Keyboard::Phone}),
                         {.at = Vec2{-80, -30}, .name = "idBox"});
    AddToRoot(ButtonFactory::createNormalBlueLabelButton(
                  {146, 62}, "验证", [this] { _OnClickValidation(); }, 26),
              {.at = Vec2{197, -30}});
    AddAgreeButton("绑定", [this](Dialog&) { _OnClickBind(); });
}

bool BindXingHeGame::_HasId() const {
    if (_EditBox->getText().empty()) Toast::show("星河乐园ID不能为空");
    return !_EditBox->getText().empty();
}

void BindXingHeGame::_OnClickValidation() {
    if (!_HasId()) return;
    _PlayerData.reset();
    _head->SetUrl({});
    const std::string id = _EditBox->getText();
    GetXingHeGamePlayerInfo(id, [dialog = Weak<BindXingHeGame>(this), id](const std::string& body) {
        if (dialog) dialog->_OnLookedUp(id, body);
    });
}

void BindXingHeGame::_OnLookedUp(const std::string& id, const std::string& body) {
    const Json reply = Json::parse(body).value_or(Json());
    const int errcode = reply["errcode"].asInt(-1);
    _lookedUpId = id;
    _PlayerData = errcode == 0 ? readPlayer(reply["data"]) : std::nullopt;
    if (_PlayerData) return _head->SetUrl(_PlayerData->avatar_url);
    Toast::show({"获取失败：{1}", {ReadyText(reasonOf(errcode).resolve())}});
    _EditBox->setText({});
}

void BindXingHeGame::_OnClickBind() {
    if (!_HasId()) return;
    if (!_PlayerData || _EditBox->getText() != _lookedUpId) return Toast::show("请先获取验证信息");
    askServer<GC_USER_BOUND_LEYUAN>(*_PlayerData, [dialog = Weak<Dialog>(this)](const GC_USER_BOUND_LEYUAN& reply) {
        if (!reply.ErrMsg.empty()) return Toast::show("绑定失败：ID已绑定");
        UserInfo::setBoundly(1);
        EventManager::dispatchEvent(MainMenuSideLayout{});
        Announcements::showInLobby([] { Popup::Enqueue(BindAuccessDialog::Create()); });
        if (dialog) dialog->OnClose();
    });
}
