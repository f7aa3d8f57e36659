#include "app/layer/fight/info/FightInfoExplain.h"

#include "app/events/ClassicPlayerEvents.h"
#include "engine/Director.h"
#include "varogame/Look.h"

namespace classic {
namespace {

struct PropExplanation {
    int id;
    const char* text;
};
constexpr PropExplanation PropExplanations[] = {
    {5019, "对投掷区域所有人造成大量伤害"},
    {5020, "对投掷区域所有人造成大量伤害"},
    {5021, "对投掷区域所有人造成致盲效果"},
    {5022, "踩到夹子的敌人定身3秒"},
    {5023, "短暂时间内减少大部分伤害"},
    {5029, "敌人踩到地雷，短暂延迟后，造成大量伤害"},
    {5028, "提升大量移动速度"},
    {5026, "隐身5秒，使用道具和攻击打断"},
    {5025, "提升大量移动速度"},
};

} // namespace

FightInfoExplain::FightInfoExplain() : _propExplain(addChild(label({}, {20}), Vec2{Director::size().width / 2, 190})) {
    listen<FIGHT_PROP_EXPLAIN>(this, [this](const FIGHT_PROP_EXPLAIN& prop) { _SetPropExplain(prop.id); });
}

void FightInfoExplain::_SetPropExplain(int id) {
    if (id == 0) return _propExplain->setMyString({});
    const auto* prop = std::ranges::find(PropExplanations, id, &PropExplanation::id);
    if (prop != std::end(PropExplanations)) _propExplain->setStringByKey(prop->text);
}

} // namespace classic
