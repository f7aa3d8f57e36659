#include "game/guide/GuideDefined.h"

#include <algorithm>

#include "engine/Log.h"

namespace GuideDefined {

Groups CreateKeyPoints() {
    Groups groups;
    for (const Types type : TypesValue) groups[type];
    return groups;
}

Types GetTypeByPoint(int point) {
    for (const Types type : TypesValue) {
        if (point < static_cast<int>(type)) return type;
    }
    logInfo("[GuideDefined] point {} has no type", point);
    return Types::None;
}

int IndexOfPoint(const std::vector<int>& group, int point) {
    const auto found = std::find(group.begin(), group.end(), point);
    return found == group.end() ? 0 : static_cast<int>(found - group.begin()) + 1;
}

Scene GetSceneByType(Types type) {
    if (type == Types::Lottery) return Scene::Main;
    return type == Types::Battle ? Scene::Game : Scene::None;
}

std::string ConverSceneType(Scene scene) {
    if (scene == Scene::Main) return "主场景";
    return scene == Scene::Game ? "战斗场景" : "";
}

std::string ConverType(Types type, const std::string& suffix) {
    switch (type) {
        case Types::Lottery:
            return "抽奖" + suffix;
        case Types::Role:
            return "营地" + suffix;
        case Types::Battle:
            return "战斗" + suffix;
        default:
            return suffix;
    }
}

std::string ConverPoint(int point) {
    switch (point) {
        case Lottery1:
            return "主页面引导点击转盘按钮";
        case Role1:
            return "营地引导解锁";
        case Role2:
            return "营地引导升级";
        case Battle1:
            return "战斗内双人模式，复活药水使用引导";
        default:
            return std::to_string(point);
    }
}

void DumpPoints(const Groups& finished, const Groups& all) {
    for (const auto& [type, points] : all) {
        for (const int point : points) {
            const bool isDone = IndexOfPoint(finished.at(type), point) > 0;
            logInfo("[GuideModule] {}: {}{}", ConverType(type), ConverPoint(point), isDone ? "(完成)" : "(未完成)");
        }
    }
}

} // namespace GuideDefined
