// The client's mirror of the player's equipment. Every login puts a new one into `Globe`.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/messages_cn/AccountRecords.h"
#include "engine/Signal.h"

struct GC_GET_USER_EQUIP_LIST;

class EquipModule {
public:
    static std::shared_ptr<EquipModule> Create() { return std::make_shared<EquipModule>(); }

    // Hears that the whole list has arrived.
    void RegisterGetListEvent(std::function<void()> callback) { _onListComplete = std::move(callback); }
    // Asks for the owned pieces, one page after the other.
    void GetList();
    const std::vector<record::UserOwnEquip>& Owned() const { return _owned; }

private:
    void _OnReceiveList(const GC_GET_USER_EQUIP_LIST& reply);

    std::vector<record::UserOwnEquip> _owned;
    int _page = 0;
    Connection _pages;
    std::function<void()> _onListComplete;
};
