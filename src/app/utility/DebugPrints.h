// Prints and a processor-time stopwatch for a developer's quick look; lasting messages go through engine/Log.h.
#pragma once

#include <string>
#include <string_view>

void PRINT(std::string_view data);
void printWarn(std::string_view text);
void printErr(std::string_view text);

void printTime(const std::string& tag);
// Logs the processor time since `printTime` with the same tag, and forgets the tag.
void printTimeEnd(const std::string& tag);
