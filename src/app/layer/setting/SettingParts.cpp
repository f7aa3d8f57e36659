#include "app/layer/setting/SettingParts.h"

#include "app/i18n/i18n.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/GameInfo.h"
#include "app/utility/Sound.h"
#include "engine/NineSlice.h"
#include "game/ui/PageFrame.h"
#include "varogame/DialogFrame.h"
#include "varogame/Plate.h"

namespace {
constexpr Color SettingBarColor{112, 90, 70};
constexpr float SettingBarHeight = 72;
constexpr float SettingToggleScale = 0.9f;

const char* toggleFace(bool on) { return on ? "#ui_toggle_s.png" : "#ui_toggle_d.png"; }
} // namespace

SettingToggle::SettingToggle(std::string_view name, bool on, std::function<void(bool on)> onChange) : _on(on) {
    setName(name);
    initSprite(toggleFace(on));
    registerControlEventHandler([this, onChange = std::move(onChange)] {
        setOn(!_on);
        onChange(_on);
    });
}

void SettingToggle::setOn(bool on) {
    _on = on;
    setSpriteFrame(toggleFace(on));
}

std::shared_ptr<SettingToggle> createMusicToggle() {
    return std::make_shared<SettingToggle>("music", GameInfo::getMusicState(), [](bool on) {
        GameInfo::setMusicState(on);
        on ? playMusic(std::string(GameInfo::getMusicSrc()), true) : stopMusic();
        EventDataStatistics::event("playMusic", Json::object({{"playMusic", on ? "TurnOnMusic" : "TurnOffMusic"}}));
    });
}

// Sound effects that are playing go on, and the switch itself makes no sound.
std::shared_ptr<SettingToggle> createSoundToggle() {
    return std::make_shared<SettingToggle>("sound", GameInfo::getSoundState(), [](bool on) {
        Control::muteClick();
        GameInfo::setSoundState(on);
        EventDataStatistics::event("playEffect", Json::object({{"playEffect", on ? "TurnOnSound" : "TurnOffSound"}}));
    });
}

std::shared_ptr<Node> createSettingBar(std::shared_ptr<Node> content) {
    const float height = std::max(SettingBarHeight, content->height() * content->scaleY() + 24);
    const auto bar = plate({SettingWidth, height}, SettingBarColor);
    bar->addChild(std::move(content), pinTo(*bar, Anchor::Center));
    return bar;
}

std::shared_ptr<Node> createSettingSection(const LocalText& title, std::shared_ptr<Node> content) {
    return column({label(title, DialogFrame::Body, SettingWidth), createSettingBar(std::move(content))}, 6,
                  Align::Left);
}

std::shared_ptr<Node> createSettingSwitches(
    const std::vector<std::pair<LocalText, std::shared_ptr<SettingToggle>>>& toggles) {
    const float room = SettingWidth / static_cast<float>(toggles.size()) - 150;
    Nodes pairs;
    for (const auto& [text, toggle] : toggles) {
        toggle->setScale(SettingToggleScale);
        pairs.push_back(row({label(text, Style::Body, room), toggle}, 14));
    }
    return row(pairs, 50);
}

void addSettingBoard(Node& page, const std::vector<Nodes>& columns) {
    constexpr Size Margin{80, 70};
    Nodes sides;
    float height = 0;
    for (const Nodes& sections : columns) {
        sides.push_back(column(sections, 16));
        height = std::max(height, sides.back()->height());
    }
    for (std::shared_ptr<Node>& side : sides) {
        const auto whole = Node::create({side->width(), height});
        whole->addChild(side, pinTo(*whole, Anchor::Top));
        side = whole;
    }
    const auto content = row(sides, 40);
    const Size size{content->width() + Margin.width, content->height() + Margin.height};
    const auto board = Node::create(size);
    board->addChild(NineSlice::create("#dialog_bg2.png", size), size.center());
    board->addChild(content, pinTo(*board, Anchor::Center));
    const Rect body = PageFrame::body();
    const float scale = std::min({1.f, (body.width - 24) / size.width, (body.height - 16) / size.height});
    page.addChild(board, {.at = body.center(), .anchor = Anchor::Center, .scale = scale});
}
