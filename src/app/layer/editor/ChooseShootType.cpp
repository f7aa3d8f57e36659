#include "app/layer/editor/ChooseShootType.h"

#include "app/layer/editor/EditorForms.h"
#include "app/layer/editor/EditorScene.h"
#include "app/layer/editor/LauncherEntries.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "game/catalogue/GameDebugData.h"
#include "game/debug/GameDebugView.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size ListSize{716, 532};
constexpr Size RowSize{716, 80};

void openEditor(const Json& entry) { Director::runningScene()->addChild(std::make_shared<EditorScene>(entry)); }

void preview(const Json& entry) {
    G_GameDebugData::ChangeLauncherId(entry["id"].asInt());
    if (GameDebugView* view = G_GameDebugView()) view->_OnReset();
}

std::shared_ptr<UIButton> smallButton(const char* text, Color color, TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel("#pb_bg_06.png", {60, 40}, {.text = text, .size = 20, .color = color});
    return button;
}

// The launcher's note, how it fires and how far: "water gun, Line, Bullet, 660".
std::string describe(const Json& entry) {
    using namespace EditorForms;
    std::vector<std::string> parts;
    const std::string note = entry["note"].asString();
    if (!note.empty()) parts.push_back(note.substr(0, note.find(':')));
    const auto add = [&](const std::vector<Choice>& kinds, const Json& type) {
        const auto kind = std::ranges::find(kinds, type.asInt(), &Choice::enumType);
        if (kind != kinds.end()) parts.push_back(LocalText(kind->str).resolve());
    };
    for (const Json& component : entry["componentArray"].items()) add(launchComponents(), component["type"]);
    add(bulletKinds(), entry["data"]["type"]);
    if (entry["data"]["range"].toNumber().value_or(0) > 0) parts.push_back(entry["data"]["range"].toText());
    return fmt::format("{}", fmt::join(parts, ", "));
}

class LauncherRow : public Node {
public:
    LauncherRow() {
        setSize(RowSize);
        addChild(NineSlice::create("#pb_bg_07.png", RowSize), RowSize.center());
        _name = addChild(label({}, Style::Body, 160), {.at = Vec2{30, 40}, .anchor = Anchor::Left});
        _kind = addChild(label({}, Style::Note, 310), {.at = Vec2{200, 40}, .anchor = Anchor::Left});
        addChild(row({smallButton("编辑", Palette::Ink, [this] { openEditor(_entry); }),
                      smallButton("预览", Palette::Ink, [this] { preview(_entry); })},
                     20),
                 pinTo(*this, Anchor::Right, {30, 0}));
    }

    void Show(const Json& entry) {
        _entry = entry;
        _name->setMyString(LocalText("攻击方式").resolve() + entry["id"].toText());
        _kind->setMyString(describe(entry));
    }

private:
    Json _entry;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _kind;
};
} // namespace

ChooseShootTypeLayer::ChooseShootTypeLayer() : _rows(_Launchers()) {
    _rows.eventEnabled();
    const auto list = BindTableView<Json, LauncherRow>::create({.viewSize = ListSize, .cellSize = RowSize, .space = 5});
    list->init(
        _rows, [] { return std::make_shared<LauncherRow>(); },
        [](LauncherRow& row, const Json& entry, CellPlace) { row.Show(entry); });
    const auto add = smallButton("新增", Palette::Red, [] { openEditor(Json::object()); });
    const auto parts = addChild(column({add, list}, 10));
    setAnchor(Anchor::Center);
    setSize(parts->size());
    parts->setPosition(size().center());
}

std::vector<Json> ChooseShootTypeLayer::_Launchers() { return LauncherEntries::Data(); }
