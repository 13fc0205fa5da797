#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/objects/Component.h"

// Lets the characters of the text on its object grow from the line to their full height, one after the other, whenever
// the object appears.
class TypeScaleText : public Component, public MeshEffect {
public:
    Callback<> OnFinish; // a little after the last one has its height

    void ModifyMesh(List<engine::Vertex>& triangles) override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    float Speed = 0.1f; // of the height, in a frame
    float Delay = 0.2f; // seconds from one character to the next

    List<float> m_Heights = List<float>::Empty();
    Text m_Shown; // for which they are
    float m_Time = 0;
    bool m_IsPlaying = false;
    DESCRIBED(TypeScaleText);
};
