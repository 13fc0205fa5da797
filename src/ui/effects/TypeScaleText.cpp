/*
 * Keeps a height from 0 to 1 for each character. OnUpdate raises the heights and has the label
 * rebuilt, and ModifyMesh squeezes each character towards its middle by them. Once all visible
 * ones are full, the effect ends and OnFinish follows after a short rest.
 */
#include "ui/effects/TypeScaleText.h"

#include "engine/fonts/TextMesh.h"
#include "engine/frame/Time.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"

#include <algorithm>

COMPONENT(TypeScaleText, FIELD(Speed), FIELD(Delay));

void TypeScaleText::OnEnable() {
    m_IsPlaying = true;
    m_Shown = nullptr;
    m_Time = 0;
    // Takes the first step at once, so that the heights fit the text before the next regular
    // update.
    OnUpdate();
}

// Grows the characters. If the text changes, they start from 0 again, but the time continues.
void TypeScaleText::OnUpdate() {
    constexpr float Rest = 0.2f;
    const Ref<Label> text = m_IsPlaying ? GetComponent<Label>() : nullptr;
    if (!text) return;
    if (m_Shown != text->GetText()) {
        m_Shown = text->GetText();
        m_Heights = List<float>::OfSize(text->Characters().Count(), 0);
    }
    m_Time += Time::Delta();
    // An empty text is never over, so the effect waits until there are characters.
    bool isOver = !m_Heights.IsEmpty();
    for (int i = 0; i < m_Heights.Count(); ++i) {
        // With the default delay, the character at index 3 starts after 0.6 seconds. The limit
        // gives exactly 1, which the comparison below relies on.
        if (m_Time >= Delay * static_cast<float>(i)) m_Heights[i] = std::min(m_Heights[i] + Speed, 1.0f);
        isOver &= m_Heights[i] == 1 || !text->Characters()[i].IsVisible;
    }
    text->Rebuild();
    if (!isOver) return;
    m_IsPlaying = false;
    CallAfter(this, Rest, [this] { OnFinish(); });
}

void TypeScaleText::ModifyMesh(List<engine::Vertex>& triangles) {
    constexpr int Corners = 6;
    if (!m_IsPlaying) return;
    // The mesh and the heights can differ in length, so the shorter one ends the loop.
    for (int i = 0; i < std::min(m_Heights.Count(), triangles.Count() / Corners); ++i) {
        engine::Vertex* const corners = &triangles[i * Corners];
        const float middle = (corners[0].Position.y + corners[2].Position.y) / 2;
        for (int corner = 0; corner < Corners; ++corner)
            corners[corner].Position.y = middle + (corners[corner].Position.y - middle) * m_Heights[i];
    }
}
