// What the settings screens are made of: titled sections on a board, and switches.
#pragma once

#include "engine/ui/Arrange.h"
#include "varogame/UIButton.h"

// A tap turns it over, then calls the action with the new state.
class SettingToggle : public UIButton {
public:
    SettingToggle(std::string_view name, bool on, std::function<void(bool on)> onChange);

    void setOn(bool on);
    bool isOn() const { return _on; }

private:
    bool _on = false;
};

// These two begin in the saved state, and save and apply each change.
std::shared_ptr<SettingToggle> createMusicToggle();
std::shared_ptr<SettingToggle> createSoundToggle();

inline constexpr float SettingWidth = 560;

// A bar of `SettingWidth` with the content in it; a section has a title above that.
std::shared_ptr<Node> createSettingBar(std::shared_ptr<Node> content);
std::shared_ptr<Node> createSettingSection(const LocalText& title, std::shared_ptr<Node> content);
// A bar's text before each switch.
std::shared_ptr<Node> createSettingSwitches(
    const std::vector<std::pair<LocalText, std::shared_ptr<SettingToggle>>>& toggles);
// A board around columns of sections, in the middle of a page and small enough for it.
void addSettingBoard(Node& page, const std::vector<Nodes>& columns);
