#pragma once

// Blocks the island's input, the back key and the rotation of the device during a lesson.
struct HeldInput {
    HeldInput();
    ~HeldInput();
    HeldInput(const HeldInput&) = delete;
};
