#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A large picture that is loaded when its object is first shown, so that screens open faster.
class LatePicture : public Component {
public:
    void OnEnable() override { Load(); }
    void Load(); // loads it even earlier

private:
    Text Address;
    bool m_IsAsked = false;
    DESCRIBED(LatePicture);
};
