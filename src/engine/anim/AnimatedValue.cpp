#include "engine/anim/AnimatedValue.h"

#include "engine/anim/AnimationTrack.h"
#include "engine/objects/RectTransform.h"
#include "engine/values/Numbers.h"

namespace engine {

// A property of an object's place, written by its method.
struct AnimatedValue::PlaceProperty {
    std::string_view Name;
    int Numbers;
    void (*Write)(Transform& place, Vector3 value, float weight);
};

namespace {

template <class T, auto Get, auto Set>
void Write(Transform& place, Vector3 value, float weight) {
    T& target = static_cast<T&>(place);
    using Value = decltype((target.*Get)());
    (target.*Set)(weight >= 1 ? Value(value) : Lerp((target.*Get)(), Value(value), weight));
}

void WriteRotation(Transform& place, Vector3 degrees, float weight) {
    if (weight >= 1) place.SetLocalEulerAngles(degrees);
    else place.SetLocalRotation(Slerp(place.LocalRotation(), Quaternion::Euler(degrees), weight));
}

} // namespace

const AnimatedValue::PlaceProperty* AnimatedValue::FindPlaceProperty(std::string_view name) {
    static constexpr PlaceProperty properties[] = {
        {"Position", 3, &engine::Write<Transform, &Transform::LocalPosition, &Transform::SetLocalPosition>},
        {"Rotation", 3, &WriteRotation},
        {"Scale", 3, &engine::Write<Transform, &Transform::LocalScale, &Transform::SetLocalScale>},
        {"AnchoredPosition", 2,
         &engine::Write<RectTransform, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>},
        {"Size", 2, &engine::Write<RectTransform, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta>},
    };
    for (const PlaceProperty& property : properties)
        if (property.Name == name) return &property;
    return nullptr;
}

AnimatedValue::AnimatedValue(Transform& root, const AnimationTrack& track) {
    m_Place = track.Path.IsEmpty() ? Ref<Transform>(&root) : root.Find(track.Path);
    const PlaceProperty* property = FindPlaceProperty(track.Field);
    const bool needsRect = property && property->Numbers == 2;
    if (m_Place && property && property->Numbers == track.Curves.Count() && (!needsRect || m_Place.As<RectTransform>()))
        m_Property = property;
}

void AnimatedValue::Write(const List<Curve>& curves, float time, float weight) const {
    if (!m_Property || !m_Place) return;
    const Vector3 value(curves[0].Evaluate(time), curves[1].Evaluate(time),
                        m_Property->Numbers > 2 ? curves[2].Evaluate(time) : 0);
    m_Property->Write(*m_Place, value, weight);
}

} // namespace engine
