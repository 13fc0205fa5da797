#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Waves that move the pieces, and the sound of pieces that land.
class Ripples : public PuzzleConcern {
public:
    ENUM(Kind, int32_t, None, CircleWave, Blast, BlastInCircle, Shake, SwapWave);

    struct RippleData {
        Kind kind = Kind::CircleWave;
        float power = 0, power_velocity = 0;         // velocities are per 1/30 second
        float r = 0, old_r = 0, r_width = 0, vr = 0; // for circles
        Vector3 startpos;
        float duration = 0;

        static RippleData Circle(float power, float power_velocity, float r_width, float vr, Vector3 startpos);
        static RippleData BlastAll(float power, Vector3 startpos);
        static RippleData BlastCircle(float power, float r_width, float vr, Vector3 startpos);
        static RippleData ShakeAll(float power, float duration);
        static RippleData Swap(Vector3 startpos);
        bool UpdateRipple(); // true when the ripple has ended
    };

    using PuzzleConcern::PuzzleConcern;

    float mBoundSoundTimer = 0; // time until the landing sound may play again

    void InitRipple() { mRippleList.Clear(); }
    void AddRipple(const RippleData& ripple) { mRippleList.Add(ripple); }
    void CheckAllRippleEffect();
    void UpdateRipples();
    void PlaySE_Bound();
    void BoundSoundUpdate(float deltatime) { mBoundSoundTimer = std::max(mBoundSoundTimer - deltatime, 0.0f); }

private:
    List<RippleData> mRippleList;
};
