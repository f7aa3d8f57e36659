// A player whose running match can be watched, as an entry of the list.
#pragma once

#include <functional>

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "varogame/LocalText.h"

namespace classic {

class SpectateRoomData {
public:
    using ComeInBack = std::function<void(const record::PlayingPlayerMessage& entry)>;

    static SpectateRoomData Create(record::PlayingPlayerMessage entry) { return SpectateRoomData(std::move(entry)); }

    explicit SpectateRoomData(record::PlayingPlayerMessage entry);

    // The kind of match, and how far it has come.
    const LocalText& Type() const { return _type; }
    LocalText Info() const;
    int Cups() const { return _entry.cups; }
    const std::string& Head() const { return _entry.headImage; }
    int Watch() const { return _entry.watchingNum; }
    const std::string& Name() const { return _entry.nickName; }
    int Weapon() const { return _entry.weaponId; }
    bool IsFriend() const { return _entry.isFriend != 0; }

    void RegisterComeInBack(ComeInBack comeInBack) { _comeInBack = std::move(comeInBack); }
    // A player who is in a team can't watch, and is told so.
    void SendComeIn() const;

private:
    static LocalText ConverType(int gameType);

    record::PlayingPlayerMessage _entry;
    LocalText _type;
    ComeInBack _comeInBack;
};

} // namespace classic
