#include "game/guide/GuideFactory.h"

#include "engine/Director.h"
#include "engine/Node.h"
#include "game/ui/guide/GuideDialog.h"

namespace GuideFactory {
namespace {

constexpr float CardTime = 5;
constexpr float BesideButton = 250;
constexpr Vec2 AboveStick{-350, 20};

std::shared_ptr<GuideDialog> createTimedCard(const char* text, Vec2 at) {
    auto card = GuideDialog::Create(text);
    card->SetPos(at.x, at.y);
    card->Destory(CardTime);
    return card;
}

// The mask blocks every touch except on the wheel's button. Without a button there is no mask: it would trap the
// player.
std::shared_ptr<GuideDialog> createLotteryCard(const GuideModule& guide) {
    auto card = GuideDialog::Create("GuideLottery");
    const auto nodes = guide.GetCacheNodes(GuideDefined::Lottery1);
    if (nodes.empty() || !nodes.front()) return card;
    Node& button = *nodes.front();
    card->AddMask();
    card->AddButton(button);
    const Vec2 place = button.worldBox().center() - Director::center();
    card->SetPos(place.x - BesideButton, place.y);
    return card;
}

// Shows or hides the wheel's close button.
void showClose(const GuideModule& guide, bool isVisible) {
    const auto nodes = guide.GetCacheNodes(GuideDefined::Lottery1);
    if (nodes.size() > 1 && nodes[1]) nodes[1]->setVisible(isVisible);
}

} // namespace

std::shared_ptr<GuideDialog> Get(GuideModule& guide) {
    const int point = guide.GetNowGuide().point;
    switch (point) {
        case GuideDefined::Lottery1:
            return createLotteryCard(guide);
        case GuideDefined::Role1:
        case GuideDefined::Role2:
            guide.FinishRole();
            return createTimedCard(point == GuideDefined::Role1 ? "GuideUnlockHero" : "GuideTrainHero", AboveStick);
        case GuideDefined::Battle1:
            return createTimedCard("RevivePotionTip", {90, -40});
        default:
            return nullptr;
    }
}

void Next(const GuideModule& guide, GuideModule::Now& now) {
    if (now.point == GuideDefined::Role1) now.counter = 2;
    if (now.point != GuideDefined::Lottery1 || now.counter != 1) return;
    if (now.dialog) now.dialog->removeFromParent();
    now.dialog.reset();
    showClose(guide, false);
}

void Finish(const GuideModule& guide, GuideModule::Types type) {
    if (type == GuideModule::Types::Lottery) showClose(guide, true);
}

bool IsSkip(GuideModule::Types type, const GuideModule::Now& now) {
    return type == GuideModule::Types::Role && now.counter == 1;
}

} // namespace GuideFactory
