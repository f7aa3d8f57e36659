// Messages with something in every field, for what has to hold for the whole catalogue.
#pragma once

#include "app/messages_cn/MessageType.h"

// Neighbouring fields differ, numbers have both signs and fit their width, and every list has `listSize` elements.
AnyMessage sampleMessage(const MessageType& type, size_t listSize = 2);
