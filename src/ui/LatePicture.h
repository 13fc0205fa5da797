#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A large picture that is loaded when its object first shows, so that a screen opens without all that may come later.
class LatePicture : public Component {
public:
    void OnEnable() override { Load(); }
    void Load(); // also before that

private:
    Text Address;
    bool m_IsAsked = false;
    DESCRIBED(LatePicture);
};
