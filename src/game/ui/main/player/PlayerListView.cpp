#include "game/ui/main/player/PlayerListView.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/PageFrame.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/BindTableView.h"
#include "varogame/Look.h"

namespace {
constexpr Size ListSize{860, 560};
constexpr Size RowSize{860, 92};
constexpr float HeadSize = 70;

class PlayerListRow : public Node {
public:
    PlayerListRow() {
        setSize(RowSize);
        addChild(NineSlice::create("#ui_layer_info_bg.png", RowSize), RowSize.center());
        _name = addChild(label({}, Style::Body, 330), {.at = Vec2{110, 46}, .anchor = Anchor::Left});
        _deeds = addChild(label({}, Style::Note, 330), pinTo(*this, Anchor::Right, {30, 0}));
    }

    void Show(const record::ScenePlayerInfo& player) {
        if (_head) _head->removeFromParent();
        _head = addChild(G_PhotoCache::CreateHead(player.photos, HeadSize), Vec2{60, 46});
        _name->setMyString(player.nickName);
        _deeds->setStringByKey("PlayerDeeds", {player.cups, player.combats});
    }

private:
    std::shared_ptr<Node> _head;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _deeds;
};
} // namespace

PlayerListView::PlayerListView() {
    setSize(Director::size());
    addChild(PageFrame::create("PlayersNearby", [this] { removeFromParent(); }));
    _players.eventEnabled();
    const auto list = addChild(BindTableView<record::ScenePlayerInfo, PlayerListRow>::create(
                                   {.viewSize = ListSize, .cellSize = RowSize, .space = 6}),
                               {.at = PageFrame::body().center() - ListSize.center()});
    list->init(
        _players, [] { return std::make_shared<PlayerListRow>(); },
        [](PlayerListRow& row, const record::ScenePlayerInfo& player, CellPlace) { row.Show(player); });
    _empty = addChild(label("NobodyNearby", Style::Body), PageFrame::body().center());
    listen<GC_GET_SCENEPLAYER_LIST>(this, &PlayerListView::_OnReceiveList);
}

void PlayerListView::_OnReceiveList(const GC_GET_SCENEPLAYER_LIST& message) {
    _players.assign(message.players);
    _empty->setVisible(message.players.empty());
}
