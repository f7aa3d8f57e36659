// One mail in the mailbox's list.
#pragma once

#include "engine/Node.h"

class Label;
class UIButton;
namespace record {
struct Mail;
}

class MailCell : public Node {
public:
    static constexpr Size Room{272, 96};

    explicit MailCell(std::function<void(int mailId)> onTap);

    void UpdateCell(const record::Mail& mail, bool isSelect);

private:
    int _mailId = 0;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<Label> _title;
    std::shared_ptr<Label> _date;
    std::shared_ptr<Node> _readMark;
};
