/*
 * Carries a picture in an arc from the board to an icon of the HUD, and hits the icon's counter on
 * landing. Fly only stores the flight; OnUpdate waits for the delay, lets Start fix the three
 * points of the arc, and calls Land when the time is up. The arc is computed in the space of the
 * icon's parent, and the camera converts each point back for the transform.
 */
#include "puzzle/effects/PuzzleEffectJewel.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/hud/HudCounter.h"

COMPONENT(PuzzleEffectJewel, BASE(PuzzlePoolObject), FIELD(Mesh));

void PuzzleEffectJewel::SetPicture(const Shared<Sprite>& picture) const {
    const Ref<SpriteRenderer> shown = Mesh ? Mesh->GetSceneObject()->GetComponent<SpriteRenderer>() : nullptr;
    if (shown) shown->SetSprite(picture);
}

void PuzzleEffectJewel::Fly(PuzzleGame& game, const Flight& flight) {
    m_Game = &game;
    m_Flight = flight;
    // The delay is counted as negative time, so the flight itself begins at zero.
    m_Seconds = -flight.Delay;
    m_IsFlying = false;
    // A reused effect would otherwise wait at the size that its last flight left behind.
    GetTransform()->SetLocalScale({1, 1, 1});
}

void PuzzleEffectJewel::Start() {
    constexpr float AboveIcon = 20, Highest = 300, OverStart = 16;
    const Ref<Transform> icon = m_Flight.Icon->GetTransform();
    m_From = m_Game->Camera->DisplayPlaceOf(GetTransform()->LocalPosition(), icon->Parent());
    m_To = Vector2(icon->LocalPosition()) + Vector2(0, AboveIcon);
    m_Top.y = std::max(m_From.y + OverStart, Highest);
    const float up = m_Top.y - m_From.y, down = std::abs(m_Top.y - m_To.y);
    // Places the top in proportion to the climb and the descent. From (0, 100) to (90, 200), the
    // top is at y = 300, with 200 up and 100 down, so x is 90 * 2/3 = 60.
    m_Top.x = m_From.x + (m_To.x - m_From.x) * (up / (up + down));
    m_IsFlying = true;
}

void PuzzleEffectJewel::OnUpdate() {
    m_Seconds += Time::Delta();
    if (m_Seconds < 0) return;
    if (!m_Flight.Icon || !m_Game) return DestroyObject(); // the HUD has been destroyed
    if (!m_IsFlying) Start();
    const float share = m_Seconds / m_Flight.Seconds;
    if (share >= 1) return Land();

    // A parabola through the start, the top and the destination, which leans back a little.
    const Vector2 way = m_To - m_From;
    const float x = m_From.x + way.x * share, from = x - m_From.x, top = x - m_Top.x, to = x - m_To.x;
    Vector2 at = m_From + way * share;
    float height = 1 - std::abs(2 * share - 1);
    // The parabola divides by these distances. If the path is nearly vertical, the straight line
    // and the height from above are kept.
    if (const float a = m_Top.x - m_From.x, b = m_Top.x - m_To.x; std::abs(a) > 1 && std::abs(b) > 1) {
        at.y = m_From.y * top * to / (a * way.x) + m_Top.y * from * to / (a * b) - m_To.y * from * top / (b * way.x);
        // Rises from 0 at the start to 1 at the top, and falls to 0 at the destination.
        height = std::clamp((top * a > 0 ? to / b : from / a), 0.0f, 1.0f);
        constexpr float Leaning = 0.70710677f;
        const Vector2 back = m_From - m_To, along = back * (Dot(at - m_To, back) / Dot(back, back));
        // Keeps the part along the straight line, and shortens the distance from that line to
        // about 71%.
        at = m_To + along + (at - m_To - along) * Leaning;
    }
    GetTransform()->SetLocalPosition(m_Game->Camera->PlaceOf(m_Flight.Icon->GetTransform()->Parent(), at));
    const float size = 1 + 0.7f * height;
    GetTransform()->SetLocalScale({size, size, size});
    if (!Mesh) return;
    const Vector3 angles = Mesh->LocalEulerAngles();
    Mesh->SetLocalEulerAngles({angles.x, angles.y + m_Flight.Turning * 60 * Time::Delta(), angles.z});
}

void PuzzleEffectJewel::Land() {
    const Ref<HudCounter> counter = m_Flight.Icon->GetComponent<HudCounter>(Search::Above);
    DestroyObject();
    if (counter) counter->Hit();
}
