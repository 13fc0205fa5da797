#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/objects/Component.h"

// Grows the characters of the text on its object to their full height, one after the other, whenever the object
// appears.
class TypeScaleText : public Component, public MeshEffect {
public:
    Callback<> OnFinish; // called shortly after the last character has its full height

    void ModifyMesh(List<engine::Vertex>& triangles) override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    float Speed = 0.1f; // the part of the height by which a character grows per frame
    float Delay = 0.2f; // seconds from one character to the next

    List<float> m_Heights = List<float>::Empty();
    Text m_Shown; // the text that m_Heights belongs to
    float m_Time = 0;
    bool m_IsPlaying = false;
    DESCRIBED(TypeScaleText);
};
