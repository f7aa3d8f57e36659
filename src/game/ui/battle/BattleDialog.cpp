#include "game/ui/battle/BattleDialog.h"

#include "game/battle/BattleGameModule.h"

namespace {
constexpr int ClosedForToday = 2;
}

BattleDialog::BattleDialog() {
    InitRoot();
    AddBg("提示");
    AddText(LocalText(getText(ClosedForToday)));
    AddAgreeButton("返回城镇", [](Dialog& self) {
        self.OnClose();
        if (auto* game = BattleGameModule::Current()) game->SendLeaveRoom();
    });
}

std::string_view BattleDialog::getText(int type) {
    switch (type) {
        case 1:
            return "吃鸡模式尚未开启，请17:00-21:00再来。";
        case ClosedForToday:
            return "吃鸡模式已关闭，请明天再来。";
        case 3:
            return "目前仅支持单人吃鸡模式，双人模式即将开放！";
        default:
            return "";
    }
}
