/*
 * Creates, moves and draws particles as quads that face the camera. In each late update, Move ages
 * the living ones, then BringForth adds those due in the elapsed time through Emit and Make. Draw
 * and GetBounds read the resulting list. Particles are stored in the system's coordinates or, if
 * they stay behind, in the world's; the code that reads positions has to make the same
 * distinction.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"

#include <cmath>
#include <numbers>

namespace engine {

DESCRIBE(ParticleSystem::Burst, FIELD(Time), FIELD(Count));
COMPONENT(ParticleSystem, BASE(Renderer), FIELD_AS(m_Duration, "Duration"), FIELD_AS(m_Loops, "Loops"),
          FIELD_AS(m_PlaysAtOnce, "PlaysAtOnce"), FIELD_AS(m_Rate, "Rate"), FIELD_AS(m_Bursts, "Bursts"),
          FIELD_AS(m_MaxParticles, "MaxParticles"), FIELD_AS(m_Lifetime, "Lifetime"), FIELD_AS(m_Speed, "Speed"),
          FIELD_AS(m_Size, "Size"), FIELD_AS(m_Angle, "Angle"), FIELD_AS(m_Spin, "Spin"),
          FIELD_AS(m_StartColor, "StartColor"), FIELD_AS(m_Force, "Force"), FIELD_AS(m_Drag, "Drag"),
          FIELD_AS(m_Radius, "Radius"), FIELD_AS(m_Spread, "Spread"), FIELD_AS(m_IsFlat, "IsFlat"),
          FIELD_AS(m_FacesAhead, "FacesAhead"), FIELD_AS(m_SizeOverLife, "SizeOverLife"),
          FIELD_AS(m_OpacityOverLife, "OpacityOverLife"), FIELD_AS(m_StaysBehind, "StaysBehind"),
          FIELD_AS(m_Sprites, "Sprites"), OPERATION(Play), OPERATION(Stop), OPERATION(Clear));

static constexpr float Radians = std::numbers::pi_v<float> / 180;

static List<Ref<ParticleSystem>> Below(const ParticleSystem& system) {
    return system.GetSceneObject()->GetComponents<ParticleSystem>(Search::Below);
}

void ParticleSystem::Play() {
    for (const Ref<ParticleSystem>& system : Below(*this)) system->PlayOne();
}

void ParticleSystem::PlayOne() {
    // A system that is already playing carries on and doesn't start anew.
    if (!IsOn() || m_IsPlaying) return;
    m_IsPlaying = true;
    m_Time = 0;
    m_Unfinished = 0;
    // A random start, so that flat bursts don't repeat the same directions at each play.
    m_Fan = m_Random.Value();
}

void ParticleSystem::Stop() {
    // Ends only the creation; living particles move on until their time is up.
    for (const Ref<ParticleSystem>& system : Below(*this)) system->m_IsPlaying = false;
}

void ParticleSystem::Clear() {
    for (const Ref<ParticleSystem>& system : Below(*this)) system->m_Particles.Clear();
}

bool ParticleSystem::IsAlive() const {
    for (const Ref<ParticleSystem>& system : Below(*this))
        if (system->m_IsPlaying || !system->m_Particles.IsEmpty()) return true;
    return false;
}

void ParticleSystem::OnEnable() {
    // Starts just this system. Play would also start those below, whatever their own setting says.
    if (m_PlaysAtOnce) PlayOne();
}

void ParticleSystem::OnDisable() {
    m_IsPlaying = false;
    m_Particles.Clear();
}

void ParticleSystem::OnLateUpdate() {
    float left = Time::Delta();
    // Comes before the creation, so new particles are first shown where they start.
    Move(left);
    // Without a minimum, a looping system with duration 0 would never use up the time and the loop
    // below wouldn't end.
    const float duration = std::max(m_Duration, 0.01f);
    while (m_IsPlaying) {
        // Cuts the step at the end of a round. With duration 1, time 0.9 and a step of 0.3, it
        // covers 0.9 to 1, then, if the system loops, 0 to 0.2.
        const float end = std::min(m_Time + left, duration);
        BringForth(m_Time, end);
        left = std::max(0.0f, left - (end - m_Time));
        m_Time = end;
        if (m_Time < duration) break;
        m_Time = 0;
        m_IsPlaying = m_Loops;
    }
}

void ParticleSystem::Move(float seconds) {
    // The exponential makes the slowdown independent of the frame rate: two steps of 0.05 seconds
    // keep as much as one of 0.1.
    const float kept = m_Drag > 0 ? std::exp(-m_Drag * seconds) : 1;
    for (Particle& particle : m_Particles) {
        particle.TimeLeft -= seconds;
        particle.Velocity = particle.Velocity * kept + m_Force * seconds;
        particle.Position += particle.Velocity * seconds;
        particle.Angle += particle.Spin * seconds;
    }
    m_Particles.RemoveIf([](const Particle& particle) { return !(particle.TimeLeft > 0); });
}

void ParticleSystem::BringForth(float from, float to) {
    // The end is excluded, so a burst at 0.2 belongs to the step from 0.2 to 0.4, not also to the
    // one before. A burst at or after the duration never happens.
    for (const Burst& burst : m_Bursts)
        if (burst.Time >= from && burst.Time < to) Emit(burst.Count);
    m_Unfinished = std::min(m_Unfinished + m_Rate * (to - from), static_cast<float>(m_MaxParticles));
    // Carries the fraction over to the next call. At 0.32 particles per frame, the fourth frame
    // reaches 1.28, emits one and keeps 0.28. The limit above keeps a long frame from piling up a
    // huge number.
    const int whole = static_cast<int>(m_Unfinished);
    m_Unfinished -= static_cast<float>(whole);
    Emit(whole);
}

void ParticleSystem::Emit(int count) {
    if (!IsOn()) return;
    // Particles beyond the limit are dropped, not postponed: with 95 of 100 alive, a burst of 10
    // adds 5.
    for (count = std::min(count, m_MaxParticles - m_Particles.Count()); count > 0; --count) m_Particles.Add(Make());
}

// Returns a direction within the angle "spread" of the y axis, evenly distributed.
Vector3 ParticleSystem::DirectionWithin(float spread) {
    // Beyond 180 the cosine below would rise again and narrow the cone.
    spread = std::min(spread, 180.0f);
    if (m_IsFlat) {
        // Uses the golden ratio, so that each direction falls into the largest gap, and even a few particles look like
        // a burst.
        constexpr float GoldenPart = 0.618034f, Uneven = 0.06f;
        m_Fan = std::fmod(m_Fan + GoldenPart + RandomIn({0, Uneven}), 1.0f);
        // Maps 0 to -spread, 0.5 to straight up and 1 to +spread.
        const float turn = spread * (2 * m_Fan - 1) * Radians;
        return {std::sin(turn), std::cos(turn), 0};
    }
    // Equal steps in height cover equal areas of a sphere, so an even choice of y gives even
    // directions. A spread of 90 allows y from 0 to 1, the upper half.
    const float y = RandomIn({std::cos(spread * Radians), 1}), turn = RandomIn({0, 360}) * Radians;
    // Rounding could make the difference slightly negative, and the root not a number.
    const float side = std::sqrt(std::max(0.0f, 1 - y * y));
    return {side * std::cos(turn), y, side * std::sin(turn)};
}

Particle ParticleSystem::Make() {
    Particle made;
    const float far = m_Random.Value();
    // The root fills the area or the volume evenly instead of crowding the centre. In a circle,
    // 0.25 becomes 0.5, as half the radius encloses a quarter of the area.
    if (m_Radius > 0) made.Position = DirectionWithin(180) * (m_Radius * (m_IsFlat ? std::sqrt(far) : std::cbrt(far)));
    made.Velocity = DirectionWithin(m_Spread) * RandomIn(m_Speed);
    made.Size = RandomIn(m_Size);
    made.Angle = RandomIn(m_Angle);
    made.Spin = RandomIn(m_Spin);
    made.Tint = m_StartColor;
    made.Picture = m_Random.Range(0, m_Sprites.Count());
    made.Lifetime = made.TimeLeft = RandomIn(m_Lifetime);
    // Converted once at birth, so later movements of the object don't carry these particles along.
    // Their force then acts along the world's axes, too.
    if (m_StaysBehind) {
        const Matrix4& place = GetTransform()->LocalToWorld();
        made.Position = place.Point(made.Position);
        made.Velocity = place.Direction(made.Velocity);
    }
    return made;
}

Bounds ParticleSystem::GetBounds() const {
    if (m_Particles.IsEmpty()) return Drawable::GetBounds();
    const Matrix4& place = m_StaysBehind ? Matrix4::Identity : GetTransform()->LocalToWorld();
    const float scale = GetTransform()->WorldScale().x;
    // Starts at a particle, so that the origin isn't included by itself.
    Bounds all{place.Point(m_Particles[0].Position), {}};
    for (const Particle& particle : m_Particles)
        all.Include(Bounds{place.Point(particle.Position), Vector3::All(std::abs(particle.Size * scale))});
    return all;
}

void ParticleSystem::Draw(DrawList& list) {
    const Ref<Camera> eye = Camera::Drawing();
    // The quads are aligned to the camera that is drawing, so nothing can be drawn without one.
    if (m_Particles.IsEmpty() || !eye) return;
    const Matrix4& place = m_StaysBehind ? Matrix4::Identity : GetTransform()->LocalToWorld();
    const float scale = GetTransform()->WorldScale().x;
    const Vector3 right = eye->GetTransform()->Right() * scale, up = eye->GetTransform()->Up() * scale;
    const Shared<Material> look = SharedMaterial();
    // The corners are computed in world coordinates, so the list must not place them again.
    list.SetPlace(Matrix4::Identity);
    list.SetOwnValues(OwnValues().Get());

    const Texture* texture = nullptr;
    static std::vector<Vertex> corners; // reused by all particle systems
    corners.clear();
    // Hands over the quads collected so far. It runs before the texture changes, so neighbours
    // with the same texture share a call and the order of particles is kept.
    const auto hand = [&] {
        list.AddQuads({texture, look.Get()}, corners.data(), corners.size() / 4);
        corners.clear();
    };
    for (const Particle& particle : m_Particles) {
        // Runs from 0 at birth to 1 at the end: with 0.5 of 2 seconds left it is 0.75. A lifetime
        // of 0 would divide by zero.
        const float age = particle.Lifetime > 0 ? 1 - particle.TimeLeft / particle.Lifetime : 0;
        const float size = particle.Size * m_SizeOverLife.Evaluate(age);
        Color tint = particle.Tint;
        tint.a *= m_OpacityOverLife.Evaluate(age);

        Rect part(0, 0, 1, 1);
        Vector2 half(size / 2, size / 2);
        const bool hasSprite = particle.Picture >= 0 && particle.Picture < m_Sprites.Count();
        if (const Sprite* sprite = hasSprite ? m_Sprites[particle.Picture].Get() : nullptr) {
            if (sprite->GetTexture().Get() != texture) hand();
            texture = sprite->GetTexture().Get();
            part = sprite->TexturePart();
            const Vector2 pixels = sprite->Area().Size();
            // The longer side gets the particle's size: a sprite of 64 by 32 pixels is half as
            // high as wide. The 1 prevents a division by zero for an empty area.
            half = half * (pixels / std::max({pixels.x, pixels.y, 1.0f}));
        }
        const Vector3 middle = place.Point(particle.Position);
        float turn = particle.Angle * Radians;
        if (m_FacesAhead) {
            const Vector3 way = place.Direction(particle.Velocity);
            // Turns the quad's upper edge towards the flight as the camera sees it. Flying right
            // gives 90 degrees, and a turn of -90 points the top to the right.
            turn -= std::atan2(Dot(way, right), Dot(way, up));
        }
        const float cosine = std::cos(turn), sine = std::sin(turn);
        for (const Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
            // Maps the corner from 0..1 to -half..half, so the quad turns around its middle.
            const Vector2 at = (corner * 2 - Vector2::One) * half;
            corners.push_back({middle + right * (at.x * cosine - at.y * sine) + up * (at.x * sine + at.y * cosine),
                               part.Min() + corner * part.Size(), tint});
        }
    }
    // The last group has no texture change after it to hand it over.
    hand();
}

} // namespace engine
