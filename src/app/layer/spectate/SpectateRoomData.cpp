#include "app/layer/spectate/SpectateRoomData.h"

#include "app/layer/Toast.h"
#include "engine/Log.h"
#include "game/ui/main/MainViewModule.h"

namespace classic {
namespace {

enum GameType { BattleSolo = 3, BattleDuo = 4, ChallengeSolo = 5, ChallengeDuo = 6 };

} // namespace

SpectateRoomData::SpectateRoomData(record::PlayingPlayerMessage entry)
    : _entry(std::move(entry)), _type(ConverType(_entry.gameType)) {}

LocalText SpectateRoomData::ConverType(int gameType) {
    switch (gameType) {
        case BattleSolo:
            return "吃鸡模式-单人";
        case BattleDuo:
            return "吃鸡模式-双人";
        case ChallengeSolo:
            return "挑战模式-单人";
        case ChallengeDuo:
            return "挑战模式-双人";
        default:
            logError("[SpectateRoomData] ConverType 未知模式: {}", gameType);
            return {};
    }
}

LocalText SpectateRoomData::Info() const {
    switch (_entry.gameType) {
        case BattleSolo:
        case BattleDuo:
            return {"存活%d人", {_entry.liveNum}};
        case ChallengeSolo:
        case ChallengeDuo:
            return {"第%d波", {_entry.groupNum}};
        default:
            logError("[SpectateRoomData] Info 未知模式: {}", _entry.gameType);
            return {};
    }
}

void SpectateRoomData::SendComeIn() const {
    if (MainViewModule::get().Team().Number() > 1) return Toast::show("组队状态下, 无法进行观战");
    if (_comeInBack) _comeInBack(_entry);
}

} // namespace classic
