// Shows short notices in the first generation's match, and how far a supply box is open.
#pragma once

#include <deque>

#include "app/layer/BaseLayer.h"
#include "engine/Audio.h"

class ProgressBar;
struct HIDE_OPENBOX_NOTICE;
struct SHOW_AIRDROP_NOTICE;
struct SHOW_OPENBOX_NOTICE;

namespace classic {

class NoticeLayer : public BaseLayer {
public:
    NoticeLayer();

protected:
    void onExit() override;

private:
    void receiveShowTextNotice(const std::string& text);
    void receiveShowAirDropNotice(const SHOW_AIRDROP_NOTICE& drop);
    void receiveShowOpenBoxNotice(const SHOW_OPENBOX_NOTICE& opening);
    void receiveHideOpenBoxNotice(const HIDE_OPENBOX_NOTICE& closing);
    void opened();

    std::deque<std::string> _texts; // waiting notices
    ActionId _textPause = ActionId::None;
    std::shared_ptr<Node> _progress;
    std::shared_ptr<ProgressBar> _bar;
    std::optional<int> _key; // of the box that is being opened
    SoundHandle _openSound;
};

} // namespace classic
