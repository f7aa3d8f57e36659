// The base of every brawler on a map: a node that follows its entity's point, with a set of states and a slot of
// elements that draw and equip it. A skin knows nothing else about its owner.
#pragma once

#include <initializer_list>

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/Slot.h"
#include "game/esc/components/StateSender.h"

class BaseBrawlerPrefab : public BasePrefab {
public:
    // The number in the file names of that hero's cries.
    static int VoiceOf(int heroId) { return heroId == 1 || heroId == 3 ? 0 : 1; }

    component::Slot& Slot() const { return *_slotC; }
    component::Point& Point() const { return *_pointC; }
    // The node's z stops following its height on the map.
    void OffRefreshZ() { _refreshZ = false; }

    // The skin calls this when it has played the death.
    void PlayDeadCallBack() { Destroy(); }
    void Destroy() override;

protected:
    BaseBrawlerPrefab(std::string_view key, const std::vector<G_ELEMENT_TYPES>& elementTypes);

    void _MoveToPoint();

    Ref<component::Move> _moveC;
    Ref<component::Brawler> _brawlerC;
    Ref<component::StateSender> _stateC;
    bool _refreshZ = true;

private:
    void _OnUpdateState(AllStateIndex state, bool enable);

    Ref<component::Point> _pointC;
    Ref<component::Slot> _slotC;
};
