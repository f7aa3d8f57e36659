#include "app/dialog/GetRewardDialog.h"

#include "app/events/InventoryEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/result/main/MainResultManager.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "varogame/Look.h"

namespace {
constexpr size_t MostRewards = 5;
constexpr float RewardPitch = 100;
constexpr Size RewardIcon{72, 72};

struct RewardLook {
    int type;
    std::string_view icon;
    const char* name;
};
constexpr RewardLook RewardLooks[] = {
    {ItemType::GEM, "#pb_gem.png", "gem"},
    {ItemType::GOLD, "#pb_gold.png", "gold"},
    {ItemType::ACTIVITY, "#ui_task_heart.png", "activity_task"},
    {ItemType::EXP, "#ui_task_exp.png", "exp"},
    {ItemType::FUNGIBLE, "#pb_fungible.png", "fungible"},
};

void addRewardText(Node& item, const LocalText& text) {
    item.addChild(paragraph(text, {18, Colors::Black, 0}, {RewardPitch - 8, 46}, Align::Center),
                  {.at = Vec2{0, -40}, .anchor = Anchor::Top});
}
} // namespace

GetRewardDialog::GetRewardDialog(Data data)
    : BaseDialog({.sureCallback = std::move(data.sureCallback), .needShowSureBtn = data.needShowSureBtn}) {
    if (!data.title.empty()) setTitle(data.title);
    const size_t count = std::min(data.rewards.size(), MostRewards);
    for (size_t i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * RewardPitch;
        _bg->addChild(createReward(data.rewards[i]), Vec2{_cx + x, 0.55f * _bgSize.height});
    }
    for (const Reward& reward : data.rewards) {
        if (reward.rewardType == ItemType::SKIN) announceHero(reward.content);
    }
    setSureBtn();
}

std::shared_ptr<Node> GetRewardDialog::createReward(const Reward& reward) {
    const auto item = Node::create();
    if (reward.rewardType == ItemType::SKIN) {
        item->addChild(fit(Sprite::create(fmt::format("#head_{}.png", reward.content)), RewardIcon));
        if (reward.number > 0) addRewardText(*item, "role");
        return item;
    }
    item->addChild(Sprite::create("#pb_black_circle.png"));
    for (const RewardLook& look : RewardLooks) {
        if (look.type != reward.rewardType) continue;
        item->addChild(Sprite::create(look.icon));
        if (reward.number > 0)
            addRewardText(*item, ReadyText(fmt::format("{} {}", reward.number, i18n::text(look.name))));
    }
    return item;
}

void GetRewardDialog::announceHero(int skinId) {
    MainResultManager::getInstance().addRoleSkin(skinId);
    EventManager::dispatchEvent(GET_NEW_SKIN{skinId, false});
}

void GetRewardDialog::sureCallback() {
    BaseDialog::sureCallback();
    MainResultManager::getInstance().checkResult();
}
