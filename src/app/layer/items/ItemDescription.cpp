#include "app/layer/items/ItemDescription.h"

#include "Settings.h"
#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "engine/Platform.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "host/Video.h"
#include "varogame/Look.h"

namespace {
constexpr Size VideoSize{698, 338};
constexpr float FirstDelay = 0.03f;
constexpr float ChangeDelay = 0.01f;
} // namespace

ItemDescription::ItemDescription(int showId) : _videoUrl(getVideoURL(showId)) {
    setSize(PanelSize);
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#main_panel.png", PanelSize), PanelSize.center());
    _stage = addChild(NineSlice::create("#ui_task_row.png", VideoSize),
                      Vec2{PanelSize.width / 2, PanelSize.height - 16 - VideoSize.height / 2});
    _stage->addChild(Skeleton::create("spine/videoLoading/load"), VideoSize.center())->play("animation", true);

    _picture = addChild(Sprite::create(), {.at = Vec2{92, 106}, .scale = 0.9f});
    const auto board = addChild(Sprite::create("#weapon_name_board.png"), Vec2{330, 164});
    _name = board->addChild(label("", Style::Heading, 190),
                            {.at = Vec2{board->width() / 2, board->height() * 0.6f}, .anchor = Anchor::Center});
    _description = addChild(paragraph("", Style::Body, {520, 100}), {.at = Vec2{180, 122}, .anchor = Anchor::TopLeft});
    keep(ItemDataManager::getInstance().selectItemData.selectData.bind(
        [this](const ItemDataManager::Item& selection) { updateDataSource(selection); }));
}

std::string ItemDescription::getVideoURL(int itemId) {
    return fmt::format("{}{}item_{}_{}.mp4", Settings::current().videoUrl,
                       IS_OVERSEAS() ? "video/items/" : "corvan/video/items/", itemId, i18n::getLangageFolder());
}

void ItemDescription::updateDataSource(const ItemDataManager::Item& selection) {
    if (!selection) return;
    _data = selection;
    updateUIByData();
}

void ItemDescription::updateUIByData() {
    _picture->setPicture(fmt::format("#weapon_{}_img.png", _data->itemId));
    _name->setMyString(_data->name);
    _description->setMyString(_data->description);
    _videoUrl = getVideoURL(_data->itemId);
    if (!_hasPlayer) return;
    if (Platform::isIos()) {
        Host::video().loadVideo(_videoUrl);
        Host::video().playVideo();
        return;
    }
    Host::video().pauseVideo();
    Host::video().setPlayerVisible(false);
    playAfter(ChangeDelay);
}

void ItemDescription::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    openPlayer();
}

void ItemDescription::openPlayer() {
    if (Platform::isDesktop()) return;
    const auto again = [self = Weak<ItemDescription>(this)] {
        if (self) self->videoCompleted();
    };
    _hasPlayer = Host::video().openPlayer(_stage->worldBox(), again);
    if (_hasPlayer) playAfter(FirstDelay);
}

void ItemDescription::onExit() {
    BaseLayer::onExit();
    if (std::exchange(_hasPlayer, false)) Host::video().closePlayer();
}

// Android's player starts again only after it has been hidden and shown.
void ItemDescription::playAfter(float delay) {
    after(delay, [this] {
        if (_isHidden) return;
        Host::video().setPlayerVisible(true);
        Host::video().loadVideo(_videoUrl);
        Host::video().playVideo();
    });
}

void ItemDescription::videoCompleted() {
    if (Platform::isIos()) {
        Host::video().playVideo();
        return;
    }
    Host::video().setPlayerVisible(false);
    playAfter(FirstDelay);
}

// The player lies over everything, so it must be hidden when another page covers this one.
void ItemDescription::update(float /*dt*/) {
    if (!_hasPlayer || _isHidden != isVisibleAll()) return;
    _isHidden = !_isHidden;
    Host::video().setPlayerVisible(!_isHidden);
}
