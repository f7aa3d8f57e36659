// A player's full profile, the own or somebody else's, on three pages: who it is, the season and the latest matches.
//     ProfileLayer::Open(reply.user);
#pragma once

#include "game/ui/main/StackView.h"

class ProfileBattleLogPage;
class ProfileSeasonPage;
class RadioGroup;

namespace record {
struct UserInfo;
}

class ProfileLayer : public StackView {
public:
    // Puts it on top of the main view's stack, from which it takes itself.
    static void Open(const record::UserInfo& profile);

    explicit ProfileLayer(const record::UserInfo& profile);

    // From 1. The season and the matches are asked for anew each time.
    void switchToListLayer(int tag);

protected:
    void onEnterTransitionFinish() override;

private:
    static constexpr int PageCount = 3;

    static void closeSelector();
    void addPage(std::shared_ptr<Node> page);

    int64_t _userId;
    int _shownPage = 1;
    std::shared_ptr<RadioGroup> _tabs;
    std::vector<std::shared_ptr<Node>> _pages;
    std::shared_ptr<ProfileSeasonPage> _season;
    std::shared_ptr<ProfileBattleLogPage> _battleLog;
};
