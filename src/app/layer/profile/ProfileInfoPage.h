// The profile's first page: who the player is, the trophies, guns and heroes. The local player can change name,
// signature and sex here; another player's page leads to the chat or sends a friend request.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "engine/Node.h"

class Sprite;
class UIButton;
class UILanguageLabel;
struct GC_RESET_SEX;

class ProfileInfoPage : public Node {
public:
    explicit ProfileInfoPage(record::UserInfo user);

private:
    // `identity` of the record.
    enum Identity { Own = 0, Friend = 1, Stranger = 2 };

    void addCupNode();
    void addBoards();
    void addPerson();
    void addPersonButtons(Node& block);
    void addSignature(Node& block);
    void setChangeSexVisible();
    void changeSex(int sex);
    void updateSex(int sex);
    void showSignature(const std::string& signature);
    void addFriend();
    void openChat();

    record::UserInfo _user;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _signature;
    std::shared_ptr<UIButton> _sexButton;
    std::shared_ptr<Sprite> _sexIcon;
    std::shared_ptr<Node> _changeSexLayer; // the chooser, made on first use
};
