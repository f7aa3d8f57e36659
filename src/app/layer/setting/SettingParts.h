// What the settings screens are made of: titled sections on a board, and switches.
#pragma once

#include "engine/ui/Arrange.h"
#include "varogame/UIButton.h"

// A tap flips the switch, then calls the action with the new state.
class SettingToggle : public UIButton {
public:
    SettingToggle(std::string_view name, bool on, std::function<void(bool on)> onChange);

    void setOn(bool on);
    bool isOn() const { return _on; }

private:
    bool _on = false;
};

// These two start in the saved state, and save and apply each change.
std::shared_ptr<SettingToggle> createMusicToggle();
std::shared_ptr<SettingToggle> createSoundToggle();

inline constexpr float SettingWidth = 560;

// A bar of the width `SettingWidth` with the content in it. A section also has a title above the bar.
std::shared_ptr<Node> createSettingBar(std::shared_ptr<Node> content);
std::shared_ptr<Node> createSettingSection(const LocalText& title, std::shared_ptr<Node> content);
// The content of a bar: switches side by side, each after its text.
std::shared_ptr<Node> createSettingSwitches(
    const std::vector<std::pair<LocalText, std::shared_ptr<SettingToggle>>>& toggles);
// Adds a board with columns of sections to the middle of the page, scaled down if the page is small.
void addSettingBoard(Node& page, const std::vector<Nodes>& columns);
