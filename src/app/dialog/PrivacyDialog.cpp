#include "app/dialog/PrivacyDialog.h"

#include "app/manager/data/PrivacyTexts.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/RichLabel.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size PolicyPanel{840, 344};
constexpr Size PolicyView{870, 344};
constexpr float PolicyBottom = 94;
constexpr float PolicyLeft = 45;
constexpr float PolicyTop = 12;
} // namespace

PrivacyDialog::PrivacyDialog(DialogData data) : BaseDialog(std::move(data)) {
    setBg({880, 510});
    setTitle("privacy_title");
    _bg->addChild(NineSlice::create("#public_white_fillet.png", PolicyPanel),
                  Vec2{_cx, PolicyBottom + PolicyPanel.height / 2})
        ->setOpacity(150);

    DataManager::preloadPrivacyLabel();
    const PrivacyLabels& policy = DataManager::privacyLabels();
    const auto view = _bg->addChild(ScrollView::create(PolicyView), Vec2{_cx - PolicyView.width / 2, PolicyBottom});
    view->setContainerSize({PolicyView.width, policy.height});
    float y = policy.height - PolicyTop;
    for (const auto& paragraph : policy.labels) {
        view->container().addChild(paragraph, Vec2{PolicyLeft, y});
        y -= paragraph->height() + PrivacyLabels::Space;
    }
    view->jumpToTop();

    _sureBtn = _bg->addChild(UIButton::create([this] { sureCallback(); }), {.at = Vec2{_cx, 52}, .name = "sure"});
    _sureBtn->init9SpriteLabel("#pb_btn_03.png", {145, 55}, {.text = "ok", .size = 28, .outline = {Colors::Black, 2}});
}
