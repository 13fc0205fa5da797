/*
 * Draws the sky over the beach as a swirl, clouds, a blue disc and a rainbow. Break and Gather
 * both go through Move, which tweens the parts between two poses and remembers the current one in
 * m_IsClear. OnUpdate reads the same flag for the speed of the swirl. ShowColors keeps the last
 * count, so that later calls can tell new colours from old ones.
 */
#include "events/battle/CakeStorm.h"

#include "engine/frame/Time.h"
#include "engine/objects/SceneObject.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

COMPONENT(CakeStorm, FIELD(Swirl), FIELD(Clouds), FIELD(Clear), FIELD(Rainbow), FIELD(Sprinkles));

// Colours that are missing are below the sea.
void CakeStorm::ShowColors(int32_t colors) {
    constexpr float Rises = 0.9f, Away = 180;
    for (int32_t i = 0; i < Rainbow.Count(); ++i) {
        // The count starts at -1, so the first call shows its colours at once. From 2 to 4, the
        // colours 2 and 3 rise.
        const bool isBack = i < colors, isNew = isBack && m_Colors >= 0 && i >= m_Colors;
        Rainbow[i]->GetSceneObject()->SetActive(isBack);
        Rainbow[i]->SetLocalEulerAngles({0, 0, isNew ? Away : 0});
        // Starts at 180 degrees and turns by -180, so it ends level with the others.
        if (isNew) TweenLocalRotation(Rainbow[i], {0, 0, -Away}, Rises, Turn::Full).SetRelative();
    }
    m_Colors = colors;
}

void CakeStorm::Move(bool isClear) {
    constexpr float Unwinds = 1.6f, Spreads = 1.2f, High = 16, Hidden = 0.001f;
    // A repeated call must not restart the tweens.
    if (isClear == std::exchange(m_IsClear, isClear)) return;
    // The storm may return while it is still breaking up.
    for (const Ref<Transform>& part : {Swirl, Clouds, Clear}) KillTweens(part);
    TweenScale(Swirl, isClear ? Hidden : 1, Unwinds);
    TweenLocalY(Clouds, isClear ? High : 0, Unwinds);
    TweenScale(Clear, isClear ? 1 : Hidden, Spreads);
    if (Sprinkles) Sprinkles->SetActive(!isClear);
}

void CakeStorm::Break() { Move(true); }
void CakeStorm::Gather() { Move(false); }

void CakeStorm::Fit(bool isTall) {
    constexpr float Small = 0.46f, Aside = -4;
    if (Rainbow.IsEmpty()) return;
    const Ref<Transform> all = Rainbow[0]->Parent();
    all->SetLocalScale(Vector3(1, 1, 1) * (isTall ? Small : 1));
    all->SetLocalPosition({isTall ? 0 : Aside, all->LocalPosition().y, all->LocalPosition().z});
}

void CakeStorm::OnUpdate() {
    constexpr float Round = 90, Unwinding = 4; // seconds
    // That is 4 degrees per second in the storm, and 90 while it unwinds.
    const float turn = 360 * Time::Delta() / (m_IsClear ? Unwinding : Round);
    Swirl->SetLocalEulerAngles(Swirl->LocalEulerAngles() - Vector3(0, turn, 0));
}
