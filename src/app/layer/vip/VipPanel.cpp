#include "app/layer/vip/VipPanel.h"

#include "app/layer/vip/VipLevelProgress.h"
#include "app/layer/vip/data/VipModule.h"
#include "app/layer/vip/gift/VipGiftBagGroup.h"
#include "app/layer/vip/privilege/VipPrivilegeTableView.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float ArrowInset = 36;

std::shared_ptr<UIButton> createArrow(bool right, std::function<void()> onTap) {
    const auto arrow = ButtonFactory::pictureButton("#main_arrow.png", std::move(onTap));
    arrow->getNormalNode()->setScaleX(right ? -1 : 1);
    arrow->setName(right ? "nextLevel" : "levelBefore");
    return arrow;
}
} // namespace

VipPanel::VipPanel(int level) {
    for (const char* sheet : {"plist/ui_vip", "plist/ui_photos", "plist/ui_openbox"}) Pictures::loadSheet(sheet);
    setSize(Extent);
    addChild(NineSlice::create("#vip_panel.png", Extent), Extent.center());
    addChild(std::make_shared<VipLevelProgress>(), pinTo(*this, Anchor::Top, {0, 16}));
    _left = addChild(createArrow(false, [this] { setShowLevel(_level - 1); }), Vec2{ArrowInset, Extent.height / 2});
    _right = addChild(createArrow(true, [this] { setShowLevel(_level + 1); }),
                      Vec2{Extent.width - ArrowInset, Extent.height / 2});
    showLevel(std::clamp(level > 0 ? level : GetVipInstance().getLevel(), 1, VipDefinition::TopLevel));
}

void VipPanel::show() {
    setVisible(true);
    setShowLevel(GetVipInstance().getLevel());
}

void VipPanel::setShowLevel(int level) {
    if (level >= 1 && level <= VipDefinition::TopLevel && level != _level) showLevel(level);
}

void VipPanel::showLevel(int level) {
    _level = level;
    _left->setVisible(level > 1);
    _right->setVisible(level < VipDefinition::TopLevel);
    if (_content) _content->removeFromParent();
    _content = nullptr;
    const VipLevelData* data = GetVipInstance().getLevelData(level);
    if (!data) return;
    const auto bags = row({std::make_shared<VipGiftBagGroup>(data->getExclusiveBags()),
                           std::make_shared<VipGiftBagGroup>(data->getWeekBags())},
                          10);
    const auto title = label(ReadyText(fmt::format("VIP{}", level)), Style::Heading.in(Palette::Gold));
    _content = addChild(column({title, std::make_shared<VipPrivilegeTableView>(data->getVipGroup()), bags}, 4),
                        pinTo(*this, Anchor::Bottom, {0, 14}));
}
