// What the launcher editor can ask of each component and display element, and of which kinds a list takes new ones.
#pragma once

#include "app/layer/editor/EditedRecord.h"
#include "game/esc/ComponentTypes.h"
#include "game/esc/ElementTypes.h"

namespace EditorForms {

struct Field {
    EditedRecord::Path path;
    const char* label;
    const char* unit = "";
};

using Rows = std::vector<std::vector<Field>>;

// No rows for a kind without fields, or one that the editor doesn't know.
Rows ofComponent(G_COMPONENT_TYPES type);
Rows ofElement(G_ELEMENT_TYPES type);

// What the match can't do without and no field asks for.
Json blankComponent(G_COMPONENT_TYPES type);
Json blankElement(G_ELEMENT_TYPES type);

struct Choice {
    int enumType;
    std::string str;
};

std::vector<Choice> bulletKinds();
std::vector<Choice> elements();
std::vector<Choice> launchComponents();
std::vector<Choice> bulletComponents();

} // namespace EditorForms
