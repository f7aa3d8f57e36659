#include "app/layer/skin/data/SkinSkillsManage.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/TextTools.h"
#include "engine/Find.h"

SkinSkill::SkinSkill(int id) : _id(id) {
    const ItemTextInfo texts = i18n::getRoleInfo(id);
    _name = texts.name;
    _describe = texts.description;
}

SkinSkillsList::SkinSkillsList(const record::UserRoleInfo& role) : _id(role.itemId) {
    for (const int skill : idsIn(role.skills)) _list.emplace_back(skill);
}

void SkinSkillsManage::init(const std::vector<record::UserRoleInfo>& roles) {
    _lists = std::vector<SkinSkillsList>(roles.begin(), roles.end());
}

const SkinSkillsList* SkinSkillsManage::getSkillsById(int id) const {
    return findIn(_lists, id, &SkinSkillsList::getId);
}
