#pragma once

#include <cstdint>

namespace engine {

struct PointerEvent;
class Component;

// What a finger can do to an object. The acts are grouped by handler interface: a component that receives one act of a
// group receives all of them.
enum class PointerAct : uint8_t { Down, Up, Click, PotentialDrag, BeginDrag, Drag, EndDrag, Enter, Move, Exit };

// True if the component is on, and handles acts of this group.
bool Hears(Component& component, PointerAct act);
void Tell(Component& component, PointerAct act, PointerEvent& event);

} // namespace engine
