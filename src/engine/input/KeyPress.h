#pragma once

#include "engine/values/Text.h"

namespace engine {

// The keys that the game and its text fields know. Escape is the back key.
enum class Key : uint8_t {
    Text,
    Back,
    Tab,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    ZoomIn,
    ZoomOut,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste
};

// A key that went down, or a text that was typed.
struct KeyPress {
    Key Pressed = Key::Text;
    bool WithShift = false;
    Text Typed;
    bool IsRepeated = false; // it has been down for a while
};

} // namespace engine
