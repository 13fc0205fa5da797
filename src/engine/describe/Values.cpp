/*
 * Defines the descriptions that Values.h declares. The values are stored as bare arrays without
 * keys, so the order of the fields below is part of the format: after swapping two of them, data
 * stored earlier would be read back wrongly.
 */
#include "engine/describe/Values.h"

#include "engine/describe/Describe.h"
#include "engine/values/Bounds.h"
#include "engine/values/Color.h"
#include "engine/values/Curve.h"
#include "engine/values/Quaternion.h"
#include "engine/values/RectInt.h"
#include "engine/values/Vector3Int.h"
#include "engine/values/Vector4.h"

namespace engine {

// Being constinit, a description is ready before the constructors of static objects run. #Class
// turns the class into its name, so that RethrowInField can say "Color.r".
#define DESCRIBE_VALUE(Class, ...)                                      \
    constinit const RecordInfo ValueDescription<Class>::s_Described = { \
        .Name = #Class, .Ops = detail::OpsOfRecord<Class>, .List = {POSITIONAL, __VA_ARGS__}}
DESCRIBE_VALUE(Bounds, FIELD(center), FIELD(extents));
DESCRIBE_VALUE(Color, FIELD(r), FIELD(g), FIELD(b), FIELD(a));
DESCRIBE_VALUE(Color32, FIELD(r), FIELD(g), FIELD(b), FIELD(a));
DESCRIBE_VALUE(Curve, FIELD(keys), FIELD(before), FIELD(after));
DESCRIBE_VALUE(CurveKey, FIELD(time), FIELD(value), FIELD(inTangent), FIELD(outTangent));
DESCRIBE_VALUE(Quaternion, FIELD(x), FIELD(y), FIELD(z), FIELD(w));
DESCRIBE_VALUE(Rect, FIELD(x), FIELD(y), FIELD(width), FIELD(height));
DESCRIBE_VALUE(RectInt, FIELD(x), FIELD(y), FIELD(width), FIELD(height));
DESCRIBE_VALUE(Vector2, FIELD(x), FIELD(y));
DESCRIBE_VALUE(Vector2Int, FIELD(x), FIELD(y));
DESCRIBE_VALUE(Vector3, FIELD(x), FIELD(y), FIELD(z));
DESCRIBE_VALUE(Vector3Int, FIELD(x), FIELD(y), FIELD(z));
DESCRIBE_VALUE(Vector4, FIELD(x), FIELD(y), FIELD(z), FIELD(w));

} // namespace engine
