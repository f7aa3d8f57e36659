// The full profile of the local player or another one, on three pages: who it is, the season and the latest matches.
//     ProfileLayer::Open(reply.user);
#pragma once

#include "game/ui/main/StackView.h"

class PageFrame;
class RadioGroup;

namespace record {
struct UserInfo;
}

class ProfileLayer : public StackView {
public:
    // Pushes the profile onto the main view's stack. The profile closes itself.
    static void Open(const record::UserInfo& profile);

    explicit ProfileLayer(const record::UserInfo& profile);

    // `tag` counts from 1. The season and the matches are requested again each time.
    void switchToListLayer(int tag);

protected:
    // For another set of three pages, each as large as the usual ones.
    ProfileLayer(int64_t userId, const std::vector<std::shared_ptr<Node>>& pages);

    PageFrame& frame() const { return *_frame; }
    // Holds the tabs and the pages; its origin is the middle of the screen.
    Node& content() const { return *_content; }

private:
    void addPage(const std::shared_ptr<Node>& page);

    int64_t _userId;
    int _shownPage = 1;
    std::shared_ptr<PageFrame> _frame;
    std::shared_ptr<Node> _content;
    std::shared_ptr<RadioGroup> _tabs;
    std::vector<std::shared_ptr<Node>> _pages;
};
