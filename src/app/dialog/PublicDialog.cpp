#include "app/dialog/PublicDialog.h"

#include "varogame/LocalText.h"

namespace {
struct Look {
    LocalText title;
    LocalText content; // if empty, the dialog shows `Data::content`
    bool canCancel = false;
};

Look lookOf(PublicDialogType type) {
    switch (type) {
        case PublicDialogType::none:
            break;
        case PublicDialogType::sealup:
            return {"AccountFrozen", {}};
        case PublicDialogType::forceUpdate:
            return {"NewVersion", "NewVersionContent"};
        case PublicDialogType::micAccredit:
            return {"MicAccessTitle", "MicAccess", true};
        case PublicDialogType::cpMidwayExit:
            return {"Tips", "ExitGameTips", true};
        case PublicDialogType::goldLack:
            return {"Tips", "金币不足，是否前去购买？", true};
        case PublicDialogType::diamondLack:
            return {"Tips", "钻石不足，是否前去购买", true};
    }
    return {};
}
} // namespace

PublicDialog::PublicDialog(Data data)
    : BaseDialog({.sureCallback = std::move(data.sureCallback),
                  .cancelCallback = std::move(data.cancelCallback),
                  .needShowSureBtn = data.type == PublicDialogType::forceUpdate}) {
    const Look look = lookOf(data.type);
    setTitle(look.title);
    setContent(look.content.empty() ? ReadyText(data.content) : look.content);
    if (look.canCancel) setCancelBtn();
    setSureBtn();
}
