#include "app/layer/editor/EditorModel.h"

#include "app/layer/Toast.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "engine/ui/ScrollView.h"
#include "varogame/ButtonFactory.h"

namespace EditorModel {

namespace {
constexpr TextStyle Small{15, Colors::White, 0};
constexpr Size InputSize{50, 24};
constexpr int OverTheRest = 10;

constexpr std::string_view LightFace = "#pb_bg_06.png";
constexpr std::string_view DarkFace = "#pb_bg_07.png";

std::shared_ptr<UIButton> textButton(std::string_view face, Size size, const LocalText& text, Color color,
                                     TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel(face, size, {.text = text, .size = 18, .color = color});
    return button;
}

// --- Panels.

constexpr float PanelMargin = 10;
constexpr float PanelHead = 40;
constexpr float PanelRow = 30;

std::shared_ptr<Node> panelOf(std::string_view title, const EditorForms::Rows& rows, const EditedRecord& record) {
    const Size size{scrollViewSize.width, PanelHead + PanelRow * static_cast<float>(rows.size())};
    const auto panel = NineSlice::create(DarkFace, size);
    panel->addChild(label(LocalText(title), {18, Palette::Gold, 0}),
                    {.at = Vec2{PanelMargin, size.height - 20}, .anchor = Anchor::Left});
    float y = size.height - 20;
    for (const auto& fields : rows) {
        y -= PanelRow;
        Nodes nodes;
        for (const EditorForms::Field& field : fields) {
            nodes.push_back(getEditNode({.data = record,
                                         .dataFormat = field.path,
                                         .labelContent = field.label,
                                         .labelColor = Colors::White,
                                         .unit = field.unit})
                                .node);
        }
        panel->addChild(row(nodes, 6), {.at = Vec2{PanelMargin, y}, .anchor = Anchor::Left});
    }
    return panel;
}

// --- The drop-down.

constexpr Size SelectSize{200, 40};
constexpr Size ChoiceSize{190, 40};
constexpr float TallestList = 300;

class SelectData : public Node {
public:
    using OnChosen = std::function<void(const EditorForms::Choice&)>;

    SelectData(const Choices& choices, SelectOrientation orientation, OnChosen onChosen, int chosen)
        : _arrow(orientation == SelectOrientation::UP ? " ▲" : " ▼"), _onChosen(std::move(onChosen)) {
        setSize(SelectSize);
        _button = addChild(
            textButton(LightFace, SelectSize, {}, Palette::Ink, [this] { _list->setVisible(!_list->isVisible()); }),
            SelectSize.center());
        _button->setName(choices.typeStr);
        std::string shown = choices.typeStr;
        Nodes rows;
        for (const EditorForms::Choice& choice : choices.arrayData) {
            if (choice.enumType == chosen) shown = choice.str;
            rows.push_back(textButton(LightFace, ChoiceSize, LocalText(choice.str), Palette::Ink,
                                      [this, choice] { choose(choice); }));
        }
        show(shown);

        const float height = std::min(TallestList, ChoiceSize.height * static_cast<float>(rows.size()));
        _list = addChild(ScrollView::create({SelectSize.width, height}), OverTheRest);
        _list->setPosition({0, orientation == SelectOrientation::UP ? SelectSize.height : -height});
        _list->setContent(column(rows));
        _list->setVisible(false);
    }

private:
    void show(const std::string& text) { _button->setMyString(ReadyText(LocalText(text).resolve() + _arrow)); }

    void choose(const EditorForms::Choice& choice) {
        show(choice.str);
        _list->setVisible(false);
        _onChosen(choice);
    }

    std::string _arrow;
    OnChosen _onChosen;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<ScrollView> _list;
};

// --- The pictures.

constexpr int PictureCount = 16;
constexpr size_t PicturesInARow = 5;

std::string pictureOf(int number) { return fmt::format("danmu/dm_{}.png", number); }

std::shared_ptr<Node> pictureChoice(int number, std::function<void()> onTap) {
    return column({ButtonFactory::pictureButton(pictureOf(number), std::move(onTap)),
                   label({"图片%d", {number}}, {18, Palette::Red, 0})},
                  -6);
}
} // namespace

EditNode getEditNode(const EditParams& params) {
    const EditedRecord value = params.data / params.dataFormat;
    const auto input = EditBox::create({.size = InputSize,
                                        .background = std::string(LightFace),
                                        .text = value.get().toText(),
                                        .fontSize = Small.size,
                                        .color = Palette::Ink,
                                        .placeholder = LocalText(params.needInput ? "选填" : "必填").resolve()});
    input->setName(params.labelContent);
    input->setEventHandler([value, input = input.get()](EditBox::Event event) {
        if (event != EditBox::Event::Changed) return;
        value.set(input->text().empty() ? Json() : Json(input->text()));
    });
    const auto name = label(ReadyText(LocalText(params.labelContent).resolve() + ":"), Small.in(params.labelColor));
    const auto unit = *params.unit ? label(params.unit, Small.in(params.labelColor)) : nullptr;
    return {row({name, input, unit}, 3), input};
}

std::shared_ptr<Node> getSelectDataUI(const Choices& choices, SelectOrientation orientation,
                                      std::function<void(const EditorForms::Choice&)> onChosen, int chosen) {
    return std::make_shared<SelectData>(choices, orientation, std::move(onChosen), chosen);
}

std::shared_ptr<Node> getSelectComponentUI(const Choices& choices, SelectOrientation orientation,
                                           std::function<void(int type)> onConfirmed) {
    constexpr Size ButtonSize{70, 27};
    const auto selector = Node::create();
    const auto type = std::make_shared<int>(0);
    const auto select =
        getSelectDataUI(choices, orientation, [type](const EditorForms::Choice& choice) { *type = choice.enumType; });
    const auto close = [selector = selector.get()] { selector->removeFromParent(); };
    const auto confirm = textButton(DarkFace, ButtonSize, "确定", Colors::White, [type, close, onConfirmed] {
        if (!*type) return Toast::show("未选择组件类型");
        onConfirmed(*type);
        close();
    });
    const auto cancel = textButton(DarkFace, ButtonSize, "取消", Colors::White, close);
    const auto parts = selector->addChild(row({select, column({confirm, cancel}, 4)}, 6));
    selector->setSize(parts->size());
    parts->setPosition(selector->size().center());
    return selector;
}

std::shared_ptr<Node> getComponent(G_COMPONENT_TYPES type, const EditedRecord& record) {
    (record / "type").set(static_cast<int>(type));
    return panelOf(getComponentByType(type).value_or(""), EditorForms::ofComponent(type), record);
}

std::shared_ptr<Node> getElement(G_ELEMENT_TYPES type, const EditedRecord& record) {
    (record / "type").set(static_cast<int>(type));
    return panelOf(getElementByType(type).value_or(""), EditorForms::ofElement(type), record);
}

std::shared_ptr<Node> getImageComponentUI() {
    const auto picture = Sprite::create("danmu/selectPng.png");
    const auto pick = textButton(DarkFace, {90, 33}, "选择图片", Palette::Red, [picture = Weak<Sprite>(picture)] {
        Director::runningScene()->addChild(getImagesListView([picture](int number) {
                                               if (picture) picture->setPicture(pictureOf(number));
                                           }),
                                           Director::center());
    });
    return column({picture, pick}, 6);
}

std::shared_ptr<Node> getImagesListView(std::function<void(int number)> onPicked) {
    constexpr Size Board{850, 550}, View{800, 500};
    const auto board = NineSlice::create(DarkFace, Board);
    board->addChild(ButtonFactory::touchFullScreenButton(), Board.center());
    Nodes cells;
    for (int number = 1; number <= PictureCount; ++number) {
        cells.push_back(pictureChoice(number, [number, onPicked, board = board.get()] {
            Toast::show({"选择 id%d", {number}});
            onPicked(number);
            board->removeFromParent();
        }));
    }
    const auto view = board->addChild(ScrollView::create(View), Vec2{25, 25});
    view->setContent(grid(cells, PicturesInARow, 20));
    return board;
}

} // namespace EditorModel
