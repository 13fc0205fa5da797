/*
 * Animates a copy of a piece in two independent ways: an animation poses the child Base, while a
 * flight moves, scales and turns the object itself, so the two add up. A user first copies a look,
 * which also records the size that flights scale from, and then starts a flight or an animation.
 * Each frame advances both by the same time. A flight destroys the effect after its last leg, and
 * OnEnd drops what is left of it and runs a callback that is still pending.
 */
#include "puzzle/effects/POGOEffect.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "puzzle/effects/POGOEffectManager.h"
#include "puzzle/pieces/PuzzleObjectGO.h"

COMPONENT(POGOEffect, BASE(PuzzlePoolObject), FIELD(Base), FIELD(Picture), FIELD(Shadow), FIELD(Instead), FIELD(Trail),
          FIELD(SpriteCollect), FIELD(KeepsLook));

namespace {

using ID = Define::Anime::POEFFECT_ANIMIDX;

PieceAnime Make(ID index, std::vector<PieceAnime::Key> keys, bool loops = false) {
    return {static_cast<int32_t>(index), EnumName(index), loops, std::move(keys)};
}

// m_Anime points into this list, so it must not change once it is built. Keys with an empty pose,
// as in WAIT and FLOATEND, lead back to the pose that Init sets.
const std::vector<PieceAnime>& Animes() {
    static const std::vector<PieceAnime> animes = {
        Make(ID::WAIT, {{0.1f, {}}}),
        // The piece is knocked off the board, comes closer, and hovers until it flies off.
        Make(ID::DAMAGE, {{0.08f, {.Scale = {1.24f, 0.84f}}, Ease::OutQuad},
                          {0.18f, {.Move = {0, 0.1f}, .Scale = {0.92f, 1.16f}}},
                          {0.26666668f, {.Scale = {1.06f, 1.02f}}}}),
        Make(ID::FLOAT, {{0.33333334f, {.Move = {0, 0.12f}, .Scale = {1.28f, 1.28f}}, Ease::OutBack}}),
        Make(ID::FLOATWAIT,
             {{0.5f, {.Move = {0, 0.16f}, .Scale = {1.24f, 1.24f}, .Turn = 5}},
              {1.0f, {.Move = {0, 0.1f}, .Scale = {1.28f, 1.28f}, .Turn = -5}}},
             true),
        Make(ID::FLOATEND, {{0.2f, {}, Ease::InQuad}}),
        Make(ID::SMALL, {{0.2f, {.Scale = {0, 0}}, Ease::InBack}}),
    };
    return animes;
}

} // namespace

// The object comes from a pool, so legs, animation, pose and trail of its previous use have to be
// cleared.
void POGOEffect::Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) {
    PuzzlePoolObject::Init(key, pool, finishcb);
    m_Legs.clear();
    m_Anime = nullptr;
    ShowPose(m_Pose = {});
    TrailEffect(false);
}

void POGOEffect::OnEnd() {
    // Leaves the list before the callback runs, so a count taken in the callback no longer
    // includes this effect.
    POGOEffectManager::RemoveEffect(this);
    TrailEffect(false);
    m_Legs.clear();
    // An animation cut short by the end of the effect still reports to its callback. The member is
    // emptied first, so it can't be called twice.
    const Event ended = std::exchange(m_AnimeEnded, {});
    ended(GetSceneObject());
}

void POGOEffect::CopyFromPOGO(PuzzleObjectGO& pgo, bool insteadeffect, bool shadow) {
    TrailEffect(false);
    // A template that keeps its look takes over only the position, rotation and scale.
    if (!KeepsLook) {
        if (Instead) Instead->SetActive(insteadeffect);
        if (Picture) {
            SetDisplay(SpriteCollect ? SpriteCollect : pgo.ShownPicture());
            Picture->SetColor(Color::White);
            Picture->SetSortingOrder(SortingOrder);
            Picture->SetEnabled(!insteadeffect);
        }
        if (Shadow) Shadow->SetEnabled(shadow && !insteadeffect);
    }
    const Ref<Transform> from = pgo.GetTransform(), place = GetTransform();
    // These are local values, so the copy appears over the piece only if both parents span the
    // same space.
    place->SetLocalPosition(from->LocalPosition());
    place->SetLocalRotation(from->LocalRotation());
    place->SetLocalScale(m_Size = from->LocalScale());
}

void POGOEffect::CopyFromPicture(const SpriteRenderer& picture) {
    if (Instead) Instead->SetActive(false);
    if (Shadow) Shadow->SetEnabled(false);
    if (Picture) {
        Picture->SetSprite(picture.GetSprite());
        Picture->SetColor(picture.GetColor());
        Picture->SetEnabled(true);
    }
    // Uses world values, since the sprite may have a different parent. The world scale becomes a
    // local one, which matches as long as the copy's own parent isn't scaled.
    const Ref<Transform> from = picture.GetTransform(), place = GetTransform();
    place->SetPosition(from->Position());
    place->SetRotation(from->Rotation());
    place->SetLocalScale(m_Size = from->WorldScale());
}

void POGOEffect::SetDisplay(const Shared<Sprite>& baseSprite) {
    if (Picture) Picture->SetSprite(baseSprite);
}

void POGOEffect::TrailEffect(bool enable) {
    if (!Trail) return;
    if (enable) Trail->PlayOne();
    else Trail->StopOne();
}

// Animations

void POGOEffect::ChangeAnime(POEFFECT_ANIMIDX animidx, const Event& cb, bool force) {
    if (!force && GetNowAnime() == static_cast<int32_t>(animidx)) return;
    m_Anime = PieceAnime::Find(Animes(), static_cast<int32_t>(animidx));
    m_AnimeSeconds = 0;
    // The new animation starts from the pose shown now, so a change in the middle of another one
    // doesn't jump.
    m_StartPose = m_Pose;
    m_AnimeEnded = cb;
    if (!m_Anime) std::exchange(m_AnimeEnded, {})(GetSceneObject());
}

void POGOEffect::Play(float seconds) {
    if (!m_Anime) return;
    const float length = m_Anime->Length();
    m_AnimeSeconds += seconds;
    // With a length of 1 s, 1.25 s becomes 0.25 s of the next round, which starts from the last
    // key's pose. The time thus stays below the length, and a looping animation doesn't reach the
    // callback below.
    if (m_Anime->Loops && m_AnimeSeconds >= length) {
        m_AnimeSeconds = std::fmod(m_AnimeSeconds, length);
        m_StartPose = m_Anime->Keys.back().Pose;
    }
    ShowPose(m_Pose = m_Anime->At(m_AnimeSeconds, m_StartPose));
    // A finished animation stays set and holds its last pose, so GetNowAnime still returns it and
    // a change to the same one needs force.
    if (m_AnimeSeconds >= length && m_AnimeEnded) std::exchange(m_AnimeEnded, {})(GetSceneObject());
}

void POGOEffect::ShowPose(const PiecePose& pose) {
    if (!Base) return;
    Base->SetLocalPosition(pose.Move);
    Base->SetLocalScale({pose.Scale.x, pose.Scale.y, 1});
    Base->SetLocalEulerAngles({0, 0, pose.Turn});
}

// Flights

void POGOEffect::Fly(std::initializer_list<Leg> legs) {
    m_Legs.assign(legs);
    m_Leg = 0;
    m_LegSeconds = 0;
    // Without legs there is no last one to end the effect, so it ends here.
    if (m_Legs.empty()) return DestroyObject();
    BeginLeg();
}

void POGOEffect::BeginLeg() {
    const Leg& leg = m_Legs[m_Leg];
    m_From = GetTransform()->LocalPosition();
    // The current scale as a share of the piece's size, taken from x alone: size 2 and scale 1
    // give 0.5. A size of 0 would divide by zero.
    m_FromScale = m_Size.x != 0 ? GetTransform()->LocalScale().x / m_Size.x : 1;
    m_FromTurn = GetTransform()->LocalEulerAngles().z;
    if (leg.Anime != POEFFECT_ANIMIDX::NONE) ChangeAnime(leg.Anime, {}, true);
    if (leg.Trail) TrailEffect(true);
}

void POGOEffect::FlyOn(float seconds) {
    m_LegSeconds += seconds;
    while (m_Leg < m_Legs.size()) {
        const Leg& leg = m_Legs[m_Leg];
        // Checked before the division below, so a leg of 0 seconds is passed at once.
        const bool isOver = m_LegSeconds >= leg.Seconds;
        const float time = isOver ? 1 : m_LegSeconds / leg.Seconds;
        // A finished leg uses exactly 1, so it lands on its destination whatever its curve
        // returns.
        const float share = isOver ? 1 : leg.Curved ? leg.Curved(time) : Eased(leg.Speed, time);
        const Ref<Transform> place = GetTransform();
        // The factor of Bend is 0 at both ends and 1 at share 0.5; at 0.25 it is 4 * 0.25 * 0.75 =
        // 0.75.
        if (leg.To.HasValue())
            place->SetLocalPosition(m_From + (leg.To.Value() - m_From) * share + leg.Bend * (4 * share * (1 - share)));
        // A Scale of 0 means unchanged, so a leg can't shrink the copy to nothing; the SMALL
        // animation does that.
        if (leg.Scale > 0) place->SetLocalScale(m_Size * (m_FromScale + (leg.Scale - m_FromScale) * share));
        if (leg.Turn != 0) place->SetLocalEulerAngles({0, 0, m_FromTurn + leg.Turn * share});
        if (!isOver) return;
        // Time left over goes to the next leg: 0.35 s into a leg of 0.3 s, the next one starts at
        // 0.05 s. It begins where this one has just placed the object.
        m_LegSeconds -= leg.Seconds;
        if (++m_Leg < m_Legs.size()) BeginLeg();
        else return DestroyObject();
    }
}

void POGOEffect::OnUpdate() {
    // The animation runs first, so one that a new leg starts in FlyOn gets its first step in the
    // next frame.
    Play(Time::Delta());
    FlyOn(Time::Delta());
}
