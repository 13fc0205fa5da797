#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Curve.h"

namespace engine {

class Transform;
struct AnimationTrack;

// A value of an object that a track leads to.
class AnimatedValue {
public:
    // Finds it below the root. One that is not there is left out.
    AnimatedValue(Transform& root, const AnimationTrack& track);

    // Moves it towards what the curves say at this time; a weight of 1 reaches that.
    void Write(const List<Curve>& curves, float time, float weight) const;

private:
    struct PlaceProperty;
    static const PlaceProperty* FindPlaceProperty(std::string_view name);

    Ref<Transform> m_Place;
    const PlaceProperty* m_Property = nullptr;
};

} // namespace engine
