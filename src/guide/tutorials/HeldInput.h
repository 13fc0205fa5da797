#pragma once

// While a lesson runs, only what it asks for can be touched, and the device keeps its side.
struct HeldInput {
    HeldInput();
    ~HeldInput();
    HeldInput(const HeldInput&) = delete;
};
