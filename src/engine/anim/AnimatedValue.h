#pragma once

#include "engine/describe/TypeInfo.h"
#include "engine/values/Curve.h"

namespace engine {

class Component;
class Transform;
struct AnimationTrack;

// A value of an object that a track leads to: a property of its place, or the numbers in a field of a component.
class AnimatedValue {
public:
    // Finds it below the root. One that is not there, or has another count of numbers than the track, is left out.
    AnimatedValue(Transform& root, const AnimationTrack& track);

    // Moves it towards what the curves say at this time; a weight of 1 reaches that.
    void Write(const List<Curve>& curves, float time, float weight) const;

private:
    struct PlaceProperty;
    static const PlaceProperty* FindPlaceProperty(std::string_view name);

    struct Number {
        void* At;
        void (*Write)(void* at, float value, float weight);
    };
    void FindField(const RecordInfo& record, void* at, std::string_view path);
    void AddNumbers(const TypeInfo& type, void* value);

    Ref<Component> m_On;
    const PlaceProperty* m_Property = nullptr;
    std::vector<Number> m_Numbers;
};

} // namespace engine
