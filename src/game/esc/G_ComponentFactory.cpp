#include "game/esc/G_ComponentFactory.h"

#include "engine/Log.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Timers.h"

namespace G_ComponentFactory {
namespace {

using namespace component;

template <class T, class... Arguments>
Ref<Component> make(Arguments... arguments) {
    return EntityManager::Make<T>(arguments...).get();
}

template <class T>
Ref<Component> makeWith(const ComponentData& data, void (*fill)(T&, const ComponentData&)) {
    const Ref<T> component = EntityManager::Make<T>();
    fill(*component, data);
    return component.get();
}

void fill(UniformSpeed& c, const ComponentData& data) { c.array = data.stages; }
void fill(DurationDestory& c, const ComponentData& data) { c.duration = data.duration; }
void fill(EnableDelay& c, const ComponentData& data) { c.array = data.lateStarts; }
void fill(DelayArray& c, const ComponentData& data) { c.delay = data.delay.value_or(0); }
void fill(LineLauncher& c, const ComponentData& data) { c.lineArray = data.lineArray; }
void fill(Chaser& c, const ComponentData& data) { c.endRange = data.endRange.value_or(c.endRange); }
void fill(Annular& c, const ComponentData& data) { c.r = data.r; }

void fill(Ejection& c, const ComponentData& data) {
    if (!data.range) logInfo("[ComponentFactory] G_ComponentFactory.Ejection() fail! (range == nil)");
    c.range = data.range.value_or(0);
}

void fill(BulletIgnore& c, const ComponentData& data) {
    if (!data.ignore) logInfo("[ComponentFactory] G_ComponentFactory.BulletIgnore() fail! (ignore == nil)");
    c.ignore = data.ignore;
}

void fill(SpreadLauncher& c, const ComponentData& data) {
    c.rad = data.rad;
    c.start = data.start;
    c.number = data.number;
    c.group = data.group;
    c.offsetRad = data.offsetRad;
    c.data = data;
}

void fill(AnnularLauncher& c, const ComponentData& data) {
    c.rad = data.rad;
    c.r = data.r;
    c.number = data.number;
    c.moveRadOffset = data.radOffset;
}

void fill(RevertLine& c, const ComponentData& data) {
    c.distance = data.distance;
    c.range = data.range.value_or(0);
    c.delay = data.delay.value_or(0);
}

void fill(SectorSpreadLauncher& c, const ComponentData& data) {
    c.group = data.group;
    c.rad = toRadians(data.angle);
    c.number = data.number;
}

void fill(FixedLauncher& c, const ComponentData& data) {
    c.spreadCount = data.spreadCount;
    c.spreadAngle = data.spreadAngle;
    c.moveType = data.moveType;
}

void fill(ManyTimesLauncher& c, const ComponentData& data) {
    c.delay = data.delay.value_or(0);
    c.times = data.times;
}

void fill(TimFission& c, const ComponentData& data) {
    c.id = data.id;
    c.space = data.space;
    c.temp = data.delay.value_or(data.space);
}

void fill(DamageArea& c, const ComponentData& data) {
    c.left = data.left;
    c.right = data.right;
    c.id = data.id;
}

Ref<Component> create(const ComponentData& data) {
    using enum G_COMPONENT_TYPES;
    switch (data.type) {
        case UNIFORM_SPEED:
            return makeWith<UniformSpeed>(data, fill);
        case DURATION_DESTORY:
            return makeWith<DurationDestory>(data, fill);
        case EJECTION:
            return makeWith<Ejection>(data, fill);
        case BULLET_IGNORE:
            return makeWith<BulletIgnore>(data, fill);
        case DELAY_ENABLE:
            return makeWith<EnableDelay>(data, fill);
        case DELAY_ARRAY:
            return makeWith<DelayArray>(data, fill);
        case SPREAD_LAUNCHER:
            return makeWith<SpreadLauncher>(data, fill);
        case LINE_LAUNCHER:
            return makeWith<LineLauncher>(data, fill);
        case ANNULAR_LAUNCHER:
            return makeWith<AnnularLauncher>(data, fill);
        case CHASER:
            return makeWith<Chaser>(data, fill);
        case REVERT_LINE:
            return makeWith<RevertLine>(data, fill);
        case SECTOR_LAUNCHER:
            return makeWith<SectorSpreadLauncher>(data, fill);
        case ANNULAR:
            return makeWith<Annular>(data, fill);
        case FIXED_LAUNCHER:
            return makeWith<FixedLauncher>(data, fill);
        case MANY_TIMES_LAUNCHER:
            return makeWith<ManyTimesLauncher>(data, fill);
        case TIM_FISSION:
            return makeWith<TimFission>(data, fill);
        case DAMAGE_AREA:
            return makeWith<DamageArea>(data, fill);
        case DELAY:
            return data.delay > 0.f ? make<Delay>(*data.delay) : nullptr;
        case SWALLOW_BULLET:
            return make<SwallowBullet>(data.id);
        case THROUGH:
            return make<Through>();
        case BLACK_HOLE:
            return make<BlackHole>();
        case CHOP_LAUNCHER:
            return make<ChopLauncher>();
        case VIEW_LOOKOUT:
            return make<ViewLookOut>();
        case RELEASE_GUN:
            return make<ReleaseGun>();
        case DELAY_ROTATE_GUN:
            return make<DelayRotateGun>();
        default:
            return nullptr;
    }
}

} // namespace

Ref<Component> CreateComponentByData(const ComponentData& data) {
    Ref<Component> component = create(data);
    if (!component) {
        logInfo("G_ComponentFactory.CreateComponentByData(data) fail! type: {} (id {}, delay {})",
                static_cast<int>(data.type), data.id, data.delay.value_or(0));
    }
    return component;
}

void AddComponentArrayByData(const ComponentArray& array, Entity& entity) {
    for (const ComponentData& data : array) {
        if (entity.Get(data.type)) continue;
        if (const Ref<Component> component = CreateComponentByData(data))
            EntityManager::AddComponent(entity, *component);
    }
    const auto* enableDelay = entity.Get<EnableDelay>();
    if (!enableDelay) return;
    for (const LateStart& late : enableDelay->array) {
        if (Component* component = entity.Get(late.type)) component->Disable();
    }
}

} // namespace G_ComponentFactory
