/*
 * Describes a change to a transform as data and generates the functions that request it. A
 * caller's vector, numbers or axis with a number are converted to one of the Parts types, which
 * differ only in the arguments they accept. The generated functions pass these on to Apply
 * together with a Property and a Change. As the derived types add no fields, Apply can take them
 * all as plain Parts.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/objects/Transform.h"

namespace Define::Common {
// Declaring the enum with its underlying type is enough here, because an axis is only passed on
// and cast to int.
enum class Axis : int32_t;
}

namespace Extensions::detail {

using Define::Common::Axis;

// The values up to LocalScale exist on every transform, and the rest need a RectTransform. Apply
// ignores a value that has no case in its switches.
enum class Property : uint8_t {
    LocalPosition,
    Position,
    LocalEulerAngles,
    EulerAngles,
    LocalRotation,
    Rotation,
    LocalScale,
    AnchoredPosition3D,
    AnchoredPosition,
    SizeDelta,
    AnchorMin,
    AnchorMax,
};
enum class Change : uint8_t { Set, Add, Sub, Mul, Div, Rem, Pow };

// The new values of the parts x, y, z and w of a property, or of one of them.
struct Parts {
    // Values[0] belongs to the part numbered First, not always to x. Entries that are not given
    // are zero, and Set relies on this when it clears the remaining parts.
    float Values[4];
    int First;
    int Count;
};
// An axis with the value 1 gives First 1 and Count 1, so only the second part changes.
inline Parts OnePart(Axis axis, float arg) { return {{arg}, static_cast<int>(axis), 1}; }

// The arguments that each kind of property accepts.
struct PlaneParts : Parts {
    PlaneParts(Vector2 pos) : Parts{{pos.x, pos.y}, 0, 2} {}
    PlaneParts(float x, float y) : PlaneParts(Vector2(x, y)) {}
    PlaneParts(Axis axis, float arg) : Parts(OnePart(axis, arg)) {}
};
struct SpaceParts : Parts {
    SpaceParts(Vector3 pos) : Parts{{pos.x, pos.y, pos.z}, 0, 3} {}
    SpaceParts(float x, float y, float z) : SpaceParts(Vector3(x, y, z)) {}
    SpaceParts(Axis axis, float arg) : Parts(OnePart(axis, arg)) {}
};
struct PointParts : SpaceParts {
    using SpaceParts::SpaceParts;
    // With Count 2, adding (1, 1) to (2, 3, 4) leaves z alone and gives (3, 4, 4), while setting
    // (1, 1) clears z and gives (1, 1, 0).
    PointParts(Vector2 pos) : SpaceParts(pos) { Count = 2; }
    PointParts(float x, float y) : PointParts(Vector2(x, y)) {}
};
struct ScaleParts : PointParts {
    using PointParts::PointParts;
    // Uses the inherited constructor for three numbers, so Count is 3 and z is scaled too.
    ScaleParts(float value) : PointParts(value, value, value) {}
};
struct RotationParts : Parts {
    RotationParts(const Quaternion& pos) : Parts{{pos.x, pos.y, pos.z, pos.w}, 0, 4} {}
    RotationParts(float x, float y, float z, float w) : Parts{{x, y, z, w}, 0, 4} {}
    RotationParts(Axis axis, float arg) : Parts(OnePart(axis, arg)) {}
};

// Changes a property. Does nothing if the property belongs to rectangles and the target has a plain transform.
void Apply(const Ref<Component>& target, Property property, Change change, const Parts& given);

} // namespace Extensions::detail

// Declares SetName, AddName, SubName, MulName, DivName, RemName and PowName for a property of a component's transform.
#define EXTENSION_CHANGES(Name, Given)                                                \
    EXTENSION_CHANGE(Set, Name, Given)                                                \
    EXTENSION_CHANGE(Add, Name, Given)                                                \
    EXTENSION_CHANGE(Sub, Name, Given)                                                \
    EXTENSION_CHANGE(Mul, Name, Given)                                                \
    EXTENSION_CHANGE(Div, Name, Given)                                                \
    EXTENSION_CHANGE(Rem, Name, Given)                                                \
    inline void Pow##Name(const Ref<Component>& target, detail::Axis axis, int pow) { \
        detail::Apply(target, detail::Property::Name, detail::Change::Pow,            \
                      detail::OnePart(axis, static_cast<float>(pow)));                \
    }
// The first function takes a ready vector or Parts value. The template takes two or more separate
// arguments, such as x and y or an axis and a number, and builds Given from them, so a combination
// without a matching constructor fails to compile.
#define EXTENSION_CHANGE(How, Name, Given)                                                  \
    inline void How##Name(const Ref<Component>& target, const detail::Given& given) {       \
        detail::Apply(target, detail::Property::Name, detail::Change::How, given);          \
    }                                                                                       \
    template <class First, class... More>                                                   \
    void How##Name(const Ref<Component>& target, First first, float second, More... more) { \
        How##Name(target, detail::Given(first, second, more...));                           \
    }
