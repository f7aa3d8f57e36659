#include "game/debug/EntryListView.h"

#include "app/scenes/KestDebugCode.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"

EntryListView::EntryListView() {
    constexpr Size EntryButton{290, 64};
    constexpr float Gap = 10;
    addChild(PageFrame::create("测试界面", &G_ViewManager::Pop));
    Nodes buttons;
    for (const KestDebugCode::Entry& entry : KestDebugCode::entries()) {
        buttons.push_back(
            ButtonFactory::createNormalYellowLabelButton(EntryButton, ReadyText(entry.name), [this, &entry] {
                removeFromParent();
                KestDebugCode::open(entry);
            }));
    }
    const Rect body = PageFrame::body();
    const auto columns = static_cast<size_t>(body.width / (EntryButton.width + Gap));
    addChild(ScrollView::create(body.size()), body.origin())->setContent(grid(buttons, columns, Gap), Gap);
}
