// The skills of the player's heroes, from the server's list of roles.
#pragma once

#include <string>
#include <vector>

namespace record {
struct UserRoleInfo;
}

class SkinSkill {
public:
    explicit SkinSkill(int id);

    int getId() const { return _id; }
    const std::string& getName() const { return _name; }
    const std::string& getDescribe() const { return _describe; }

private:
    int _id;
    std::string _name;
    std::string _describe;
};

class SkinSkillsList {
public:
    explicit SkinSkillsList(const record::UserRoleInfo& role);

    // The hero's item id.
    int getId() const { return _id; }
    const std::vector<SkinSkill>& getList() const { return _list; }

private:
    int _id;
    std::vector<SkinSkill> _list;
};

class SkinSkillsManage {
public:
    void init(const std::vector<record::UserRoleInfo>& roles);
    // Null when there is none.
    const SkinSkillsList* getSkillsById(int id) const;

private:
    std::vector<SkinSkillsList> _lists;
};
