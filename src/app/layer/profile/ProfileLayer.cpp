#include "app/layer/profile/ProfileLayer.h"

#include "app/layer/profile/ProfileBattleLogPage.h"
#include "app/layer/profile/ProfileInfoPage.h"
#include "app/layer/profile/ProfileSeasonPage.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Director.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr Size ProfileTab{190, 80};
constexpr float TabMargin = 14;

} // namespace

void ProfileLayer::Open(const record::UserInfo& profile) {
    G_ViewManager::Push(std::make_shared<ProfileLayer>(profile));
}

ProfileLayer::ProfileLayer(const record::UserInfo& profile)
    : ProfileLayer(profile.userId, {std::make_shared<ProfileInfoPage>(profile), std::make_shared<ProfileSeasonPage>(),
                                    std::make_shared<ProfileBattleLogPage>()}) {}

ProfileLayer::ProfileLayer(int64_t userId, const std::vector<std::shared_ptr<Node>>& pages)
    : StackView("hide"), _userId(userId) {
    _frame = addChild(PageFrame::create("profile_record", [] { G_ViewManager::Pop(); }));
    _content = addChild(Node::create(), Director::center());
    for (const auto& page : pages) addPage(page);
    RadioGroup::Params tabs{.buttons = {{"base_profile"}, {"profile_history"}, {"record"}},
                            .buttonSize = ProfileTab,
                            .direction = Direction::Vertical,
                            .space = 10,
                            .eventHandler = [this](int tag) {
                                if (tag != _shownPage) switchToListLayer(tag);
                            }};
    tabs.normal.label.size = tabs.selected.label.size = 30;
    _tabs = RadioGroup::create(tabs);
    const Rect body = PageFrame::body();
    _content->addChild(_tabs,
                       pinTo(Rect{body.origin() - Director::center(), body.size()}, Anchor::TopLeft, {TabMargin, 20}));
    switchToListLayer(1);
}

void ProfileLayer::addPage(const std::shared_ptr<Node>& page) {
    Rect room = PageFrame::body();
    const float left = ProfileTab.width + 2 * TabMargin;
    room = {room.x + left, room.y + 10, room.width - left - TabMargin, room.height - 20};
    scaleToFit(*page, room.size());
    page->setScale(std::min(page->scaleX(), 1.f));
    _pages.push_back(_content->addChild(page, {.at = room.center() - Director::center(), .anchor = Anchor::Center}));
}

void ProfileLayer::switchToListLayer(int tag) {
    _shownPage = tag;
    _tabs->setHighlightedByIndex(tag);
    for (int page = 1; page <= std::ssize(_pages); ++page) _pages[page - 1]->setVisible(page == tag);
    if (tag == 2) SendCG_SEASON_DETAIL({_userId});
    if (tag == 3) SendCG_BATTLE_LOGS({_userId});
}
