// The first page of the older profile: who the player is, and the ranks reached alone and in a pair. The local player
// can change name and signature here.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "engine/Node.h"

class UILanguageLabel;

struct ProfileInfo {
    struct Rank {
        int grade = 11; // tier x 10 + division, from the lowest
        int score = 0;
    };

    record::UserInfo user;
    Rank solo, duo;
};

class ProfileCardPage : public Node {
public:
    explicit ProfileCardPage(const ProfileInfo& info);

private:
    void addPerson(Node& board, const record::UserInfo& user);
    void addLevel(Node& board, const record::UserInfo& user);
    void addOwnButtons(Node& board);
    void showSignature(const std::string& signature);

    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _signature;
};
