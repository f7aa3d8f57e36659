// The events page: a column with a tab for each event that runs, and the page of the chosen one. It opens from the main
// menu, and with an event's id from the dialogs that advertise it.
#pragma once

#include <vector>

#include "game/ui/main/StackView.h"

class RadioGroup;
class ScrollView;
struct LocalText;

class PromotionLayer : public StackView {
public:
    // Without an id it opens with the first event.
    explicit PromotionLayer(int eventId = 0);

    void choose(int eventId);
    void updateRedTip();

private:
    void updateEvents();
    void addTabs();
    int nextChoice();
    std::shared_ptr<Node> getRightLayer(int eventId) const;
    void showNote(const LocalText& text);
    void showPage(std::shared_ptr<Node> page);

    std::vector<int> _ids; // in the order of their tabs
    int _wanted;           // the event to show once it is listed
    int _shown = 0;        // the event whose page is shown
    std::shared_ptr<ScrollView> _column;
    std::shared_ptr<RadioGroup> _tabs;
    std::shared_ptr<Node> _content;
};
