// Claims a prize that customer service hands over: the player leaves a contact, checks it once more, and pays.
#pragma once

#include <array>

#include "game/ui/dialog/SheetDialog.h"

class EditBox;
class ShootingShopItemVM;
class UILanguageLabel;

class ShootingExchangeDialog : public SheetDialog {
public:
    using Item = std::shared_ptr<ShootingShopItemVM>;

    static std::shared_ptr<ShootingExchangeDialog> Create(const Item& item) {
        return std::make_shared<ShootingExchangeDialog>(item);
    }

    explicit ShootingExchangeDialog(const Item& item);

    void SetEditMode() { _ShowPage(false); }
    void SetCommitMode();

private:
    struct Contact {
        std::shared_ptr<EditBox> box;
        std::shared_ptr<UILanguageLabel> check; // on the commit page
        std::string text;                       // as last submitted
    };

    void _AddContact(size_t index, float y);
    std::shared_ptr<Node> _AddPage(const char* heading, Color color, std::shared_ptr<Node> left,
                                   std::shared_ptr<Node> right);
    void _ShowPage(bool isCommit);
    void _OnClickReset();
    void _OnClickSubmit();
    void _OnClickSure();

    Item _item;
    std::shared_ptr<Node> _editPage;
    std::shared_ptr<Node> _commitPage;
    std::array<Contact, 3> _contacts; // phone, QQ, WeChat
    std::shared_ptr<Node> _phoneError;
};
