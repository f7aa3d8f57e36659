#include "app/layer/skin/SkinActionModule.h"

#include "app/i18n/i18n.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Find.h"

SkinAction::SkinAction(const record::RoleAnimation& source) : _id(source.animation) {
    _name = i18n::getRoleInfo(_id).name;
    if (_name.empty()) _name = i18n::getItemInfo(_id).name;
    if (source.isUsing == 1) state.set(States::Using);
}

SkinActionHero::SkinActionHero(const record::UserRoleInfo& source) : _id(source.itemId) {
    for (Actions* list : {&_list, &_usingList}) list->eventEnabled();
    for (const record::RoleAnimation& owned : source.ownAnimations) {
        const auto action = std::make_shared<SkinAction>(owned);
        _list.push(action);
        if (action->isUsing()) addUsing(action);
    }
    _savedList = _usingList;
}

int SkinActionHero::find(const Actions& list, int id) {
    return list.findIndex([&](const auto& action) { return action->getId() == id; });
}

void SkinActionHero::addUsing(const std::shared_ptr<SkinAction>& action) {
    action->state.set(SkinAction::States::Using);
    _usingList.push(action);
    usingCount.set(_usingList.length());
}

void SkinActionHero::Using(int id) {
    if (const int found = find(_list, id)) addUsing(_list.at(found));
}

void SkinActionHero::own(int id) {
    const int found = find(_usingList, id);
    if (!found) return;
    _usingList.at(found)->state.set(SkinAction::States::Own);
    _usingList.removeAt(found);
    usingCount.set(_usingList.length());
}

bool SkinActionHero::isChange() {
    if (_savedList.length() != _usingList.length()) return false;
    for (Actions* list : {&_savedList, &_usingList})
        list->sort([](const auto& a, const auto& b) { return a->getId() > b->getId(); });
    return _savedList.items() != _usingList.items();
}

std::optional<CG_SAVE_ROLE_ANIMATION> SkinActionHero::check() {
    if (isMax() || _usingList.length() >= _list.length()) return std::nullopt;
    for (const auto& action : _list) {
        if (!action->isUsing() && !isMax()) addUsing(action);
    }
    return Export();
}

CG_SAVE_ROLE_ANIMATION SkinActionHero::Export() {
    _savedList = _usingList;
    CG_SAVE_ROLE_ANIMATION set{.roleId = _id};
    for (const auto& action : _usingList) set.animations.push_back(static_cast<int16_t>(action->getId()));
    return set;
}

void SkinActionManage::init(const std::vector<record::UserRoleInfo>& roles) {
    _roles.clear();
    for (const record::UserRoleInfo& role : roles) _roles.push_back(std::make_unique<SkinActionHero>(role));
    check();
}

SkinActionHero* SkinActionManage::getRoleById(int id) {
    return findIf(_roles, [&](const auto& role) { return role->getId() == id; });
}

void SkinActionManage::check() {
    std::vector<CG_SAVE_ROLE_ANIMATION> filled;
    for (const auto& role : _roles) {
        if (auto set = role->check()) filled.push_back(std::move(*set));
    }
    sendSaveMsg(filled);
}

void SkinActionManage::save() {
    std::vector<CG_SAVE_ROLE_ANIMATION> changed;
    for (const auto& role : _roles) {
        if (!role->isInvalid() && role->isChange()) changed.push_back(role->Export());
    }
    sendSaveMsg(changed);
}

void SkinActionManage::sendSaveMsg(const std::vector<CG_SAVE_ROLE_ANIMATION>& roles) {
    for (const CG_SAVE_ROLE_ANIMATION& role : roles) {
        NetworkManager::sendAsyncMessage(fmt::format("emotes of {}", role.roleId),
                                         [role] { SendCG_SAVE_ROLE_ANIMATION(role); });
    }
}
