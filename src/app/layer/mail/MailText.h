// The right side of the mailbox: the chosen mail's title, text and gifts.
#pragma once

#include "engine/Node.h"

class ScrollView;
class Sprite;
namespace record {
struct Mail;
struct MailItem;
} // namespace record

class MailText : public Node {
public:
    static constexpr Size Room{712, 505};

    explicit MailText(std::function<void()> onGet);

    // If this mail is shown already, its text stays where it was scrolled to.
    void initMailTextByData(const record::Mail& mail);

private:
    void AddGifts(const record::Mail& mail);
    static std::shared_ptr<Sprite> RewardItem(const record::MailItem& item);
    static void SetRewardItemData(Sprite& cell, const record::MailItem& item);

    std::function<void()> _onGet;
    std::shared_ptr<ScrollView> _window;
    int _mailId = 0;
};
