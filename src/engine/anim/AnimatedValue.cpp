/*
 * Connects the curves of an animation track to the object that they change. The constructor
 * resolves the track's names once, to a property of a transform, an asset field or a row of plain
 * numbers, and Write() then evaluates the curves and blends the results in by weight. A track that
 * doesn't fit leaves m_On null, and Write() skips it. Active states are the exception: they are
 * only noted in s_Switches, until SwitchObjects() applies them.
 */
#include "engine/anim/AnimatedValue.h"

#include "engine/anim/AnimationTrack.h"
#include "engine/objects/RectTransform.h"
#include "engine/values/Numbers.h"

namespace engine {

// A property of a transform, with its setter.
struct AnimatedValue::PlaceProperty {
    std::string_view Name;
    // The number of curves that a track must have for this property.
    int Numbers;
    void (*Write)(Transform& place, Vector3 value, float weight);
};

namespace {

template <class T, auto Get, auto Set>
void WritePlace(Transform& place, Vector3 value, float weight) {
    // Unchecked: the constructor accepts the properties with two numbers only for a RectTransform.
    T& target = static_cast<T&>(place);
    using Value = decltype((target.*Get)());
    (target.*Set)(weight >= 1 ? Value(value) : Lerp((target.*Get)(), Value(value), weight));
}

void WriteRotation(Transform& place, Vector3 degrees, float weight) {
    // At full weight the angles are set as they are. Otherwise the rotation turns from the present
    // one towards them by the weight.
    if (weight >= 1) place.SetLocalEulerAngles(degrees);
    else place.SetLocalRotation(Slerp(place.LocalRotation(), Quaternion::Euler(degrees), weight));
}

template <class T>
void WriteNumber(void* at, float value, float weight) {
    // For floating-point types, the weight is the part of the way to the new value: from 10
    // towards 20 with 0.25 gives 12.5.
    T& number = *static_cast<T*>(at);
    if constexpr (std::is_floating_point_v<T>) number += (static_cast<T>(value) - number) * static_cast<T>(weight);
    // Values without intermediate steps change in the middle of a fade.
    else if (weight >= 0.5f) number = static_cast<T>(std::is_same_v<T, bool> ? value > 0.5f : RoundToInt(value));
}

// Objects to switch and their new states, with at most one entry for each object. Switching at
// once would run handlers in the middle of writing.
std::vector<std::pair<Ref<SceneObject>, bool>> s_Switches;

void NoteActive(Transform& place, Vector3 value, float weight) {
    // The clip with less than half of the weight has no say in a fade.
    if (weight < 0.5f) return;
    const Ref<SceneObject> object = place.GetSceneObject();
    // If two clips that fade into each other switch the same object, the later one wins.
    std::erase_if(s_Switches, [&](const auto& each) { return each.first == object; });
    s_Switches.emplace_back(object, value.x > 0.5f);
}

using NumberWriter = void (*)(void* at, float value, float weight);

NumberWriter WriterOf(const TypeInfo& type) {
    switch (type.Kind) {
        case TypeKind::Bool: return &WriteNumber<bool>;
        case TypeKind::Int32: return &WriteNumber<int32_t>;
        case TypeKind::Float: return &WriteNumber<float>;
        case TypeKind::Double: return &WriteNumber<double>;
        // An enum is written as the integer type that it is stored in.
        case TypeKind::Enum: return WriterOf(*type.Element);
        // Kinds that can't be animated. The constructor finds the null and rejects the whole
        // track.
        default: return nullptr;
    }
}

} // namespace

const AnimatedValue::PlaceProperty* AnimatedValue::FindPlaceProperty(std::string_view name) {
    static constexpr PlaceProperty properties[] = {
        {"Active", 1, &NoteActive},
        {"Position", 3, &WritePlace<Transform, &Transform::LocalPosition, &Transform::SetLocalPosition>},
        {"Rotation", 3, &WriteRotation},
        {"Scale", 3, &WritePlace<Transform, &Transform::LocalScale, &Transform::SetLocalScale>},
        {"AnchoredPosition", 2,
         &WritePlace<RectTransform, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>},
        {"Size", 2, &WritePlace<RectTransform, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta>},
    };
    for (const PlaceProperty& property : properties)
        if (property.Name == name) return &property;
    return nullptr;
}

// Flattens a record into its plain numbers, in the order of its fields. A record of four floats
// adds four entries, and Write() gives entry i the value of curve i.
void AnimatedValue::AddNumbers(const TypeInfo& type, void* value) {
    if (type.Kind != TypeKind::Record) {
        m_Numbers.push_back({value, WriterOf(type)});
        return;
    }
    for (const Field& field : type.Record->Fields()) AddNumbers(*field.Type, field.In(value));
}

// Finds a field such as "Color", or a part of it such as "Color.a".
void AnimatedValue::FindField(const RecordInfo& record, void* at, std::string_view path) {
    // Takes the path apart at its first point and searches the rest in the record found there. An
    // unknown name adds nothing, which the constructor notices by the count.
    const size_t point = path.find('.');
    const AnyField field = GetField(record, at, path.substr(0, point));
    if (!field) return;
    if (point == std::string_view::npos && field.Type->Kind == TypeKind::Asset) m_Asset = field;
    else if (point == std::string_view::npos) AddNumbers(*field.Type, field.Data);
    else if (field.Type->Kind == TypeKind::Record) FindField(*field.Type->Record, field.Data, path.substr(point + 1));
}

AnimatedValue::AnimatedValue(Transform& root, const AnimationTrack& track) {
    // An empty path means the root itself.
    const Ref<Transform> place = track.Path.IsEmpty() ? Ref<Transform>(&root) : root.Find(track.Path);
    if (!place) return;
    const int count = track.Curves.Count();
    if (track.Component.IsEmpty()) {
        const PlaceProperty* property = FindPlaceProperty(track.Field);
        // Position needs exactly three curves and Size two, as Write() reads that many without
        // another check.
        if (!property || property->Numbers != count || (count == 2 && !place.As<RectTransform>())) return;
        m_Property = property;
        m_On = place;
        return;
    }
    for (const Ref<Component>& component : place->GetSceneObject()->Components()) {
        const ComponentClass& type = component->Class();
        if (track.Component != type.Name || !type.Description) continue;
        // Only the first described component with this name is tried. If its field doesn't fit,
        // m_On is cleared again at the end.
        m_On = component;
        FindField(*type.Description, type.ToRecord(&*component), track.Field);
        break;
    }
    // An asset needs a single curve, whose value is an index into the track's assets.
    if (m_Asset && count == 1 && !track.Assets.IsEmpty()) return;
    // Each number needs a curve and a writer: a record of four floats with three curves is
    // rejected as a whole.
    const bool fits =
        !m_Asset && static_cast<int>(m_Numbers.size()) == count &&
        std::all_of(m_Numbers.begin(), m_Numbers.end(), [](const Number& number) { return number.Write; });
    if (!fits) m_On = nullptr;
}

void AnimatedValue::SwitchObjects() {
    if (s_Switches.empty()) return;
    // The list is emptied before the loop, since SetActive() may run handlers that note new
    // switches. Those wait for the next call. Objects destroyed in the meantime are skipped.
    for (const auto& [object, isActive] : std::exchange(s_Switches, {}))
        if (object && object->IsActive() != isActive) object->SetActive(isActive);
}

void AnimatedValue::Write(const AnimationTrack& track, float time, float weight) const {
    if (!m_On) return;
    const List<Curve>& curves = track.Curves;
    if (m_Property) {
        // Parts that the property doesn't have are 0, such as the third one of Size.
        const auto part = [&](int i) { return i < m_Property->Numbers ? curves[i].Evaluate(time) : 0; };
        m_Property->Write(static_cast<Transform&>(*m_On), {part(0), part(1), part(2)}, weight);
        return;
    }
    if (m_Asset) {
        // With three assets, 1.6 rounds to index 2, and 3.2 rounds to 3 and is limited to 2.
        // Assets can't be blended, so they change from half of the weight on.
        const int which = std::clamp(RoundToInt(curves[0].Evaluate(time)), 0, track.Assets.Count() - 1);
        if (weight >= 0.5f) m_Asset.Type->SetAsset(m_Asset.Data, track.Assets[which]);
        return;
    }
    for (size_t i = 0; i < m_Numbers.size(); ++i)
        m_Numbers[i].Write(m_Numbers[i].At, curves[static_cast<int>(i)].Evaluate(time), weight);
    // Layout elements and groups are changed directly, without their setters, so they must be told.
    if ((m_On->Class().Roles & (IsLayoutItem | IsGraphic)) == IsLayoutItem)
        RectTransform::s_WhenChanged(*m_On->GetTransform()->AsRect());
}

} // namespace engine
