/*
 * Gives the value classes a description from outside, so their own headers need not know of it:
 * declarations suffice here, and DescribedAccess::Info finds s_Described through ValueDescription.
 */
#pragma once

#include "engine/describe/TypeInfo.h"

// Descriptions of the engine's small value types, which are stored as arrays of numbers.
namespace engine {

struct Bounds;
struct Color;
struct Color32;
struct Curve;
struct CurveKey;
struct Quaternion;
struct Rect;
struct RectInt;
struct Vector2;
struct Vector2Int;
struct Vector3;
struct Vector3Int;
struct Vector4;

// Must be seen before TypeOf is first used for the class, or the class doesn't count as a
// DescribedRecord.
#define DESCRIBED_VALUE(Class)               \
    template <>                              \
    struct ValueDescription<Class> {         \
        using DescribedClass = Class;        \
        static const RecordInfo s_Described; \
    }
DESCRIBED_VALUE(Bounds);
DESCRIBED_VALUE(Color);
DESCRIBED_VALUE(Color32);
DESCRIBED_VALUE(Curve);
DESCRIBED_VALUE(CurveKey);
DESCRIBED_VALUE(Quaternion);
DESCRIBED_VALUE(Rect);
DESCRIBED_VALUE(RectInt);
DESCRIBED_VALUE(Vector2);
DESCRIBED_VALUE(Vector2Int);
DESCRIBED_VALUE(Vector3);
DESCRIBED_VALUE(Vector3Int);
DESCRIBED_VALUE(Vector4);
#undef DESCRIBED_VALUE

} // namespace engine
