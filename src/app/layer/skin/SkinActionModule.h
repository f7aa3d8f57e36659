// The dances that the player owns for each hero, and the up to six in use. Fill one `SkinActionManage` from the
// server's list of roles; it tells the server of what it changes.
// Nothing that runs uses it: app/belongings/Dances.h keeps the list of dances.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/layer/skin/data/SkinDefinition.h"
#include "varogame/BindArray.h"
#include "varogame/Property.h"

struct CG_SAVE_ROLE_ANIMATION;
namespace record {
struct RoleAnimation;
struct UserRoleInfo;
} // namespace record

class SkinAction {
public:
    using States = SkinDefinition::ActionStates;

    explicit SkinAction(const record::RoleAnimation& source);

    int getId() const { return _id; }
    const std::string& getName() const { return _name; }
    bool isUsing() const { return state.get() == States::Using; }

    Property<States> state;
    Property<bool> select;

private:
    int _id;
    std::string _name;
};

class SkinActionHero {
public:
    using Actions = BindArray<std::shared_ptr<SkinAction>>;

    explicit SkinActionHero(const record::UserRoleInfo& source);

    int getId() const { return _id; }
    const Actions& getList() const { return _list; }
    // In the order in which they were put in use.
    const Actions& getUsingList() const { return _usingList; }

    // Neither of these checks whether there is room, or whether the dance is already in use.
    void Using(int id);
    void own(int id);
    bool isUsing(int id) const { return find(_usingList, id) > 0; }
    bool isMax() const { return _usingList.length() >= SkinDefinition::ActionMax; }
    // Only a full set is worth saving.
    bool isInvalid() const { return !isMax(); }
    // Whether the set differs from the one that the server has. The order doesn't matter: the call sorts both.
    bool isChange();

    // Puts unused dances in use while there is room. Returns the message to send to the server, if one is needed.
    std::optional<CG_SAVE_ROLE_ANIMATION> check();
    // The set in use as a message. From now on the server is assumed to have this set.
    CG_SAVE_ROLE_ANIMATION Export();

    Property<int> usingCount;

private:
    static int find(const Actions& list, int id);
    void addUsing(const std::shared_ptr<SkinAction>& action);

    int _id;
    Actions _list;
    Actions _usingList;
    Actions _savedList;
};

class SkinActionManage {
public:
    // Fills every hero's set.
    void init(const std::vector<record::UserRoleInfo>& roles);
    // Null for a hero that the list lacked.
    SkinActionHero* getRoleById(int id);
    void check();
    // Sends the full sets that have changed.
    void save();

private:
    static void sendSaveMsg(const std::vector<CG_SAVE_ROLE_ANIMATION>& roles);

    std::vector<std::unique_ptr<SkinActionHero>> _roles;
};
