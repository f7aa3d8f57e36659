// Shows how the first generation's match ended for the player: a victory, or a death and its cause. The panel opens out
// to show the details of the match, and closes on a tap anywhere. The match may go on behind it.
#pragma once

#include <functional>

#include "app/layer/BaseLayer.h"
#include "app/layer/result/battle/BattleResultData.h"

class NineSlice;
class UIButton;

namespace classic {

class BattleResultShareLayer;

class BattleResultLayer : public BaseLayer {
public:
    // Reads the result and the death that `DataManager` keeps.
    static std::shared_ptr<BattleResultLayer> create() { return std::make_shared<BattleResultLayer>(); }

    BattleResultLayer();

    // Called when the player closes the panel, not when the scene removes it.
    void registerRemoveEvent(std::function<void()> callback) { _removeFunc = std::move(callback); }

    // Removes the panel and its share picture when the scene has something newer to show.
    void giveWay();

private:
    std::shared_ptr<Node> addText(const std::string& markup, float size, float y);
    void addDetails();
    void addSharing();
    void enter();
    void spread();
    void finishAction();
    void rockTip(int times);
    void onClickClose();
    void _OnClickShare();
    void showShareButton(bool shown);
    void receiveShared();

    BattleResultData _data;
    bool _isAction = true;
    std::function<void()> _removeFunc;

    std::shared_ptr<Node> _panel;
    std::shared_ptr<NineSlice> _ground;
    std::shared_ptr<Node> _shareGround;
    std::shared_ptr<Node> _topLine, _bottomLine, _icon;
    std::shared_ptr<Node> _upperText, _lowerText;
    std::shared_ptr<Node> _details;
    std::shared_ptr<NineSlice> _detailGround;
    std::shared_ptr<UIButton> _share;
    std::shared_ptr<Node> _tip; // only when a share earns gold
    std::shared_ptr<Node> _wayOn;
    Weak<BattleResultShareLayer> _sharing;
};

} // namespace classic
