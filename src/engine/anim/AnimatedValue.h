#pragma once

#include "engine/describe/Describe.h"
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
    bool IsFound() const { return m_On.Id() != 0; }

    // Moves it towards what its track says at this time; a weight of 1 reaches that.
    void Write(const AnimationTrack& track, float time, float weight) const;
    // Switches the objects on and off that clips have named since the last call. Their handlers may do anything, so
    // this waits until no clip is at work.
    static void SwitchObjects();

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
    AnyField m_Asset;
    std::vector<Number> m_Numbers;
};

} // namespace engine
