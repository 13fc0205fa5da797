/*
 * Moves a pooled effect along a cubic curve and draws a streak back to its start. Init prepares it
 * for reuse, Fly starts the movement, and OnUpdate turns the elapsed time into an eased share of
 * the path until Arrive. After that, m_Lingering counts on while the streak and particles die
 * away, and the effect then returns to its pool.
 */
#include "puzzle/effects/PuzzleEffectFlight.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"

COMPONENT(PuzzleEffectFlight, BASE(PuzzlePoolObject), FIELD(Body), FIELD(Streak));

using Way = PuzzleEffectFlight::Way;

// With control points at the thirds, the curve runs evenly: share 0.5 is exactly the middle of the
// line.
Way Way::Straight(Vector3 from, Vector3 to) { return {from, from + (to - from) / 3, to - (to - from) / 3, to}; }

float Way::SecondsUntilStopped() const {
    // Easing functions rise steadily, so a binary search finds the time.
    float before = 0, after = 1;
    // Twelve halvings narrow the time down to 1/4096 of the flight. With a Reach of 1 the loop is
    // skipped, and the result is Delay + Seconds.
    for (int32_t i = 0; i < 12 && Reach < 1; ++i) {
        const float middle = (before + after) / 2;
        (Eased(Speed, middle) < Reach ? before : after) = middle;
    }
    return Delay + after * Seconds;
}

void PuzzleEffectFlight::Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) {
    PuzzlePoolObject::Init(key, pool, finishcb);
    // Done at the first use only: later the streak's alpha may already be faded, and would be the
    // wrong value to restore.
    if (m_Strewn.IsAbsent()) {
        m_Strewn = GetSceneObject()->GetComponents<ParticleSystem>(Search::Below, true);
        if (Streak) m_StreakAlpha = Streak->GetColor().a;
    }
    if (Body) Body->SetActive(true);
    if (Streak) Streak->SetEnabled(false);
    m_IsFlying = false;
    m_Lingering = 0; // the effect fades out unless it starts to fly
}

void PuzzleEffectFlight::SetPicture(const Shared<Sprite>& picture) const {
    if (const auto renderer = Body ? Body->GetComponent<SpriteRenderer>() : nullptr) renderer->SetSprite(picture);
}

void PuzzleEffectFlight::Fly(const Way& way) {
    m_Way = way;
    m_Seconds = 0;
    m_IsFlying = true;
    if (Streak) {
        Color color = Streak->GetColor();
        // FadeStreak can only lower the alpha, so each flight has to start from the full value
        // again.
        color.a = m_StreakAlpha;
        Streak->SetColor(color);
    }
    MoveTo(0);
}

void PuzzleEffectFlight::MoveTo(float share) {
    const float a = 1 - share, b = share;
    const Vector3 at = m_Way.From * (a * a * a) + m_Way.FromControl * (3 * a * a * b) +
                       m_Way.ToControl * (3 * a * b * b) + m_Way.To * (b * b * b);
    GetTransform()->SetLocalPosition(at);
    if (!Streak) return;
    const float length = Distance(at, m_Way.From);
    Streak->SetEnabled(length > 0);
    Streak->SetSize({Streak->Size().x, length});
    Streak->GetTransform()->SetLocalPosition({0, -length / 2, 0});
    FadeStreak(1 - 4 * share * share); // invisible halfway, before new pieces fall into the trail
}

void PuzzleEffectFlight::FadeStreak(float power) {
    Color color = Streak->GetColor();
    color.a = std::min(color.a, m_StreakAlpha * std::max(power, 0.0f));
    Streak->SetColor(color);
}

void PuzzleEffectFlight::Arrive() {
    m_IsFlying = false;
    m_Lingering = 0;
    if (Body) Body->SetActive(false);
    for (const Ref<ParticleSystem>& system : m_Strewn)
        if (system) system->StopOne();
}

void PuzzleEffectFlight::OnUpdate() {
    constexpr float Fading = 0.3f;
    if (m_IsFlying) {
        m_Seconds += Time::Delta();
        // The share stays 0 during the delay, so the effect waits at its start. The lower limit
        // avoids a division by zero.
        const float share = std::clamp((m_Seconds - m_Way.Delay) / std::max(m_Way.Seconds, 0.001f), 0.0f, 1.0f);
        const float way = std::min(Eased(m_Way.Speed, share), m_Way.Reach);
        MoveTo(way);
        if (share >= 1 || way >= m_Way.Reach) Arrive();
        return;
    }
    if (m_Lingering < 0) return;
    m_Lingering += Time::Delta();
    if (Streak) FadeStreak(1 - m_Lingering / Fading);
    if (m_Lingering < Fading) return;
    for (const Ref<ParticleSystem>& system : m_Strewn)
        if (system && !system->Particles().IsEmpty()) return;
    // A negative value keeps later updates from ending the effect a second time.
    m_Lingering = -1;
    DestroyObject();
}
