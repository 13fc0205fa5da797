#pragma once

#include "engine/draw/Particle.h"
#include "engine/draw/Renderer.h"
#include "engine/values/Curve.h"
#include "engine/values/Random.h"

namespace engine {

class Sprite;

// Emits sprites that face the viewer and fade away.
//     m_Stars->Play();
//     co_await Until([this] { return !m_Stars->IsAlive(); });
class ParticleSystem : public Renderer {
public:
    // Particles that are emitted at once, this many seconds after the start of each round.
    struct Burst {
        float Time = 0;
        int32_t Count = 0;
        DESCRIBED(Burst);
    };

    // These four functions also affect all systems below the object, since an effect consists of several. Play starts
    // from the beginning, unless the system is running. It does nothing while the system is off.
    void Play();
    // Stops emitting. Living particles continue.
    void Stop();
    void Clear();
    // True while particles exist or will be emitted.
    bool IsAlive() const;

    // Like Play, but only for this system.
    void PlayOne();
    void StopOne() { m_IsPlaying = false; }
    // Emits particles immediately, up to MaxParticles, even while the system isn't playing. Does nothing while it is
    // off.
    void Emit(int count);
    bool IsPlaying() const { return m_IsPlaying; }

    // The duration of a round in seconds. A looping system repeats it.
    float Duration() const { return m_Duration; }
    void SetDuration(float seconds) { m_Duration = seconds; }
    void SetLoops(bool loops) { m_Loops = loops; }
    // Particles per second.
    float Rate() const { return m_Rate; }
    void SetRate(float rate) { m_Rate = rate; }
    // The minimum and maximum lifetime of a particle in seconds.
    Vector2 Lifetime() const { return m_Lifetime; }
    void SetLifetime(Vector2 seconds) { m_Lifetime = seconds; }
    void SetLifetime(float seconds) { m_Lifetime = {seconds, seconds}; }
    void SetStartColor(Color color) { m_StartColor = color; }
    // The acceleration in units per second squared.
    void SetForce(Vector3 force) { m_Force = force; }
    void SetBursts(List<Burst> bursts) { m_Bursts = std::move(bursts); }
    int FirstBurst() const { return m_Bursts.IsEmpty() ? 0 : m_Bursts[0].Count; }
    int MaxParticles() const { return m_MaxParticles; }

    // The living particles, which may be modified.
    List<Particle>& Particles() { return m_Particles; }

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    void BringForth(float from, float to);
    void Move(float seconds);
    Particle Make();
    Vector3 DirectionWithin(float spread);
    float RandomIn(Vector2 range) { return m_Random.Range(range.x, range.y); }

    float m_Duration = 5;
    bool m_Loops = true;
    bool m_PlaysAtOnce = true;
    float m_Rate = 10;
    List<Burst> m_Bursts = List<Burst>::Empty();
    int32_t m_MaxParticles = 1000;
    Vector2 m_Lifetime{1, 1};
    Vector2 m_Speed{1, 1};
    Vector2 m_Size{1, 1};
    Vector2 m_Angle;
    Vector2 m_Spin;
    Color m_StartColor = Color::White;
    Vector3 m_Force;
    float m_Drag = 0;    // the share of its speed that a particle loses per second
    float m_Radius = 0;  // the radius of the ball in which particles start
    float m_Spread = 25; // the largest angle from the object's y axis, in degrees
    // Multiplied with the size and the opacity over a particle's lifetime.
    Curve m_SizeOverLife = Curve::Constant(1);
    Curve m_OpacityOverLife = Curve::Constant(1);
    bool m_IsFlat = false;      // particles start and move in the plane of the object's x and y axes
    bool m_FacesAhead = false;  // the top of each particle points in the direction of its movement
    bool m_StaysBehind = false; // particles don't move with the object
    List<Shared<Sprite>> m_Sprites = List<Shared<Sprite>>::Empty();

    bool m_IsPlaying = false;
    float m_Time = 0;       // in the current round
    float m_Fan = 0;        // the last direction, as a position in the sequence of directions
    float m_Unfinished = 0; // the fraction of the next particle that has accumulated
    List<Particle> m_Particles = List<Particle>::Empty();
    RandomSource m_Random; // its own sequence, so that effects don't influence the game's

    DESCRIBED(ParticleSystem);
};

} // namespace engine
