/*
 * Animates a label through one progress value. Play works out the total time, sets the progress to
 * 0 and starts PlayRoutine, which raises it frame by frame. Each change has the label rebuilt, and
 * ModifyMesh turns the progress into a share for each character and applies position, scale and
 * alpha in this order.
 */
#include "ui/effects/TypeText.h"

#include "engine/async/Wait.h"
#include "engine/fonts/TextMesh.h"
#include "engine/frame/Time.h"
#include "engine/ui/Label.h"

#include <algorithm>

COMPONENT(TypeText, FIELD(timeMode), FIELD(duration), FIELD(speed), FIELD(delay), FIELD(playOnAwake),
          FIELD_AS(m_progress, "progress"), FIELD(usePosition), FIELD(useScale), FIELD(useAlpha), FIELD(onStart),
          FIELD(onComplete), FIELD(positionFrom), FIELD(positionTo), FIELD(positionAnimationCurve),
          FIELD(positionSeparation), FIELD(scaleSyncXY), FIELD(scaleFrom), FIELD(scaleTo), FIELD(scalePivot),
          FIELD(scaleAnimationCurve), FIELD(scaleFromY), FIELD(scaleToY), FIELD(scalePivotY),
          FIELD(scaleAnimationCurveY), FIELD(scaleSeparation), FIELD(alphaFrom), FIELD(alphaTo),
          FIELD(alphaAnimationCurve), FIELD(alphaSeparation));

static constexpr int Corners = 6; // vertices per character

Ref<Label> TypeText::GetText() const { return GetComponent<Label>(); }

void TypeText::SetProgress(float progress) {
    m_progress = progress;
    if (const Ref<Label> text = GetText()) text->Rebuild();
}

void TypeText::OnEnable() {
    if (playOnAwake) Play();
}

void TypeText::Play() {
    const Ref<Label> text = GetText();
    // With TimeMode::Speed the total time depends on the length, so the text must be set before
    // Play.
    SetPlaySpeed(text ? text->Characters().Count() : 0);
    SetProgress(0);
    // A call while it is playing restarts the progress, but the running routine carries on,
    // without a second delay.
    if (m_isPlaying || !IsOn()) return;
    m_isPlaying = true;
    playRoutine = StartRoutine(PlayRoutine());
}

void TypeText::Stop() {
    playRoutine.Stop();
    m_isPlaying = false;
}

void TypeText::SetPlaySpeed(int length) {
    // The speed counts tens of characters: 60 characters at speed 5 take 60 / 10 / 5 = 1.2
    // seconds. A speed of 0 or less gives 0, which shows the whole text right after the delay.
    animationTime = timeMode == TimeMode::Time ? duration : speed > 0 ? static_cast<float>(length) / 10 / speed : 0;
}

Routine TypeText::PlayRoutine() {
    if (delay > 0) co_await Seconds(delay);
    onStart();
    // The check of animationTime also keeps the division below from dividing by 0.
    while (m_progress < 1 && animationTime > 0) {
        SetProgress(m_progress + Time::Delta() / animationTime);
        co_await Frame();
    }
    // Cleared before onComplete, so that a handler that calls Play gets a new routine.
    m_isPlaying = false;
    // The last step may have passed 1, or the loop may not have run at all.
    SetProgress(1);
    onComplete();
}

float TypeText::SeparationRate(float progress, float pos, float length, float separation) {
    // Each character starts one step after the one before it, and all take equally long. With 10
    // characters and a separation of 0.5, the step is 0.05 and the divisor 0.55: the first runs
    // from 0 to 0.55, the last from 0.45 to 1.
    const float step = separation / std::max(length, 1.0f);
    return std::clamp((progress - step * pos) / (step + 1 - separation), 0.0f, 1.0f);
}

void TypeText::ModifyMesh(List<engine::Vertex>& triangles) {
    const int count = triangles.Count() / Corners;
    const auto way = [&](const Curve& curve, float separation, int character) {
        return curve.Evaluate(
            SeparationRate(m_progress, static_cast<float>(character), static_cast<float>(count), separation));
    };
    const auto between = [](auto from, auto to, float share) { return from + (to - from) * share; };
    for (int k = 0; k < count; ++k) {
        engine::Vertex* const corners = &triangles[k * Corners];
        if (usePosition) {
            const Vector3 move = between(positionFrom, positionTo, way(positionAnimationCurve, positionSeparation, k));
            for (int i = 0; i < Corners; ++i) corners[i].Position += move;
        }
        if (useScale) {
            const float x = between(scaleFrom, scaleTo, way(scaleAnimationCurve, scaleSeparation, k));
            const float y =
                scaleSyncXY ? x : between(scaleFromY, scaleToY, way(scaleAnimationCurveY, scaleSeparation, k));
            // Measured after the move above, so the pivot travels with the character.
            const Vector3 low = corners[4].Position, size = corners[1].Position - low; // lower left and upper right
            // The x of scalePivotY is unused; the horizontal pivot comes from scalePivot in both
            // cases.
            const Vector3 pivot =
                low + Vector3(size.x * scalePivot.x, size.y * (scaleSyncXY ? scalePivot : scalePivotY).y, 0);
            for (int i = 0; i < Corners; ++i) {
                Vector3& place = corners[i].Position;
                place = {pivot.x + (place.x - pivot.x) * x, pivot.y + (place.y - pivot.y) * y, place.z};
            }
        }
        if (useAlpha) {
            // A curve may leave the range from 0 to 1, and the product must fit into a byte.
            const float alpha =
                std::clamp(between(alphaFrom, alphaTo, way(alphaAnimationCurve, alphaSeparation, k)), 0.0f, 1.0f);
            // Multiplying keeps the label's own transparency, and 0.5 is added to round: 255 at
            // half alpha becomes 128.
            for (int i = 0; i < Corners; ++i)
                corners[i].Tint.a = static_cast<uint8_t>(static_cast<float>(corners[i].Tint.a) * alpha + 0.5f);
        }
    }
}
