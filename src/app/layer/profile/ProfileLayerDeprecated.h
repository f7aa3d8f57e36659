// The first generation's profile of the local player or another one. It was written for ranked seasons, and shows the
// ranks reached in them. The lobbies open the newer `::ProfileLayer`.
//     G_ViewManager::Push(std::make_shared<classic::ProfileLayer>(ProfileInfo{reply.user}));
#pragma once

#include "app/layer/profile/ProfileCardPage.h"
#include "app/layer/profile/ProfileLayer.h"

namespace classic {

class ProfileLayer : public ::ProfileLayer {
public:
    explicit ProfileLayer(const ProfileInfo& info);

    void Show() override;

    // --- What its pages may put beside a player.

    static void addFriend(int64_t userId);
    // Opens the private chat with a friend in place of the profile; does nothing for anybody else.
    static void chatSelector(int64_t userId);
    // A head whose taps also reach what lies under it.
    std::shared_ptr<Node> getPhotoBtn(const std::string& photo, int64_t userId) const;
    // The frame of the medal for a match, or "".
    static std::string getArchievementByData(int kills, int rank);

private:
    int64_t _shownUser;
};

} // namespace classic
