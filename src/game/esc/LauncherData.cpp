#include "game/esc/LauncherData.h"

#include "engine/Json.h"
#include "engine/Log.h"

namespace {

Vec2 readPoint(const Json& point) { return {point["x"].asFloat(), point["y"].asFloat()}; }

std::optional<Size> readSize(const Json& size) {
    if (!size.isObject()) return std::nullopt;
    return Size{size["w"].asFloat(), size["h"].asFloat()};
}

std::optional<element::BodyScale> readBodyScale(const Json& growth) {
    if (!growth.isObject()) return std::nullopt;
    return element::BodyScale{growth["delay"].asFloat(), growth["duration"].asFloat(), growth["scale"].asFloat(1)};
}

ExplodeData readExplode(const Json& explode) {
    return {.id = explode["id"].optInt(),
            .out = explode["out"].optBool(),
            .probability = explode["probability"].optInt(),
            .model = explode["model"].asInt(ExplodeData::Blast),
            .r = explode["r"].optFloat(),
            .size = readSize(explode["size"]),
            .offset = readPoint(explode["offset"]),
            .spaceDt = explode["spaceDt"].asInt(),
            .duration = explode["duration"].optInt(),
            .hitType = explode["hitType"].asInt(),
            .buffId = explode["buffId"].optInt(),
            .next = explode["next"].optInt(),
            .nextProbability = explode["nextProbability"].optInt()};
}

std::optional<ElementData> readBullet(const Json& entry) {
    if (!entry.has("offset")) return std::nullopt;
    const std::optional<float> r = entry["r"].optFloat();
    return element::Bullet{.id = entry["id"].asInt(),
                           .bitmaskType = entry["bitmaskType"].asInt(element::StoppedByWalls),
                           .offset = readPoint(entry["offset"]),
                           .r = r,
                           .size = r ? std::nullopt : readSize(entry["size"]),
                           .bodyScale = readBodyScale(entry["bodyScale"])};
}

std::optional<ElementData> readBulletB(const Json& entry) {
    const std::optional<Size> size = readSize(entry["size"]);
    if (!size || !entry.has("offset")) return std::nullopt;
    return element::BulletB{.id = entry["id"].asInt(),
                            .bitmaskType = entry["bitmaskType"].asInt(element::StoppedByWalls),
                            .offset = readPoint(entry["offset"]),
                            .size = *size};
}

std::optional<ElementData> readFixedBullet(const Json& entry) {
    if (!entry.has("offset")) return std::nullopt;
    return element::FixedBullet{.id = entry["id"].asInt(),
                                .bitmaskType = entry["bitmaskType"].asInt(element::PassesWalls),
                                .offset = readPoint(entry["offset"]),
                                .r = entry["r"].asFloat(),
                                .scale = entry["scale"].asFloat(1),
                                .bodyDelay = entry["bodyDelay"].asFloat()};
}

ElementData readChop(const Json& entry) {
    element::Chop chop{.id = entry["id"].asInt(),
                       .offset = readPoint(entry["offset"]),
                       .size = readSize(entry["size"]),
                       .bodyScale = readBodyScale(entry["bodyScale"])};
    for (const Json& corner : entry["polygon"].items()) chop.polygon.push_back(readPoint(corner));
    return chop;
}

ElementData readSector(const Json& entry) {
    return element::SectorBullet{.id = entry["id"].asInt(),
                                 .audio = entry["audio"].asInt(),
                                 .number = entry["number"].asInt(),
                                 .radius = entry["radius"].asFloat(),
                                 .angle = entry["angle"].asFloat(),
                                 .speed = entry["speed"].asFloat(),
                                 .fixed = entry["fixed"].asFloat(),
                                 .scale = entry["scale"].asFloat(1),
                                 .wall = entry["wall"].asBool(),
                                 .start = entry["start"].asFloat(),
                                 .borderAngle = entry["borderAngle"].asFloat(),
                                 .animId = entry["animId"].asInt()};
}

std::optional<ElementData> readLaser(const Json& entry) {
    const Json& scaleTo = entry["scaleTo"];
    if (!scaleTo.isObject()) return std::nullopt;
    return element::Laser{.id = entry["id"].asInt(),
                          .w = entry["w"].asFloat(),
                          .h = entry["h"].asFloat(),
                          .speedRad = entry["speedRad"].asFloat(),
                          .scaleTo = {scaleTo["duration"].asFloat(), scaleTo["scale"].asFloat(1)},
                          .tipRadius = entry["explode"]["r"].asFloat()};
}

ElementData readWarn(const Json& entry) {
    return element::Warn{.id = entry["id"].asInt(),
                         .showDelay = entry["showDelay"].asFloat(),
                         .duration = entry["duration"].asInt(),
                         .r = entry["r"].asFloat(),
                         .w = entry["w"].asFloat(),
                         .h = entry["h"].asFloat(),
                         .model = entry["model"].asInt(),
                         .speed = entry["speed"].asFloat(),
                         .height = entry["height"].asFloat(),
                         .scale = entry["scale"].asFloat(1)};
}

std::optional<ElementData> readElement(const Json& entry) {
    using enum G_ELEMENT_TYPES;
    switch (static_cast<G_ELEMENT_TYPES>(entry["type"].asInt())) {
        case Bullet:
            return readBullet(entry);
        case BulletB:
            return readBulletB(entry);
        case FixedBullet:
            return readFixedBullet(entry);
        case Chop:
            return readChop(entry);
        case SectorBullet:
            return readSector(entry);
        case Laser:
            return readLaser(entry);
        case Warn:
            return readWarn(entry);
        case Tail:
            return element::Tail{.id = entry["id"].asInt(), .delay = entry["delay"].asFloat()};
        case Explode:
            if (!entry["explode"].isObject()) return std::nullopt;
            return element::Explode{readExplode(entry["explode"])};
        default:
            return std::nullopt;
    }
}

ComponentArray readComponents(const Json& list) {
    ComponentArray components;
    for (const Json& entry : list.items()) components.push_back(ReadComponentData(entry));
    return components;
}

BulletData readBulletData(const Json& data) {
    BulletData bullet{.type = static_cast<G_ELEMENT_TYPES>(data["type"].asInt()),
                      .range = RandomSpec::read(data["range"]),
                      .speed = RandomSpec::read(data["speed"]),
                      .componentArray = readComponents(data["componentArray"]),
                      .hitType = data["hitType"].asInt(),
                      .buffId = data["buffId"].optInt(),
                      .dirType = data["dirType"].asInt(1),
                      .offset = readPoint(data["offset"]),
                      .size = readSize(data["size"]).value_or(Size{}),
                      .width = data["width"].asFloat()};
    if (data["explode"].isObject()) bullet.explode = readExplode(data["explode"]);
    for (const Json& entry : data["elementArray"].items()) {
        if (auto element = ReadElementData(entry)) bullet.elementArray.push_back(std::move(*element));
    }
    return bullet;
}

} // namespace

std::optional<ElementData> ReadElementData(const Json& entry) {
    std::optional<ElementData> data = readElement(entry);
    if (!data) logError("[LauncherData] not a bullet's element: {}", entry.dump());
    return data;
}

ComponentData ReadComponentData(const Json& entry) {
    ComponentData data{.type = static_cast<G_COMPONENT_TYPES>(entry["type"].asInt()),
                       .id = entry["id"].asInt(),
                       .duration = entry["duration"].asInt(),
                       .delay = entry["delay"].optFloat(),
                       .times = entry["times"].asInt(),
                       .space = entry["space"].asFloat(),
                       .distance = entry["distance"].asFloat(),
                       .range = entry["range"].optFloat(),
                       .endRange = entry["endRange"].optFloat(),
                       .ignore = entry["ignore"].optLong(),
                       .left = entry["left"].asFloat(),
                       .right = entry["right"].asFloat(),
                       .rad = entry["rad"].asFloat(),
                       .angle = entry["angle"].asFloat(),
                       .r = entry["r"].asFloat(),
                       .number = entry["number"].asInt(),
                       .start = entry["start"].asFloat(),
                       .group = entry["group"].asBool(),
                       .offsetRad = entry["offsetRad"].asFloat(),
                       .radOffset = entry["radOffset"].asFloat(),
                       .moveType = entry["moveType"].asInt(),
                       .spreadCount = entry["spreadCount"].asInt(1),
                       .spreadAngle = entry["spreadAngle"].asFloat()};
    for (const Json& line : entry["lineArray"].items()) {
        data.lineArray.push_back({line["space"].asFloat(), line["lineCount"].asInt(), line["rad"].asFloat()});
    }
    for (const Json& item : entry["array"].items()) {
        if (data.type == G_COMPONENT_TYPES::DELAY_ENABLE) {
            data.lateStarts.push_back({static_cast<G_COMPONENT_TYPES>(item["type"].asInt()), item["delay"].asFloat()});
        } else {
            data.stages.push_back({item["v"].optFloat(), item["a"].asFloat(), item["duration"].asFloat()});
        }
    }
    return data;
}

std::optional<LauncherData> ReadLauncherData(const Json& entry) {
    const std::optional<int> id = entry["id"].optInt();
    if (!id || !entry["data"].isObject()) {
        logError("[LauncherData] an entry lacks its id or data (id {})", id.value_or(0));
        return std::nullopt;
    }
    return LauncherData{.id = *id,
                        .data = std::make_shared<BulletData>(readBulletData(entry["data"])),
                        .componentArray = readComponents(entry["componentArray"])};
}
