// Events about the two server links and the application going to and from the background.
#pragma once

#include <functional>
#include <string>

#include "app/events/Declare.h"

EVENT(SOCKET_CONNECT)
// The logic link was up and has ended.
EVENT(SOCKET_DISCONNECT)
EVENT(BATTLE_CONNECT_SUCCESS)
EVENT(BATTLE_CONNECT_FAIL)
EVENT(GAME_DISCONNECT)
// A lost logic link is back, and the server has resumed the session: requests reach it again.
EVENT(GameReConnect)
// Data from the server may be out of date: screens that show a list of it request it again.
EVENT(ASK_ANEW)
EVENT(BattleOutLine)
EVENT(BattleUdpLineState, (bool, isOffLine))
// Messages on the battle link may have been lost: it was silent for some time, or has been reopened. Matches ask the
// server again for everything that they show.
EVENT(BattleLinkBack)
EVENT(BattleUnreachable)
EVENT(GameUdpActive, (std::string, battleKey))
// `receiveType` is the name of the reply that ends the resending.
EVENT(PushTcpSafeMsg, (std::string, receiveType), (std::function<void()>, sendFuncHandle))
// Delays in milliseconds.
EVENT(REFRESH_DELAY_TCP, (int, tcpDelay))
EVENT(REFRESH_DELAY_UDP, (int, udpDelay))

EVENT(BACKGROUND_EVENT)
EVENT(FOREGROUND_EVENT)
