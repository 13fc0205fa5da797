#pragma once

#include "engine/objects/Component.h"

#include <functional>

namespace engine {

// Joins what has the same name, so that content need not say it again. A reference field that is left out takes the
// nearest object below with its name, if that fits:
//     FIELD(m_Title)             leads to the label on the object "Title"
// An event that is left out calls the operation with its name and that of its object, on the next component above that
// has it:
//     OPERATION(OnClick_Close)   belongs to the button on the object "Close"
void BindByName(Component& component, const std::function<bool(const char* key)>& isLeftOut);

// The same for one reference. False when nothing below has the name and fits.
bool BindReference(const TypeInfo& type, void* field, const Component& component, std::string_view name);

} // namespace engine
