// The fixture of the controls' tests: the player's real hero in a running room, and fingers for the controls.
#pragma once

#include "engine/Platform.h"
#include "game/ControllerMessages.h"
#include "game/prefab/brawler/BrawlerFactory.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/prefab/brawler/RosterTest.h"

class ControlsTest : public RosterTest {
protected:
    static constexpr Vec2 Start{600, 400};
    static constexpr float Speed = 300;

    static BrawlerSource player(int gunId = DungeonGun::Water, int64_t userId = OwnUserId) {
        return BrawlerSource(hero(userId, gunId, Start));
    }

    void addHero(const BrawlerSource& source = player()) {
        own = BrawlerFactory::CreateSelf(source);
        G_Utility::AddPrefabToRoot(own);
    }
    const component::Move& move() const { return *own->GetComponent<component::Move>(); }

    static Vec2 onScreen(Vec2 mapPoint) {
        return mapPoint * G_GameDefined::slots().Scale + G_GameDefined::slots().RootPoint;
    }
    Vec2 placeOf(std::string_view name) const { return find(name)->worldBox().center(); }
    static void key(Key key, bool pressed) { Input::keyChanged({.key = key, .pressed = pressed}); }

    std::shared_ptr<BrawlerPrefab> own;
};
