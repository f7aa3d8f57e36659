// The lobby's settings: the language, and the switches for music and sound. A build that is neither a base package nor
// for a store's review also has customer service, the account's state, the log-out and the gift codes.
#pragma once

#include "engine/ui/Arrange.h"
#include "game/ui/PageView.h"

class CDKDialog;
class UILanguageLabel;
struct GC_CDK_EXCHANGE;

class SettingLayer : public PageView {
public:
    static std::shared_ptr<SettingLayer> Create() { return std::make_shared<SettingLayer>(); }

    SettingLayer() : PageView("SettingLayer", "setting") {}

    void OnEnterContext(const ViewArgs& args) override;
    void initBoundState();
    void CreateCDKDialog();

private:
    std::shared_ptr<Node> AddCustomerService();
    std::shared_ptr<Node> AddAccount();
    std::shared_ptr<Node> AddButtons();
    void _OnReceiveCDKRewar(const GC_CDK_EXCHANGE& reply);

    Weak<UILanguageLabel> _boundState;
    Weak<CDKDialog> _codeDialog;
};
