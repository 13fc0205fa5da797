#pragma once

#include "core/Prelude.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/objects/Component.h"
#include "engine/values/Curve.h"

// Bends the text on its object along a curve: each character takes the slope of its place, and they keep their distance.
class ArchedText : public Component, public MeshEffect {
public:
    ENUM(TextVAlignment, int32_t, Base, Top, Bottom); // what lies where the straight text's first character would
    ENUM(TextHAlignment, int32_t, Left, Center, Right);

    void ModifyMesh(List<engine::Vertex>& triangles) override;

private:
    TextVAlignment vAlignment = TextVAlignment::Base;
    TextHAlignment hAlignment = TextHAlignment::Left;
    Curve vertexCurve{{{0, 0, 1, 1}, {0.5f, 0.25f, 0, 0}, {1, 0, -1, -1}}};
    DESCRIBED(ArchedText);
};
