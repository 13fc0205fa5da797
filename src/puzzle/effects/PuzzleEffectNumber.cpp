/*
 * Animates a number that pops up, rises and fades out. Show stores the starting place and applies
 * the first step; OnUpdate then derives size, position and opacity from m_Seconds alone, and ends
 * the effect at Length. Derived classes can override Fade to colour other parts.
 */
#include "puzzle/effects/PuzzleEffectNumber.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Ease.h"

COMPONENT(PuzzleEffectNumber, BASE(PuzzlePoolObject), FIELD(Number), FIELD(Icon));

namespace {

constexpr float Appearing = 0.22f, Fading = 0.3f, Length = 0.9f, Rise = 0.95f;

} // namespace

// Jumps to 0.9 - 0.15 = 0.75 seconds, where the opacity is already down to half. A number that is
// further on isn't set back.
void PuzzleEffectNumber::Leave() { m_Seconds = std::max(m_Seconds, Length - Fading / 2); }

void PuzzleEffectNumber::Show(const Text& text, float size) {
    m_Seconds = 0;
    m_Size = size;
    m_From = GetTransform()->LocalPosition();
    if (Number) Number->SetText(text);
    // Applies the first step at once, so that a reused number doesn't appear with its old size and
    // opacity.
    OnUpdate();
}

void PuzzleEffectNumber::Show(const Text& text, const Color& color, const Shared<Sprite>& icon) {
    if (Number) Number->SetColor(color);
    if (Icon) Icon->SetSprite(icon);
    Show(text, 1);
}

void PuzzleEffectNumber::OnUpdate() {
    const float size = m_Size * Eased(Ease::OutBack, std::min(m_Seconds / Appearing, 1.0f));
    GetTransform()->SetLocalScale({size, size, 1});
    GetTransform()->SetLocalPosition(m_From + Vector3(0, Rise * Eased(Ease::OutCubic, m_Seconds / Length), 0));
    Fade(std::clamp((Length - m_Seconds) / Fading, 0.0f, 1.0f));
    if (m_Seconds >= Length) return DestroyObject();
    m_Seconds = std::min(m_Seconds + Time::RealDelta(), Length);
}

void PuzzleEffectNumber::Fade(float alpha) {
    const auto fade = [alpha](const auto& part) {
        if (!part) return;
        Color color = part->GetColor();
        color.a = alpha;
        part->SetColor(color);
    };
    fade(Number);
    fade(Icon);
}
