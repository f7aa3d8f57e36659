#include "app/dialog/PrivacyDialog.h"

#include "app/manager/data/PrivacyTexts.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/RichLabel.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size PolicyPanel{840, 370};
constexpr Size PolicyView{870, 370};
constexpr float PolicyBottom = 80;
constexpr float PolicyLeft = 45;
constexpr float PolicyTop = 5;
} // namespace

PrivacyDialog::PrivacyDialog(DialogData data) : BaseDialog(std::move(data)) {
    setBg({880, 510});
    _bg->addChild(NineSlice::create("#public_white_fillet.png", PolicyPanel),
                  Vec2{_cx, PolicyBottom + PolicyPanel.height / 2})
        ->setOpacity(150);
    setTitle("privacy_title"); // added after the panel, so that its bar covers the panel's edge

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

    _sureBtn = _bg->addChild(UIButton::create([this] { sureCallback(); }), {.at = Vec2{_cx, 45}, .name = "sure"});
    _sureBtn->init9SpriteLabel("#pb_btn_03.png", {145, 55}, {.text = "ok", .size = 28, .outline = {Colors::Black, 2}});
}
