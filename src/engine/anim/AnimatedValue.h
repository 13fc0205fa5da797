#pragma once

#include "engine/describe/Describe.h"
#include "engine/values/Curve.h"

namespace engine {

class Component;
class Transform;
struct AnimationTrack;

// The target of a track: a property of a transform, or the numbers in a field of a component.
class AnimatedValue {
public:
    // Finds the target below the root. If it doesn't exist, or has another number of components than the track, it is
    // ignored.
    AnimatedValue(Transform& root, const AnimationTrack& track);
    bool IsFound() const { return m_On.Id() != 0; }

    // Blends the current value with that of the track at this time. A weight of 1 sets it.
    void Write(const AnimationTrack& track, float time, float weight) const;
    // Applies the changes to the active flags of objects since the last call. They are delayed until all clips have
    // run, because the handlers may do anything.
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
