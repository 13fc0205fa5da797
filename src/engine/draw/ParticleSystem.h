#pragma once

#include "engine/draw/Particle.h"
#include "engine/draw/Renderer.h"
#include "engine/values/Curve.h"
#include "engine/values/Random.h"

namespace engine {

class Sprite;

// Throws small pictures into the air, which face the viewer and fade away.
//     m_Stars->Play();
//     co_await Until([this] { return !m_Stars->IsAlive(); });
class ParticleSystem : public Renderer {
public:
    // Particles that come at once, so many seconds after the start of each round.
    struct Burst {
        float Time = 0;
        int32_t Count = 0;
        DESCRIBED(Burst);
    };

    // These four reach all systems below the object too, since an effect consists of several.
    // Starts from the beginning, unless it runs. Nothing starts while it is off.
    void Play();
    // No more particles come; those that live go on.
    void Stop();
    void Clear();
    // Whether particles live or are still to come.
    bool IsAlive() const;

    // Of this system alone.
    void PlayOne();
    void StopOne() { m_IsPlaying = false; }
    // At once, also while it does not play.
    void Emit(int count);
    bool IsPlaying() const { return m_IsPlaying; }

    // How long it brings forth particles, again and again if it loops.
    float Duration() const { return m_Duration; }
    void SetDuration(float seconds) { m_Duration = seconds; }
    void SetLoops(bool loops) { m_Loops = loops; }
    // Particles a second.
    float Rate() const { return m_Rate; }
    void SetRate(float rate) { m_Rate = rate; }
    // Seconds that a particle lives, from and to.
    Vector2 Lifetime() const { return m_Lifetime; }
    void SetLifetime(Vector2 seconds) { m_Lifetime = seconds; }
    void SetLifetime(float seconds) { m_Lifetime = {seconds, seconds}; }
    void SetStartColor(Color color) { m_StartColor = color; }
    // By how much the velocity changes in a second.
    void SetForce(Vector3 force) { m_Force = force; }
    void SetBursts(List<Burst> bursts) { m_Bursts = std::move(bursts); }
    int FirstBurst() const { return m_Bursts.IsEmpty() ? 0 : m_Bursts[0].Count; }
    int MaxParticles() const { return m_MaxParticles; }

    // Those that live, to be changed at will.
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
    float m_Drag = 0;    // the share of its speed that a particle would lose in a second, if the loss stayed the same
    float m_Radius = 0;  // of the ball in which they begin
    float m_Spread = 25; // degrees by which they fly off the object's y axis
    // Over the life of a particle; by these its size and opacity are multiplied.
    Curve m_SizeOverLife = Curve::Constant(1);
    Curve m_OpacityOverLife = Curve::Constant(1);
    bool m_IsFlat = false;      // they begin and fly in the plane of the object's x and y axes
    bool m_FacesAhead = false;  // the upper side of each lies in the direction of its flight
    bool m_StaysBehind = false; // particles don't move with the object
    List<Shared<Sprite>> m_Sprites = List<Shared<Sprite>>::Empty();

    bool m_IsPlaying = false;
    float m_Time = 0;       // in this round
    float m_Fan = 0;        // where the last direction lay, of all that are possible
    float m_Unfinished = 0; // the part of the next particle that the rate has made so far
    List<Particle> m_Particles = List<Particle>::Empty();
    RandomSource m_Random; // leaves the sequence of the game alone

    DESCRIBED(ParticleSystem);
};

} // namespace engine
