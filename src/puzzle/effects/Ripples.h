#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Waves that run through the pieces, and the sound of their landing.
class Ripples : public PuzzleConcern {
public:
    ENUM(Kind, int32_t, None, CircleWave, Blast, BlastInCircle, Shake, SwapWave);

    struct RippleData {
        Kind kind = Kind::CircleWave;
        float power = 0, power_velocity = 0;         // velocities count for a thirtieth of a second
        float r = 0, old_r = 0, r_width = 0, vr = 0; // of a circle
        Vector3 startpos;
        float duration = 0;

        static RippleData Circle(float power, float power_velocity, float r_width, float vr, Vector3 startpos);
        static RippleData BlastAll(float power, Vector3 startpos);
        static RippleData BlastCircle(float power, float r_width, float vr, Vector3 startpos);
        static RippleData ShakeAll(float power, float duration);
        static RippleData Swap(Vector3 startpos);
        bool UpdateRipple(); // true when it has ended
    };

    using PuzzleConcern::PuzzleConcern;

    float mBoundSoundTimer = 0; // the landing of a piece is heard again after it

    void InitRipple() { mRippleList.Clear(); }
    void AddRipple(const RippleData& ripple) { mRippleList.Add(ripple); }
    void CheckAllRippleEffect();
    void UpdateRipples();
    void PlaySE_Bound();
    void BoundSoundUpdate(float deltatime) { mBoundSoundTimer = std::max(mBoundSoundTimer - deltatime, 0.0f); }

private:
    List<RippleData> mRippleList;
};
