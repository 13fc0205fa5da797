#pragma once

#include "core/Prelude.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/objects/Component.h"
#include "engine/values/Curve.h"

// Bends the text on its object along a curve. Each character is turned to the slope of the curve, and the distances
// between them are kept.
class ArchedText : public Component, public MeshEffect {
public:
    // The part of the bent text that is placed at the height of the straight text.
    ENUM(TextVAlignment, int32_t, Base, Top, Bottom);
    ENUM(TextHAlignment, int32_t, Left, Center, Right);

    void ModifyMesh(List<engine::Vertex>& triangles) override;

private:
    TextVAlignment vAlignment = TextVAlignment::Base;
    TextHAlignment hAlignment = TextHAlignment::Left;
    Curve vertexCurve{{{0, 0, 1, 1}, {0.5f, 0.25f, 0, 0}, {1, 0, -1, -1}}};
    DESCRIBED(ArchedText);
};
