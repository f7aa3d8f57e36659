// The mailbox over the lobby. It shows and changes the mails in the profile, so code that opens it must also request
// them from the server:
//
//     Add(MailLayer::Create())->show();
//     SendCG_MAIL_LIST();
#pragma once

#include <optional>

#include "app/layer/BaseLayer.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "varogame/BindTableView.h"

class MailCell;
class MailText;
struct CHANGE_MAIL_STATE;

class MailLayer : public BaseLayer {
public:
    static std::shared_ptr<MailLayer> Create() { return std::make_shared<MailLayer>(); }

    MailLayer();

    // To be called once.
    void show();

private:
    void onEnterTransitionFinish() override;
    void AddBoard();
    void initMailList();
    void AddLeftSide();
    // Copies the profile's mails, the unread and newest first.
    void Sort();
    void updateView();

    void _OnClickRead(int mailId);
    void _Select(int mailId);
    void _ShowStates();
    void _Unselect();
    void _OnClickGet();
    void _OnClickDelete();
    void _OnClickClose();

    void _RefreshMailList();
    void _RefreshDeleteMailRead(const GC_REMOVE_MAIL_READ& reply);
    void _RefreshUpdateMailCellState(const CHANGE_MAIL_STATE& change);

    std::shared_ptr<Node> _content; // centered on the screen, and smaller on a narrow one
    std::shared_ptr<Node> _emptyPanel;
    std::shared_ptr<Node> _leftSide;
    std::shared_ptr<Node> _placeholder;
    std::shared_ptr<MailText> _text;
    std::shared_ptr<BindTableView<record::Mail, MailCell>> _table;
    BindArray<record::Mail> _mailArray;
    std::optional<int> _selectID;
};
