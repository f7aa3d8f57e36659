// A row of the friends screen. In the list of friends it leads to the private chat, invites into the team and deletes;
// in the list of requests it answers them. A tap anywhere else opens the player's card.
#pragma once

#include "app/layer/friends/data/FriendsCellData.h"
#include "varogame/UIButton.h"

class PhotoHead;

class FriendsCell : public UIButton {
public:
    static constexpr Size CellSize{919, 96};

    static std::shared_ptr<FriendsCell> Create() { return std::make_shared<FriendsCell>(); }

    FriendsCell();

    void SetUI(const std::shared_ptr<FriendsCellData>& record);

private:
    std::shared_ptr<UIButton> _AddButton(std::shared_ptr<UIButton> button, float x, std::string_view name);
    void _ShowInvite();
    void _Invite();
    void _Delete() const;
    void _Answer(bool accept) const;

    std::shared_ptr<FriendsCellData> _data;
    std::shared_ptr<PhotoHead> _photo;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UIButton> deleteButton;
    std::shared_ptr<UIButton> chatButton;
    std::shared_ptr<Node> chatButtonRed;
    std::shared_ptr<UIButton> _inviteButton;
    std::shared_ptr<UIButton> acceptBtn;
    std::shared_ptr<UIButton> ignoreButton;
    // Kept as members, because the list takes its cells off the stage and uses them again.
    Connection _unread;
    Connection _team;
};
