// The first generation's mailbox: the mails on the left, and the chosen one with its gifts on the right. It shows the
// mails in the profile, and requests nothing. The lobbies open the newer `::MailLayer`.
//     G_ViewManager::Push(std::make_shared<classic::MailLayer>());
#pragma once

#include "game/ui/main/StackView.h"

class ListView;
namespace record {
struct Mail;
struct MailItem;
} // namespace record

namespace classic {

class MailLayer : public StackView {
public:
    MailLayer();

    // Chooses the first mail.
    void Show() override;

protected:
    void onEnterTransitionFinish() override;

private:
    // Builds the list again, and shows the chosen mail.
    void initMailList();
    std::shared_ptr<Node> createRow(const record::Mail& mail);
    void choose(int mailId);
    void initMailTextByData(const record::Mail& mail);
    void addText(const record::Mail& mail);
    void addGifts(const record::Mail& mail);
    void addClaimButton(const record::Mail& mail);
    static std::shared_ptr<Node> getPrizebyData(const record::MailItem& item);

    std::shared_ptr<Node> _board;
    std::shared_ptr<ListView> listView;
    std::shared_ptr<Node> rightbg;
    std::shared_ptr<Node> _emptyTip;
    int _chosenId = 0;
};

} // namespace classic
