// The icons of the displayed player's buffs, each with a description while it is pressed: first what the hero can do,
// then what the gun does, then the rest.
#pragma once

#include <vector>

#include "app/layer/fight/FightInfoPart.h"

class NineSlice;
class RichLabel;
struct ADD_BUFF_ICON;

namespace classic {

class FightInfoBuffs : public FightInfoPart {
public:
    FightInfoBuffs();

    void enterPhase(Phase phase) override;

private:
    struct Icon {
        std::shared_ptr<Node> button;
        int buffId = 0;
        bool isRole = false;
    };

    void receiveAddBuffIcon(const ADD_BUFF_ICON& buff);
    void receiveRemoveBuffIcon(int buffId);
    void receiveRemoveAllBuffIcon();
    std::shared_ptr<Node> addIcon(const ADD_BUFF_ICON& buff, const std::string& frame);
    void updateBuffIconPosition();
    void showDescription(const std::string& text);

    std::shared_ptr<Node> _buffIconNode;
    std::vector<Icon> _buffIcons;
    std::shared_ptr<NineSlice> _buffDesc;
    std::shared_ptr<RichLabel> _buffText;
};

} // namespace classic
