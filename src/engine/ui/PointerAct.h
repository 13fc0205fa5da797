#pragma once

#include <cstdint>

namespace engine {

struct PointerEvent;
class Component;

// What a finger can do to an object. A component that hears of one act of a kind hears of all of that kind.
enum class PointerAct : uint8_t { Down, Up, Click, PotentialDrag, BeginDrag, Drag, EndDrag, Enter, Move, Exit };

// Whether the component takes on this kind.
bool Hears(Component& component, PointerAct act);
void Tell(Component& component, PointerAct act, PointerEvent& event);

} // namespace engine
