#include "game/prefab/buff/BuffBarElement.h"

#include <algorithm>

#include "game/GameConfig.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuffArray.h"
#include "game/prefab/buff/BuffBarIcon.h"
#include "game/prefab/buff/BuffEffects.h"

void BuffBarElement::AddElementCompoent(component::Element& /*elementC*/) {
    const float head = Data<element::BuffBar>().pos * G_GAME_CONFIG::BRAWLER_SCALE;
    _root = addChild(Node::create(), Vec2{0, head + _layout.height});
    keep(BuffEffects::OwnerData(*this).BuffArray().Array().bind([this](const BrawlerBuffArray::Buffs::Change& change) {
        if (change.getType() == ContainerChangeType::Push) AddBuff(change.getNewValue());
        if (change.getType() == ContainerChangeType::Remove) RemoveBuff(*change.getOldValue());
    }));
}

void BuffBarElement::AddBuff(const std::shared_ptr<BrawlerBuff>& buff) {
    if (buff->BuffId() <= element::BuffEffect::Root || !buff->InBar()) return;
    _icons.push_back(_root->addChild(std::make_shared<BuffBarIcon>(buff, _layout.space)));
    _LayOut();
}

void BuffBarElement::RemoveBuff(const BrawlerBuff& buff) {
    const auto icon = std::ranges::find(_icons, buff.Id(), &BuffBarIcon::Id);
    if (icon == _icons.end()) return;
    (*icon)->removeFromParent();
    _icons.erase(icon);
    _LayOut();
}

void BuffBarElement::OnUpdate(float tick, float /*dt*/) {
    for (const auto& icon : _icons) icon->OnUpdate(tick);
}

void BuffBarElement::_LayOut() {
    constexpr size_t Columns = 3;
    for (size_t i = 0; i < _icons.size(); ++i) {
        const size_t row = i / Columns, column = i % Columns;
        const size_t held = _layout.isCentred ? std::min(Columns, _icons.size() - row * Columns) : Columns;
        const float left = -0.5f * static_cast<float>(held - 1);
        _icons[i]->setPosition(Vec2(left + static_cast<float>(column), static_cast<float>(row)) * _layout.space);
    }
}

void SkillBarElement::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    BuffBarElement::AddElementCompoent(elementC);
}

void SkillBarElement::OnUpdateState(AllStateIndex state, bool enable) {
    if (!enable) return;
    if (state == AllStateIndex::FadeIn) setVisible(true);
    if (state == AllStateIndex::FadeOut || state == AllStateIndex::Dead) setVisible(false);
}
