// The widgets of the launcher editor's forms. Each writes what is typed or chosen straight into the record that it is
// given; typed values stay texts until the launcher is saved.
#pragma once

#include "app/layer/editor/EditorForms.h"
#include "engine/ui/EditBox.h"
#include "varogame/Look.h"

namespace EditorModel {

// The size of each list in the editor; a panel is as wide.
inline constexpr Size scrollViewSize{250, 400};

// --- A labeled field.

struct EditNode {
    std::shared_ptr<Node> node;
    std::shared_ptr<EditBox> input;
};

struct EditParams {
    EditedRecord data;
    EditedRecord::Path dataFormat; // where in `data` the value is
    const char* labelContent;
    Color labelColor = Palette::Red;
    const char* unit = "";
    bool needInput = false; // true for a value that may be left out
};

EditNode getEditNode(const EditParams& params);

// --- Choices.

enum class SelectOrientation { UP = 1, DOWN = 2 }; // where the list opens

struct Choices {
    const char* typeStr; // shown until something is chosen
    std::vector<EditorForms::Choice> arrayData;
};

// A drop-down, positioned by its center. With `chosen`, it shows the choice of that type from the start.
std::shared_ptr<Node> getSelectDataUI(const Choices& choices, SelectOrientation orientation,
                                      std::function<void(const EditorForms::Choice&)> onChosen, int chosen = 0);
// The same drop-down between a button that confirms and one that cancels; either removes it.
std::shared_ptr<Node> getSelectComponentUI(const Choices& choices, SelectOrientation orientation,
                                           std::function<void(int type)> onConfirmed);

// --- Panels with the fields of one record, which gets the type.

std::shared_ptr<Node> getComponent(G_COMPONENT_TYPES type, const EditedRecord& record);
std::shared_ptr<Node> getElement(G_ELEMENT_TYPES type, const EditedRecord& record);

// --- Pictures of shots, numbered from 1.

std::shared_ptr<Node> getImageComponentUI();
std::shared_ptr<Node> getImagesListView(std::function<void(int number)> onPicked);

} // namespace EditorModel
