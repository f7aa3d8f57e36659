#include "app/game/EntityFactory.h"

#include "app/game/Entity.h"
#include "engine/Modules.h"

namespace classic::EntityFactory {
namespace {

using List = std::vector<Entity*>;

struct State {
    List players;
    List bullets;
};

std::shared_ptr<Entity> createIn(List State::*list) {
    std::shared_ptr<Entity> entity(new Entity, [list](Entity* freed) {
        std::erase(Modules::get<State>().*list, freed);
        delete freed;
    });
    (Modules::get<State>().*list).push_back(entity.get());
    return entity;
}

} // namespace

std::shared_ptr<Entity> CreateHeroEntity() { return createIn(&State::players); }
std::shared_ptr<Entity> CreateWallEntity() { return std::make_shared<Entity>(); }
std::shared_ptr<Entity> CreateBulletEntity() { return createIn(&State::bullets); }

const List& GetPlayerEntity() { return Modules::get<State>().players; }
const List& GetBulletEntity() { return Modules::get<State>().bullets; }

} // namespace classic::EntityFactory
