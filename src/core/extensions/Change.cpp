/*
 * Applies one arithmetic change to a property of a component's transform. Apply reads the current
 * value, passes it through Changed, which works on it as an array of floats, and writes the result
 * back. Properties of every transform are tried first, and those of rectangles only after a cast
 * to RectTransform succeeds.
 */
#include "core/extensions/Change.h"

#include "engine/objects/RectTransform.h"

#include <array>
#include <bit>

namespace Extensions::detail {

namespace {

float Changed(float part, Change change, float given) {
    // A zero divisor counts as 1, so Div leaves the part unchanged and Rem keeps its fraction: 2.5
    // becomes 0.5.
    const float divisor = given == 0 ? 1 : given;
    switch (change) {
        case Change::Add: return part + given;
        case Change::Sub: return part - given;
        case Change::Mul: return part * given;
        case Change::Div: return part / divisor;
        case Change::Rem: return std::fmod(part, divisor);
        case Change::Pow: return std::pow(part, given);
        case Change::Set: break;
    }
    return given;
}

// Adding 5 with First 1 and Count 1 turns (1, 2, 3) into (1, 7, 3).
template <class Value>
Value Changed(const Value& value, Change change, const Parts& given) {
    // The cast needs a value made of nothing but floats, stored in the order x, y, z, w that Parts
    // uses.
    auto parts = std::bit_cast<std::array<float, sizeof(Value) / sizeof(float)>>(value);
    const int count = static_cast<int>(parts.size());
    // Setting several parts at once sets the remaining ones to 0.
    const int end = change == Change::Set && given.Count > 1 ? count : std::min(given.First + given.Count, count);
    // The limits skip parts that the value lacks: First 2 on a two-part value runs no round and
    // changes nothing.
    for (int i = std::max(given.First, 0); i < end; ++i)
        parts[i] = Changed(parts[i], change, given.Values[i - given.First]);
    return std::bit_cast<Value>(parts);
}

} // namespace

void Apply(const Ref<Component>& target, Property property, Change change, const Parts& given) {
    const auto changed = [&](const auto& value) { return Changed(value, change, given); };
    Transform& place = *target->GetTransform();
    switch (property) {
        case Property::LocalPosition: return place.SetLocalPosition(changed(place.LocalPosition()));
        case Property::Position: return place.SetPosition(changed(place.Position()));
        case Property::LocalEulerAngles: return place.SetLocalEulerAngles(changed(place.LocalEulerAngles()));
        case Property::EulerAngles: return place.SetEulerAngles(changed(place.EulerAngles()));
        // Rotations are changed in the raw x, y, z and w of the quaternion, not in degrees, and
        // are not normalised here.
        case Property::LocalRotation: return place.SetLocalRotation(changed(place.LocalRotation()));
        case Property::Rotation: return place.SetRotation(changed(place.Rotation()));
        case Property::LocalScale: return place.SetLocalScale(changed(place.LocalScale()));
        default: break;
    }
    const auto rect = dynamic_cast<RectTransform*>(&place);
    if (!rect) return;
    switch (property) {
        case Property::AnchoredPosition3D: {
            const Vector3 position = changed(Vector3(rect->AnchoredPosition(), rect->LocalPosition().z));
            // This call is needed for z. It also receives the anchored x and y, so the anchored
            // position must be set after it to have the last word.
            rect->SetLocalPosition(position);
            return rect->SetAnchoredPosition(Vector2(position));
        }
        case Property::AnchoredPosition: return rect->SetAnchoredPosition(changed(rect->AnchoredPosition()));
        case Property::SizeDelta: return rect->SetSizeDelta(changed(rect->SizeDelta()));
        case Property::AnchorMin: return rect->SetAnchorMin(changed(rect->AnchorMin()));
        case Property::AnchorMax: return rect->SetAnchorMax(changed(rect->AnchorMax()));
        default: break;
    }
}

} // namespace Extensions::detail
