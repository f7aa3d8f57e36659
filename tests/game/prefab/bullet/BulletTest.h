// The fixture of the bullet tests: the systems that move and time bullets, a gun on the heroes' side, and targets. It
// replaces the hit systems: it notes the hits that the bullet models record, and ends a bullet as those systems would.
#pragma once

#include "game/esc/components/Bullets.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "tests/support/MatchTest.h"

class BrawlerBody;

class BulletTest : public MatchTest {
protected:
    static constexpr Vec2 Muzzle{400, 300};
    static constexpr int64_t AWall = 0;
    using Hits = std::vector<int64_t>;

    BulletTest();

    // The gun fires this from now on.
    void load(BulletData data);
    static ComponentData life(int updates);
    static ComponentData delay(float seconds);

    template <class Kind>
    Weak<Kind> fire(float rad = 0) {
        const auto bullet = Kind::Create();
        launch(bullet, rad);
        return bullet;
    }
    // A brawler's body, 40 wide and high, around the point.
    std::shared_ptr<BrawlerBody> target(int64_t id, Vec2 at, uint32_t side = BodyCategoryTypes::Enemy);
    // Every bullet on the map.
    std::vector<BaseBulletPrefab*> bullets() const;

    BulletAnimPool pool;
    Ref<component::Launcher> gun;
    // Whom the bullets have touched, in order.
    Hits hits;

private:
    void launch(const std::shared_ptr<BaseBulletPrefab>& bullet, float rad);
};
