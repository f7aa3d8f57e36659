#include "engine/Log.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Slot.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"

namespace G_ComponentFactory {
namespace {

using namespace component;

template <class T>
std::string textOf(const T& value) {
    if constexpr (std::is_enum_v<T>) {
        return std::to_string(static_cast<int>(value));
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        return fmt::format("{}", value);
    } else if constexpr (requires { value.has_value(); }) {
        return value ? textOf(*value) : "nil";
    } else if constexpr (requires { static_cast<bool>(value); }) {
        return !value ? "nil" : requires { value.target_type(); }
        ? "function" : "table";
    } else {
        return "table";
    }
}

// `names` holds one name for each member, with blanks between them.
template <class T, class... Members>
void describe(std::string& text, const Component& component, std::string_view names, Members T::*... members) {
    if (component.Type() != T::TypeId) return;
    const auto line = [&](const auto& value) {
        const size_t end = std::min(names.find(' '), names.size());
        text += fmt::format("\n    {}: {}", names.substr(0, end), textOf(value));
        names.remove_prefix(std::min(end + 1, names.size()));
    };
    (line(static_cast<const T&>(component).*members), ...);
}

void describeMovement(std::string& text, const Component& c) {
    describe(text, c, "x y", &Point::x, &Point::y);
    describe(text, c, "scale", &Scale::scale);
    describe(text, c, "rad speed baseSpeed maxSpeed buffSpeed shoesSpeed gunSpeed direction", &Move::rad, &Move::speed,
             &Move::baseSpeed, &Move::maxSpeed, &Move::buffSpeed, &Move::shoesSpeed, &Move::gunSpeed, &Move::direction);
    describe(text, c, "step from offset", &MoveContact::step, &MoveContact::from, &MoveContact::offset);
    describe(text, c, "array delayCount delayMax normal distance", &MoveToLine::array, &MoveToLine::delayCount,
             &MoveToLine::delayMax, &MoveToLine::normal, &MoveToLine::distance);
    describe(text, c, "array index duration velocity", &UniformSpeed::array, &UniformSpeed::index,
             &UniformSpeed::duration, &UniformSpeed::velocity);
    describe(text, c, "range temp callFunc", &OutRange::range, &OutRange::temp, &OutRange::callFunc);
    describe(text, c, "range", &InRange::range);
    describe(text, c, "distance range delay tempDis tempRange tempDelay tempSpeed callFunc revertCallFunc",
             &RevertLine::distance, &RevertLine::range, &RevertLine::delay, &RevertLine::tempDis,
             &RevertLine::tempRange, &RevertLine::tempDelay, &RevertLine::tempSpeed, &RevertLine::callFunc,
             &RevertLine::revertCallFunc);
    describe(text, c, "temp r c offset pointC moveRadOffset", &Annular::temp, &Annular::r, &Annular::c,
             &Annular::offset, &Annular::pointC, &Annular::moveRadOffset);
    describe(text, c, "point radius speed", &BlackHole::point, &BlackHole::radius, &BlackHole::speed);
    describe(text, c, "targetPointC nearRange endRange type callFuncNear callFuncEnd", &Chaser::targetPointC,
             &Chaser::nearRange, &Chaser::endRange, &Chaser::type, &Chaser::callFuncNear, &Chaser::callFuncEnd);
    describe(text, c, "rad tempRad time tempTime", &TimeRotate::rad, &TimeRotate::tempRad, &TimeRotate::time,
             &TimeRotate::tempTime);
    describe(text, c, "count start ended", &FollowTarget::count, &FollowTarget::start, &FollowTarget::ended);
    describe(text, c, "type target now", &Follower::type, &Follower::target, &Follower::now);
    describe(text, c, "mapSize tileSize maxWidth maxHeight", &Map::mapSize, &Map::tileSize, &Map::maxWidth,
             &Map::maxHeight);
    describe(text, c, "targetType targetRect target", &AutoPath::targetType, &AutoPath::targetRect, &AutoPath::target);
    describe(text, c, "roof grassland roofLength", &TriggerCollector::roof, &TriggerCollector::grassland,
             &TriggerCollector::roofLength);
    describe(text, c, "timer isStart", &TriggerShowMonster::timer, &TriggerShowMonster::isStart);
}

void describeTimers(std::string& text, const Component& c) {
    describe(text, c, "delay callFunc runing temp", &Delay::delay, &Delay::callFunc, &Delay::runing, &Delay::temp);
    describe(text, c, "array", &EnableDelay::array);
    describe(text, c, "delay array callFunc", &DelayArray::delay, &DelayArray::array, &DelayArray::callFunc);
    describe(text, c, "duration timer callFunc", &DurationDestory::duration, &DurationDestory::timer,
             &DurationDestory::callFunc);
    describe(text, c, "id space temp delay callFunc", &TimFission::id, &TimFission::space, &TimFission::temp,
             &TimFission::delay, &TimFission::callFunc);
    describe(text, c, "everyTime timer isReady isShooting readyCallFunc", &AttackEveryTime::everyTime,
             &AttackEveryTime::timer, &AttackEveryTime::isReady, &AttackEveryTime::isShooting,
             &AttackEveryTime::readyCallFunc);
    describe(text, c, "run attackCallFunc", &AutoAttack::run, &AutoAttack::attackCallFunc);
}

void describeLaunchers(std::string& text, const Component& c) {
    describe(
        text, c,
        "state data brawlerId launcherId powerId gunId hitType buffType contactInfo world rise rad dirType muzzle "
        "offset "
        "aimOffset targetPos aimTarget attackTargetId throwDistance range skillBullet growExplode growUp groupId group "
        "visible audio OnLauncheBulletCallBack contactCallFunc createBulletCallFunc removeBulletCallFunc",
        &Launcher::state, &Launcher::data, &Launcher::brawlerId, &Launcher::launcherId, &Launcher::powerId,
        &Launcher::gunId, &Launcher::hitType, &Launcher::buffType, &Launcher::contactInfo, &Launcher::world,
        &Launcher::rise, &Launcher::rad, &Launcher::dirType, &Launcher::muzzle, &Launcher::offset, &Launcher::aimOffset,
        &Launcher::targetPos, &Launcher::aimTarget, &Launcher::attackTargetId, &Launcher::throwDistance,
        &Launcher::range, &Launcher::skillBullet, &Launcher::growExplode, &Launcher::growUp, &Launcher::groupId,
        &Launcher::group, &Launcher::visible, &Launcher::audio, &Launcher::OnLauncheBulletCallBack,
        &Launcher::contactCallFunc, &Launcher::createBulletCallFunc, &Launcher::removeBulletCallFunc);
    describe(text, c, "moveType spreadCount spreadAngle", &FixedLauncher::moveType, &FixedLauncher::spreadCount,
             &FixedLauncher::spreadAngle);
    describe(text, c, "rad number start group offsetRad data", &SpreadLauncher::rad, &SpreadLauncher::number,
             &SpreadLauncher::start, &SpreadLauncher::group, &SpreadLauncher::offsetRad, &SpreadLauncher::data);
    describe(text, c, "number rad group", &SectorSpreadLauncher::number, &SectorSpreadLauncher::rad,
             &SectorSpreadLauncher::group);
    describe(text, c, "lineArray", &LineLauncher::lineArray);
    describe(text, c, "runing delay times tempLaunch tempDelay", &ManyTimesLauncher::runing, &ManyTimesLauncher::delay,
             &ManyTimesLauncher::times, &ManyTimesLauncher::tempLaunch, &ManyTimesLauncher::tempDelay);
    describe(text, c, "rad r number offsetRad moveRadOffset bulletArray", &AnnularLauncher::rad, &AnnularLauncher::r,
             &AnnularLauncher::number, &AnnularLauncher::offsetRad, &AnnularLauncher::moveRadOffset,
             &AnnularLauncher::bulletArray);
}

void describeBullets(std::string& text, const Component& c) {
    describe(text, c, "shootBrawler launcher powerId hitType buffType contactInfo data launcherC visible rise",
             &Bullet::shootBrawler, &Bullet::launcher, &Bullet::powerId, &Bullet::hitType, &Bullet::buffType,
             &Bullet::contactInfo, &Bullet::data, &Bullet::launcherC, &Bullet::visible, &Bullet::rise);
    describe(text, c, "array", &BulletContact::array);
    describe(text, c, "ignore", &BulletIgnore::ignore);
    describe(text, c, "range hitArray", &Ejection::range, &Ejection::hitArray);
    describe(text, c, "hitId targetId callFunc", &BloodSucking::hitId, &BloodSucking::targetId,
             &BloodSucking::callFunc);
    describe(text, c, "left right id", &DamageArea::left, &DamageArea::right, &DamageArea::id);
    describe(text, c, "explode", &SwallowBullet::explode);
}

void describeBrawler(std::string& text, const Component& c) {
    describe(text, c, "data userId type name heroId", &Brawler::data, &Brawler::userId, &Brawler::type, &Brawler::name,
             &Brawler::heroId);
    describe(text, c, "type", &component::Body::type);
    describe(text, c, "array", &Buff::array);
    describe(text, c, "number", &Kill::number);
    describe(text, c, "userId", &PartnerTag::userId);
    describe(text, c, "userId", &EnemyTag::userId);
    describe(text, c, "userId", &Dying::userId);
    describe(text, c, "root opacity", &Slot::root, &Slot::opacity);
    describe(text, c, "type id slot prefab zoder sleeping stateUpdate data", &Element::type, &Element::id,
             &Element::slot, &Element::prefab, &Element::zoder, &Element::sleeping, &Element::stateUpdate,
             &Element::data);
    describe(text, c, "name", &StateSender::name);
}

void describeBattle(std::string& text, const Component& c) {
    describe(text, c, "map props newArray userArray lv userId callFunc", &EquipItems::map, &EquipItems::props,
             &EquipItems::newArray, &EquipItems::userArray, &EquipItems::lv, &EquipItems::userId,
             &EquipItems::callFunc);
    describe(text, c, "prop targerPoint", &UseProp::prop, &UseProp::targerPoint);
    describe(text, c, "height speed", &AirHeight::height, &AirHeight::speed);
    describe(text, c, "radius toRadius toPoint speed", &GasCircle::radius, &GasCircle::toRadius, &GasCircle::toPoint,
             &GasCircle::speed);
    describe(text, c, "countDown start continueTime x y radius number isSended", &BombArea::countDown, &BombArea::start,
             &BombArea::continueTime, &BombArea::x, &BombArea::y, &BombArea::radius, &BombArea::number,
             &BombArea::isSended);
    describe(text, c, "kv open", &MapGreen::kv, &MapGreen::open);
    describe(text, c, "map inRoomBoxMap", &MapRoom::map, &MapRoom::inRoomBoxMap);
    describe(text, c, "prefabMap prefabTypeMap itemsMap addArray removeArray", &MapItems::prefabMap,
             &MapItems::prefabTypeMap, &MapItems::itemsMap, &MapItems::addArray, &MapItems::removeArray);
    describe(text, c, "id name", &InViewCheck::id, &InViewCheck::name);
    describe(text, c, "dynamic boxCount boxs", &RoomInductor::dynamic, &RoomInductor::boxCount, &RoomInductor::boxs);
    describe(text, c, "delay", &GuideIconSend::delay);
    describe(text, c, "addArray removeArray nearlyGun", &GuideIconReceiver::addArray, &GuideIconReceiver::removeArray,
             &GuideIconReceiver::nearlyGun);
    describe(text, c, "width height anchor showCount", &GridTarget::width, &GridTarget::height, &GridTarget::anchor,
             &GridTarget::showCount);
    describe(text, c, "row col width height array show", &ViewGrid::row, &ViewGrid::col, &ViewGrid::width,
             &ViewGrid::height, &ViewGrid::array, &ViewGrid::show);
    describe(text, c, "IsPlaying PlayId", &FoodSound::IsPlaying, &FoodSound::PlayId);
    describe(text, c, "isAuto isCanAuto rad recTarget sendTarget", &AutoAim::isAuto, &AutoAim::isCanAuto, &AutoAim::rad,
             &AutoAim::recTarget, &AutoAim::sendTarget);
    describe(text, c, "max now loading step", &Clip::max, &Clip::now, &Clip::loading, &Clip::step);
    describe(text, c, "v", &GunWeight::v);
    describe(text, c, "height tempHeight speed tempSpeed", &ViewLookOut::height, &ViewLookOut::tempHeight,
             &ViewLookOut::speed, &ViewLookOut::tempSpeed);
    describe(text, c, "speed", &DelayRotateGun::speed);
}

} // namespace

void Dump(const Component& component) {
    std::string text;
    describeMovement(text, component);
    describeTimers(text, component);
    describeLaunchers(text, component);
    describeBullets(text, component);
    describeBrawler(text, component);
    describeBattle(text, component);
    logInfo("\n[ComponentFactory] Dump({}) : {} \nend", static_cast<int>(component.Type()), text);
}

} // namespace G_ComponentFactory
