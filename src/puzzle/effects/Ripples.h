#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Waves that run through the pieces.
class Ripples : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    struct RippleData {
        int32_t kind = 1;
        float power = 0, power_velocity = 0, r = 0, old_r = 0, r_width = 0, vr = 0;
        Vector3 startpos;
        float duration = 0;

        static RippleData Circle(float power, float power_velocity, float r_width, float vr, Vector3 startpos);
        static RippleData BlastAll(float power, Vector3 startpos);
        static RippleData BlastCircle(float power, float r_width, float vr, Vector3 startpos);
        static RippleData ShakeAll(float power, float duration);
        static RippleData Swap(Vector3 startpos);
        bool UpdateRipple(float deltatime);
    };
    float mBoundSoundTimer = 0; // the landing of a piece is heard again after it

    void InitRipple();
    void AddRipple(const RippleData& ripple);
    void CheckAllRippleEffect();
    void UpdateRipples(float deltatime);
    void PlaySE_Bound();
};
