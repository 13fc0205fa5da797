#pragma once

#include "engine/values/Text.h"

namespace engine {

// The keys that the game and its text fields use. Escape is the back key.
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

// A pressed key or typed text.
struct KeyPress {
    Key Pressed = Key::Text;
    bool WithShift = false;
    Text Typed;
    bool IsRepeated = false; // repeated automatically, because the key is held
};

} // namespace engine
