// Shows what a treasure box gave: the dialog with the goods, the gems left, and the report for the statistics.
#pragma once

struct GC_OPEN_TREASURE_BOX_MESSAGE;

void showTreasure(const GC_OPEN_TREASURE_BOX_MESSAGE& reply);
