// Binds the account to a player of the partner app: the id is looked up there, and its record goes to the game server.
#pragma once

#include <optional>

#include "app/messages_cn/userBound/UserBoundMessages.h"
#include "game/ui/dialog/Dialog.h"

class InputPanel;
class PhotoHead;

class BindXingHeGame : public Dialog {
public:
    static std::shared_ptr<BindXingHeGame> Create() { return std::make_shared<BindXingHeGame>(); }
    BindXingHeGame();

private:
    bool _HasId() const;
    void _OnClickValidation();
    void _OnLookedUp(const std::string& id, const std::string& body);
    void _OnClickBind();

    std::shared_ptr<InputPanel> _EditBox;
    std::shared_ptr<PhotoHead> _head;
    std::string _lookedUpId;
    std::optional<CG_USER_BOUND_LEYUAN> _PlayerData;
};
