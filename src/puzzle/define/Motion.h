#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Static.h"
#include "engine/values/Vector3.h"

// Constants for the movement of pieces. Speeds are in cells per 1/30 second.
namespace Define::Puzzle {

inline constexpr float GRAVITY = 0.075f, MOVE_INIT_SPEED = 0.2f;
inline constexpr float MOVE_SPEED_MAX_DEFAULT = 1.1f, MOVE_SPEED_MAX_UNDERWATER_STAGE = 0.4f;
inline Static<float> MOVE_SPEED_MAX{MOVE_SPEED_MAX_DEFAULT}; // for the current stage
inline constexpr float SWAP_INIT_SPEED = 0.25f, SPAWN_SPEED_MUL = 0.427f;
inline constexpr float BOUND_MUL = 0.24f, BOUND_SPEED_MAX = 0.132f, BOUND_GRV = 0.031f;
// The force that pulls a piece back to its place, and its greatest distance from there.
struct SpringPull {
    float Gravity, MaxMagnitude;
};
inline constexpr SpringPull SPRING{0.026f, 0.86f}, SPRING_SLOW{0.003f, 0.3f}, SPRING_SCALE{0.0375f, 1.75f};
inline constexpr float FLOAT_Z_GRAVITY = 0.035f, FLOAT_Z_MAX = 4;

// Seconds for which the cell of a crushed piece stays empty.
inline constexpr float NORMAL_CRUSH_FALLWAITTIME = 0, MAKESP_CRUSH_FALLWAITTIME = 0, TRACE_CRUSH_FALLWAITTIME = 0.5f;

inline constexpr Vector2Int GravityTbl[] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};
inline constexpr Vector3 GravityV3Tbl[] = {{0, -1, 0}, {-1, 0, 0}, {1, 0, 0}, {0, 1, 0}};
constexpr Vector2Int StepOf(GRAVITY_DIR dir) { return GravityTbl[static_cast<int32_t>(dir)]; }

} // namespace Define::Puzzle
