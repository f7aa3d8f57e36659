// Well-formed messages full of nonsense.
#pragma once

#include "app/messages_cn/MessageType.h"
#include "server/rules/Chance.h"

// A copy with that share of its fields changed: to odd values, to likely ones in wrong places, and to numbers of any
// size.
AnyMessage garbled(const AnyMessage& message, float share, server::Chance& chance);
