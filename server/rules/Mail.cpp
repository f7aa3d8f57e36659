// Mail and gift codes. A code's gifts come by mail.
#include "server/rules/Mail.h"

#include "engine/Clock.h"
#include "engine/Find.h"
#include "game/Enums.h"
#include "server/rules/Equipment.h"
#include "server/rules/Guns.h"
#include "server/rules/Power.h"
#include "server/rules/Rewards.h"

namespace server {
namespace {

constexpr int64_t MailLife = int64_t{30} * 24 * 3600 * 1000; // milliseconds
constexpr int Read = 1;

struct GiftCode {
    int id;
    std::string_view code;
    int64_t lastSecond; // since the Unix epoch; 0: it never ends
    std::vector<record::MailItem> items;
};

const std::vector<GiftCode>& giftCodes() {
    static const std::vector<GiftCode> codes{
        {1, "HELLO-RANGER", 0, {{ItemType::GOLD, ItemType::GOLD, 2000}, {ItemType::GEM, ItemType::GEM, 20}}},
        {2, "FIRST-SNOW", 1, {{ItemType::GOLD, ItemType::GOLD, 500}}},
    };
    return codes;
}

// Gifts wait until they are claimed.
bool isExpired(const record::Mail& mail) {
    const bool holdsGifts = !mail.items.empty() && mail.readState != Read;
    return !holdsGifts && mail.sendTime + MailLife < Clock::nowMs();
}

// If the gift is in the list already, only its count grows.
template <class Gift>
void addTo(std::vector<Gift>& gifts, const Gift& gift) {
    const auto same = std::ranges::find_if(
        gifts, [&gift](const Gift& known) { return known.itemType == gift.itemType && known.id == gift.id; });
    same == gifts.end() ? gifts.push_back(gift) : void(same->count += gift.count);
}

record::Mail* mailOf(Account& account, int64_t id) { return findIn(account.mails, id, &record::Mail::id); }

void listMail(Player& player, const CG_MAIL_LIST&) {
    std::erase_if(player.account.mails, isExpired);
    GC_MAIL_LIST list{player.account.mails};
    for (record::Mail& mail : list.mailList) {
        if (mail.content == "WelcomeMail" && Guns::serve(player)) mail.content = "WelcomeMailOlder";
        for (const record::MailItem& item : std::exchange(mail.items, {})) {
            const record::Reward gift = usefulTo(player, {item.id, item.itemType, item.count});
            enclose(mail, {gift.id, gift.itemType, gift.count});
        }
    }
    player.send(list);
}

// A mail with gifts stays unread until they are claimed.
void readMail(Player& player, const CG_READ_MAIL& request) {
    record::Mail* mail = mailOf(player.account, request.mailId);
    if (!mail || !mail->items.empty() || std::exchange(mail->readState, Read) == Read) return;
    player.send(GC_MAIL_STATE{mail->id, Read});
}

std::string refusalOfClaim(const Player& player, const record::Mail* mail) {
    if (!mail || mail->items.empty()) return "InvalidRequest";
    if (mail->readState == Read) return "MailClaimed";
    int pieces = 0;
    for (const record::MailItem& item : mail->items) {
        const record::Reward gift = usefulTo(player, {item.id, item.itemType, item.count});
        pieces += gift.itemType == ItemType::EQUIP ? gift.count : 0;
    }
    return pieces > 0 && pieces > freeBagCells(player.account) ? "您的背包已满" : "";
}

void claimMail(Player& player, const CG_RECEIVE_MAIL_ITEM& request) {
    Account& account = player.account;
    record::Mail* mail = mailOf(account, request.mailId);
    const std::string refusal = refusalOfClaim(player, mail);
    if (!refusal.empty()) return player.send(refuseReward(player, refusal));
    mail->readState = Read;
    std::vector<record::Reward> rewards;
    for (const record::MailItem& item : mail->items)
        rewards.push_back({.id = item.id, .itemType = item.itemType, .count = item.count});
    GC_GET_REWARD paid = payReward(player, rewards);
    // Things that are owned already have become gems, which are shown as one gift.
    for (const record::Reward& gift : std::exchange(paid.rewards, {})) addTo(paid.rewards, gift);
    player.send(paid);
    updateForce(account);
    player.send(GC_MAIL_STATE{request.mailId, Read});
}

void removeReadMail(Player& player, const CG_REMOVE_MAIL_READ&) {
    GC_REMOVE_MAIL_READ reply;
    for (const record::Mail& mail : player.account.mails) {
        if (mail.readState == Read) reply.mailId.push_back(mail.id);
    }
    std::erase_if(player.account.mails, [](const record::Mail& mail) { return mail.readState == Read; });
    player.send(reply);
}

// The client shows the reason as it is: no text key.
void redeemCode(Player& player, const CG_CDK_EXCHANGE& request) {
    const auto refuse = [&](const char* reason) { player.send(GC_CDK_EXCHANGE{reason}); };
    const auto code = std::ranges::find(giftCodes(), request.cdKCode, &GiftCode::code);
    if (code == giftCodes().end()) return refuse("There is no such code");
    if (code->lastSecond && code->lastSecond < Clock::nowSeconds()) return refuse("This code has expired");
    std::vector<int>& used = player.account.usedGiftCodes;
    if (std::ranges::count(used, code->id)) return refuse("You have used this code already");
    used.push_back(code->id);
    player.send(GC_CDK_EXCHANGE{});
    writeMail(player, {.title = "GiftCodeMailTitle", .content = "GiftCodeMail", .items = code->items});
}

} // namespace

void fileMail(Account& account, record::Mail mail) {
    if (isBot(account)) return; // it never reads any
    mail.id = ++account.mailsWritten;
    mail.sendTime = Clock::nowMs();
    mail.readState = 0;
    account.mails.push_back(std::move(mail));
}

void writeMail(Player& player, record::Mail mail) {
    fileMail(player.account, std::move(mail));
    player.send(GC_NO_READ_MAIL{});
}

void enclose(record::Mail& mail, const record::MailItem& gift) { addTo(mail.items, gift); }

void writeWelcome(Account& account) {
    fileMail(account, {.title = "WelcomeMailTitle",
                       .content = "WelcomeMail",
                       .items = {{ItemType::GOLD, ItemType::GOLD, 1000},
                                 {ItemType::ORE, ItemType::ORE, 100},
                                 {6003, ItemType::SKYDIVING, 1}}});
}

void answerMail(World& world) {
    world.on<CG_MAIL_LIST>(listMail);
    world.on<CG_READ_MAIL>(readMail);
    world.on<CG_RECEIVE_MAIL_ITEM>(claimMail);
    world.on<CG_REMOVE_MAIL_READ>(removeReadMail);
    world.on<CG_CDK_EXCHANGE>(redeemCode);
}

} // namespace server
