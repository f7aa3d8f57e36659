#include "game/esc/ComponentTypes.h"

std::optional<std::string_view> getComponentByType(G_COMPONENT_TYPES type) {
    using enum G_COMPONENT_TYPES;
    static constexpr std::pair<G_COMPONENT_TYPES, std::string_view> Labels[] = {
        {NONE, "0"},
        {PREFAB, "显示对象"},
        {MOVE, "移动"},
        {POINT, "坐标"},
        {SCALE, "缩放"},
        {SPEED, "移动速度"},
        {SLOT, "插槽(扩展显示节点)"},
        {ELEMENT, "插槽中的元件"},
        {BRAWLER, "乱斗者"},
        {BULLET, "子弹"},
        {FIXED_BULLET, "定点子弹"},
        {MOVE_TO_LINE, "按直线行走(主场景玩家移动)"},
        {SEND_POSITION, "发送坐标"},
        {CHOP, "劈砍"},
        {LAUNCHER, "发射器"},
        {ATTACK_EVERY_TIME, "攻击间隔"},
        {DURATION_DESTORY, "定时销毁"},
        {DELAY, "延迟"},
        {MOVE_TO, "移动到一点"},
        {MOVE_CONTACT, "移动时碰撞物体"},
        {CONTROL_TARGET, "控制目标"},
        {FOLLOWER, "跟踪者"},
        {FOLLOW_TARGET, "跟踪目标"},
        {FOLLOW_CAMERA, "跟踪相机"},
        {MAP, "地图"},
        {BODY, "刚体"},
        {AUTO_PATH, "寻路"},
        {UNIFORM_SPEED, "阶段性变速运动"},
        {THROUGH, "贯穿"},
        {EJECTION, "弹射"},
        {CHASER, "跟踪目标"},
        {FIXED_LAUNCHER, "定点发射"},
        {SPREAD_LAUNCHER, "散弹"},
        {LINE_LAUNCHER, "直线"},
        {MANY_TIMES_LAUNCHER, "多次攻击"},
        {CHOP_LAUNCHER, "劈砍"},
    };
    for (const auto& [labelled, label] : Labels) {
        if (labelled == type) return label;
    }
    return std::nullopt;
}
