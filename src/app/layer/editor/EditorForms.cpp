#include "app/layer/editor/EditorForms.h"

namespace EditorForms {

namespace {
constexpr int Stages = 4;
constexpr int ChaseEnd = 10; // points from the target at which a shot stops turning

Rows stageRows() {
    static constexpr const char* StartSpeeds[] = {"1.初速度", "2.初速度", "3.初速度", "4.初速度"};
    Rows rows;
    for (int stage = 1; stage <= Stages; ++stage) {
        rows.push_back({{{"array", stage, "v"}, StartSpeeds[stage - 1]}, {{"array", stage, "v_end"}, "末速度"}});
        rows.push_back({{{"array", stage, "duration"}, "持续时间"}});
    }
    return rows;
}

std::vector<Choice> named(std::initializer_list<G_COMPONENT_TYPES> types) {
    std::vector<Choice> choices;
    for (const auto type : types)
        choices.push_back({static_cast<int>(type), std::string(getComponentByType(type).value_or(""))});
    return choices;
}
} // namespace

Rows ofComponent(G_COMPONENT_TYPES type) {
    switch (type) {
        case G_COMPONENT_TYPES::LINE_LAUNCHER:
            return {{{{"lineArray", 1, "lineCount"}, "射击数量"}}, {{{"lineArray", 1, "space"}, "子弹间隔"}}};
        case G_COMPONENT_TYPES::SPREAD_LAUNCHER:
            return {{{{"rad"}, "角度", "弧度"}}, {{{"number"}, "子弹个数"}}};
        case G_COMPONENT_TYPES::MANY_TIMES_LAUNCHER:
            return {{{{"delay"}, "间隔时间", "秒"}}, {{{"times"}, "发射次数"}}};
        case G_COMPONENT_TYPES::DURATION_DESTORY:
            return {{{{"duration"}, "延迟", "帧"}}};
        case G_COMPONENT_TYPES::UNIFORM_SPEED:
            return stageRows();
        case G_COMPONENT_TYPES::DELAY:
            return {{{{"delay"}, "延迟时间", "秒"}}};
        case G_COMPONENT_TYPES::EJECTION:
            return {{{{"range"}, "弹射范围", "像素"}}};
        default:
            return {};
    }
}

Rows ofElement(G_ELEMENT_TYPES type) {
    const std::vector<Field> look{{{"id"}, "样式显示"}};
    const std::vector<Field> width{{{"size", "w"}, "刚体宽"}};
    const std::vector<Field> height{{{"size", "h"}, "刚体高"}};
    const std::vector<Field> right{{{"offset", "x"}, "刚体偏移量 x"}};
    const std::vector<Field> up{{{"offset", "y"}, "刚体偏移量 y"}};
    switch (type) {
        case G_ELEMENT_TYPES::Bullet:
            return {look, width, height, right, up};
        case G_ELEMENT_TYPES::FixedBullet:
            return {look, {{{"r"}, "刚体半径"}}, right, up};
        case G_ELEMENT_TYPES::Warn:
            return {look,
                    {{{"showDelay"}, "显示延迟"}},
                    {{{"duration"}, "持续时间"}},
                    {{{"w"}, "刚体宽"}},
                    {{{"h"}, "刚体高"}}};
        case G_ELEMENT_TYPES::Chop:
            return {look, width, height};
        default:
            return {};
    }
}

Json blankComponent(G_COMPONENT_TYPES type) {
    const Json blank = Json::object({{"type", static_cast<int>(type)}});
    return type == G_COMPONENT_TYPES::CHASER ? Json(blank).set("endRange", ChaseEnd) : blank;
}

Json blankElement(G_ELEMENT_TYPES type) {
    return Json::object({{"type", static_cast<int>(type)}, {"offset", Json::object({{"x", 0}, {"y", 0}})}});
}

std::vector<Choice> bulletKinds() {
    using enum G_COMPONENT_TYPES;
    std::vector<Choice> kinds = named({BULLET, FIXED_BULLET, CHOP});
    kinds[0].enumType = static_cast<int>(G_ELEMENT_TYPES::Bullet);
    kinds[1].enumType = static_cast<int>(G_ELEMENT_TYPES::FixedBullet);
    kinds[2].enumType = static_cast<int>(G_ELEMENT_TYPES::Chop);
    return kinds;
}

std::vector<Choice> elements() {
    using enum G_ELEMENT_TYPES;
    std::vector<Choice> choices;
    for (const auto type : {Bullet, Warn, Chop})
        choices.push_back({static_cast<int>(type), std::string(getElementByType(type).value_or(""))});
    return choices;
}

std::vector<Choice> launchComponents() {
    using enum G_COMPONENT_TYPES;
    return named({LINE_LAUNCHER, SPREAD_LAUNCHER, MANY_TIMES_LAUNCHER, FIXED_LAUNCHER, CHOP_LAUNCHER});
}

std::vector<Choice> bulletComponents() {
    using enum G_COMPONENT_TYPES;
    return named({DURATION_DESTORY, UNIFORM_SPEED, DELAY, FIXED_LAUNCHER, THROUGH, EJECTION, CHASER});
}

} // namespace EditorForms
