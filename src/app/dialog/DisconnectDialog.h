// Tells of a lost link, a failed login or the end of a match; its ok button retries, logs out or leads to the lobby.
#pragma once

#include "app/dialog/BaseDialog.h"

enum class DisconnectType { none, connectTcpTimeout, connectUdpTimeout, gameover, reLoginFailed, reLogin, repeatLogin };

class DisconnectDialog : public BaseDialog {
public:
    static constexpr bool MustBeAnswered = true;

    struct Data {
        DisconnectType type = DisconnectType::none;
        std::function<void(BaseDialog&)> sureCallback;
    };

    explicit DisconnectDialog(Data data);

    void sureCallback() override;

private:
    DisconnectType _type;
};
