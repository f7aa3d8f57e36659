// Messages with something in every field, for tests of the whole catalog of messages.
#pragma once

#include "app/messages_cn/MessageType.h"

// Neighboring fields differ, numbers have both signs and fit their width, and every list has `listSize` elements.
AnyMessage sampleMessage(const MessageType& type, size_t listSize = 2);
