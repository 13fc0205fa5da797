#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/UiEvent.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/objects/Component.h"
#include "engine/values/Curve.h"
#include "engine/values/Vector3.h"

namespace engine {
class Label;
}

// Shows the text on its object character by character. Each one moves, grows and fades in a little later than the one
// before it.
//     m_Type->GetText()->SetText(page);
//     m_Type->Play();
class TypeText : public Component, public MeshEffect {
public:
    ENUM(TimeMode, int32_t, Time, Speed);

    UiEvent<> onStart, onComplete;

    Ref<Label> GetText() const;
    float Progress() const { return m_progress; } // from 0 for no text to 1 for all of it
    void SetProgress(float progress);
    bool IsPlaying() const { return m_isPlaying; } // true from the call of Play, including the delay

    void Play();
    void Stop(); // keeps the present progress
    void SetPlaySpeed(int length);

    // Returns the progress of the character at this position.
    static float SeparationRate(float progress, float pos, float length, float separation);

    void ModifyMesh(List<engine::Vertex>& triangles) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    Routine PlayRoutine();

    TimeMode timeMode = TimeMode::Time;
    float duration = 1;
    float speed = 5; // tens of characters per second
    float delay = 0;
    bool playOnAwake = true;
    float m_progress = 1;
    bool usePosition = false, useScale = false, useAlpha = false;
    Vector3 positionFrom, positionTo;
    Curve positionAnimationCurve = Curve::Linear(0, 0, 1, 1);
    float positionSeparation = 0.5f; // 0: all at once; 1: one after the other
    bool scaleSyncXY = true;
    float scaleFrom = 0, scaleTo = 1;
    Vector2 scalePivot{0.5f, 0.5f};
    Curve scaleAnimationCurve = Curve::Linear(0, 0, 1, 1);
    float scaleFromY = 0, scaleToY = 1;
    Vector2 scalePivotY{0.5f, 0.5f};
    Curve scaleAnimationCurveY = Curve::Linear(0, 0, 1, 1);
    float scaleSeparation = 0.5f;
    float alphaFrom = 0, alphaTo = 1;
    Curve alphaAnimationCurve = Curve::Linear(0, 0, 1, 1);
    float alphaSeparation = 0.5f;

    float animationTime = 0;
    Routine playRoutine;
    bool m_isPlaying = false;
    DESCRIBED(TypeText);
};
