#include "app/layer/editor/EditorScene.h"

#include "app/layer/Toast.h"
#include "app/layer/editor/EditorModel.h"
#include "app/layer/editor/LauncherEntries.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/ui/ScrollView.h"
#include "game/debug/GameDebugView.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float ColumnGap = 8;
constexpr Color Grey = Color::hex(0x6c7388);
constexpr int SelectorZ = 10;

std::shared_ptr<Node> componentPanel(int type, const EditedRecord& record) {
    return EditorModel::getComponent(static_cast<G_COMPONENT_TYPES>(type), record);
}

std::shared_ptr<Node> elementPanel(int type, const EditedRecord& record) {
    return EditorModel::getElement(static_cast<G_ELEMENT_TYPES>(type), record);
}

Json newComponent(int type) { return EditorForms::blankComponent(static_cast<G_COMPONENT_TYPES>(type)); }
Json newElement(int type) { return EditorForms::blankElement(static_cast<G_ELEMENT_TYPES>(type)); }

std::shared_ptr<UIButton> wordButton(const char* text, Color color, TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->initLabel({.text = text, .size = 30, .color = color, .outline = {Palette::Ink, 2}});
    return button;
}

std::shared_ptr<UIButton> signButton(const char* sign, TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel("#pb_bg_07.png", {27, 27}, {.text = sign, .size = 20});
    return button;
}

// Every record with a "v_end", at any depth.
void findStages(const EditedRecord& record, std::vector<EditedRecord>& stages) {
    if (record.get().has("v_end")) stages.push_back(record);
    for (size_t i = 1; i <= record.size(); ++i) findStages(record / i, stages);
    for (const auto& [key, value] : record.get().members()) findStages(record / key.c_str(), stages);
}
} // namespace

EditorScene::EditorScene(const Json& entry) : gunData(entry) {
    using namespace EditorForms;
    addChild(ColorRect::create(Grey));
    if (!entry["data"].isObject()) (gunData / "data").set(Json::object());
    const EditedRecord bullet = gunData / "data";
    addChild(row({_SectionUI({"显示元件：", bullet / "elementArray", elements(), elementPanel, newElement}),
                  _SectionUI(
                      {"发射方式组件：", gunData / "componentArray", launchComponents(), componentPanel, newComponent}),
                  addBulletDataUI(),
                  _SectionUI(
                      {"子弹数据组件：", bullet / "componentArray", bulletComponents(), componentPanel, newComponent})},
                 ColumnGap),
             Director::center());
    addGunDataUI();
    onBackKey(*this, [this] { removeFromParent(); });
}

void EditorScene::addGunDataUI() {
    const Rect area = Director::safeArea();
    const auto id = EditorModel::getEditNode({.data = gunData, .dataFormat = {"id"}, .labelContent = "ID"}).node;
    id->setScale(2);
    addChild(id, pinTo(area, Anchor::TopLeft, {20, 16}));
    const auto close = ButtonFactory::pictureButton("#pb_close.png", [this] { removeFromParent(); });
    addChild(close, pinTo(area, Anchor::TopRight, {20, 12}));
    addChild(row({wordButton("删除", Palette::Red, [this] { _Delete(); }),
                  wordButton("保存", Palette::Lime, [this] { _Save(); })},
                 40),
             pinTo(area, Anchor::BottomRight, {30, 16}));
}

std::shared_ptr<Node> EditorScene::_SectionUI(Section section) {
    const auto list = ScrollView::create(EditorModel::scrollViewSize);
    reloadScrollNode(*list, section);
    const auto part = Node::create();
    const auto add = signButton("+", [this, part = part.get(), list = list.get(), section] {
        const auto selector = EditorModel::getSelectComponentUI(
            {"选择组件", section.kinds}, EditorModel::SelectOrientation::DOWN, [list, section](int type) {
                (section.records / (section.records.size() + 1)).set(section.blank(type));
                reloadScrollNode(*list, section);
                list->jumpToBottom();
            });
        part->addChild(selector, {.at = part->size().at(Anchor::Top) - Vec2{0, 16}, .z = SelectorZ});
    });
    const auto remove = signButton("-", [list = list.get(), section] {
        section.records.dropLast();
        reloadScrollNode(*list, section);
    });
    const auto parts = column({row({label(section.title, {20}), add, remove}, 8), list}, 8);
    part->setSize(parts->size());
    part->addChild(parts, part->size().center());
    return part;
}

void EditorScene::reloadScrollNode(ScrollView& list, const Section& section) {
    Nodes panels;
    for (size_t i = 1; i <= section.records.size(); ++i) {
        const EditedRecord record = section.records / i;
        panels.push_back(section.panel((record / "type").get().asInt(), record));
    }
    list.setContent(column(panels, 5));
}

std::shared_ptr<Node> EditorScene::addBulletDataUI() {
    const EditedRecord bullet = gunData / "data";
    const auto kind = EditorModel::getSelectDataUI(
        {"选择子弹类型", EditorForms::bulletKinds()}, EditorModel::SelectOrientation::DOWN,
        [bullet](const EditorForms::Choice& choice) { (bullet / "type").set(choice.enumType); },
        (bullet / "type").get().asInt());
    const auto field = [&](const char* key, const char* name) {
        return EditorModel::getEditNode(
                   {.data = bullet, .dataFormat = {key}, .labelContent = name, .labelColor = Colors::White})
            .node;
    };
    const auto parts = column({label("子弹数据：", {20}), kind, field("range", "射程"), field("speed", "射速")}, 14);
    kind->setZ(SelectorZ);
    // As high as the lists beside it.
    const auto part = Node::create();
    part->setSize({parts->width(), EditorModel::scrollViewSize.height + 30});
    part->addChild(parts, pinTo(*part, Anchor::Top));
    return part;
}

bool EditorScene::calculateA() const {
    std::vector<EditedRecord> stages;
    findStages(gunData, stages);
    bool isRight = true;
    for (const EditedRecord& stage : stages) {
        const Json& v = (stage / "v").get();
        const auto start = v.isNull() ? 0 : v.toNumber();
        const auto end = (stage / "v_end").get().toNumber();
        const auto duration = (stage / "duration").get().toNumber();
        if (start && end && duration && *duration > 0) {
            (stage / "a").set((*end - *start) / *duration);
        } else {
            Toast::show("阶段变速运动格式不正确，请重新填入");
            isRight = false;
        }
    }
    return isRight;
}

// A shot that strikes a fixed point gets a round body.
void EditorScene::_FitFixedBullets() const {
    const auto is = [](const EditedRecord& part, G_ELEMENT_TYPES type) {
        return (part / "type").get().asInt() == static_cast<int>(type);
    };
    const EditedRecord bullet = gunData / "data";
    if (!is(bullet, G_ELEMENT_TYPES::FixedBullet)) return;
    const EditedRecord elements = bullet / "elementArray";
    for (size_t i = 1; i <= elements.size(); ++i) {
        const EditedRecord element = elements / i;
        if (!is(element, G_ELEMENT_TYPES::Bullet)) continue;
        (element / "type").set(static_cast<int>(G_ELEMENT_TYPES::FixedBullet));
        (element / "r").set((element / "size" / "w").get().toNumber().value_or(0) / 2);
        (element / "size").set(nullptr);
    }
}

void EditorScene::_Save() {
    if (!calculateA()) return;
    _FitFixedBullets();
    if (!LauncherEntries::Put(gunData.get())) return Toast::show("LauncherNeedsId");
    _Close(LauncherEntries::Write());
}

void EditorScene::_Delete() {
    const std::optional<double> id = (gunData / "id").get().toNumber();
    const bool isRemoved = id && LauncherEntries::Remove(*id);
    _Close(!isRemoved || LauncherEntries::Write());
}

// If the file could not be written, the list stays on the screen, with the change and the toast about the failure.
void EditorScene::_Close(bool isWritten) {
    removeFromParent();
    GameDebugView* view = G_GameDebugView();
    if (!view) return;
    isWritten ? view->_OnReset() : view->_Refill();
}
