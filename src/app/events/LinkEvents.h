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
// A lost logic link is back, and the server has taken up the session on it: requests reach it from now on.
EVENT(GameReConnect)
// What the server last said may be out of date: whoever shows a list of it asks for it again.
EVENT(ASK_ANEW)
EVENT(BattleOutLine)
EVENT(BattleUdpLineState, (bool, isOffLine))
// What the battle link brought for some time is lost: it was silent, or has been opened anew. Matches ask the server
// for everything that they show.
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
