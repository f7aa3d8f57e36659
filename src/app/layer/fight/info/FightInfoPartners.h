// A head for each member of the local player's team: name, health and state, and in the duo dungeon the kills.
#pragma once

#include <map>

#include "app/layer/fight/info/FightInfoPart.h"

class ProgressBar;
class Sprite;
class UINumbericalLabel;
namespace record {
struct PartnerInfo;
}

namespace classic {

class FightInfoPartners : public FightInfoPart {
public:
    FightInfoPartners();

    void enterPhase(Phase phase) override;
    // Null for a player without a head.
    Node* HeadOf(int64_t userId) const;

private:
    enum class Look { Normal, Offline, Dead };

    struct Head {
        std::shared_ptr<Node> root;
        std::shared_ptr<Node> panel;
        std::shared_ptr<Node> name;
        std::shared_ptr<ProgressBar> hpProgress;
        std::shared_ptr<Sprite> state;
        // In the duo dungeon only.
        std::shared_ptr<Node> kills;
        std::shared_ptr<UINumbericalLabel> killNumber;
    };

    void listenToTeam();
    Head createHead(const record::PartnerInfo& info, float y) const;
    static void addKillNumber(Head& head);
    static void show(const Head& head, Look look);
    void setLook(int64_t userId, Look look);
    void receivePartnerReconnect(int64_t userId);
    void receivePartnerExit(int64_t userId);
    void UpdateKillNumber(int64_t userId);

    std::shared_ptr<Node> _partners_node;
    std::map<int64_t, Head> _partners; // by user id
};

} // namespace classic
