#pragma once

#include "engine/objects/Component.h"

#include <functional>

namespace engine {

// Binds fields and events to objects of the same name, so that templates needn't list them. A reference field without a
// value gets the nearest object below with its name, if the type fits:
//     FIELD(m_Title)             leads to the label on the object "Title"
// An event without a value calls the operation that is named after the event and its object, on the nearest component
// above that has it:
//     OPERATION(OnClick_Close)   belongs to the button on the object "Close"
void BindByName(Component& component, const std::function<bool(const char* key)>& isLeftOut);

// Binds a single reference. Returns false if there is no suitable object below with this name.
bool BindReference(const TypeInfo& type, void* field, const Component& component, std::string_view name);

} // namespace engine
