// The fields that the launcher editor offers for each component and display element, and the kinds that can be added.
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

// Empty for a kind without fields, or one that the editor doesn't know.
Rows ofComponent(G_COMPONENT_TYPES type);
Rows ofElement(G_ELEMENT_TYPES type);

// A new record with the values that the match needs and no field asks for.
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
