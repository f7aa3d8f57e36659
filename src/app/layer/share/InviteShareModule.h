// What inviting friends and sharing battles bring: two ladders of gifts, and gold for the first share.
//
//     GetInviteShareInstance().open(); // asks the server, then shows the page
#pragma once

#include <vector>

#include "app/messages_cn/RewardRecords.h"
#include "engine/Signal.h"

struct GC_DAILY_SHARE;
struct GC_GET_SHARE_INFO;

// A gift that the server sends by itself once the player has made enough progress.
class InviteShareItemData {
public:
    enum class State { None, Normal, Receive };

    InviteShareItemData(const record::BoxItem& gift, int now) : _gift(gift), _nowProgress(now) {}

    const record::BoxItem& getInfo() const { return _gift; }
    int getCount() const { return _gift.count; }
    int getProgress() const { return _gift.quality; }
    int getNow() const { return _nowProgress; }
    State getState() const { return getNow() >= getProgress() ? State::Receive : State::Normal; }

private:
    record::BoxItem _gift;
    int _nowProgress;
};

struct InviteShareItemListData {
    void setSource(const std::vector<record::EventReward>& groups, int now);

    const char* title; // a text key
    std::vector<InviteShareItemData> list = {};
};

class InviteShareManager {
public:
    InviteShareManager();

    // Asks the server without opening the page. The answer sets the red dot on the lobby's button.
    void sendPlullItems();
    void open();
    // Tells the server of a finished share. The server pays for the first one.
    void sendDailyShare();

    const InviteShareItemListData& getRegist() const { return _registRewards; }
    const InviteShareItemListData& getFight() const { return _fightRewards; }
    int getShareGold() const { return _shareGold; }
    int getShareCount() const { return _shareCount; }

    // Uses "weapon/inviteShare.json" as the server's answer.
    void debug();

private:
    void receiveDataList(const GC_GET_SHARE_INFO& info);
    void receiveShare(const GC_DAILY_SHARE& reply);

    bool _isOpen = false; // the next answer opens the page
    int _shareCount = 0;
    int _shareGold = 0;
    InviteShareItemListData _fightRewards{"invite_tips_1"};
    InviteShareItemListData _registRewards{"invite_tips_2"};
    Connections _replies;
};

InviteShareManager& GetInviteShareInstance();
