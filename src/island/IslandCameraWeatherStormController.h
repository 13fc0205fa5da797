#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}
class IslandManager;

// A storm before the camera. It exists between two steps of the progress, and blows while the view is at one of its
// places. Its template has the states "off", "in", "on", "weak" and "out".
class IslandCameraWeatherStormController : public Component {
public:
    static Ref<IslandCameraWeatherStormController> Of(const IslandManager& island);

    // Creates or removes the storm. Called after each step of the progress.
    void CheckAndCreateStorm();
    // Plays a state of the storm. For stories that control it themselves.
    void ChangeStateCameraStormForStory(const Text& state);

    void OnUpdate() override;

private:
    struct StormCollider {
        Vector3 Center;
        float Radius = 0;
        bool IsHit(Vector3 place) const { return (place - Center).LengthSquared() <= Radius * Radius; }
        DESCRIBED(StormCollider);
    };
    bool IsDue() const;
    bool IsInside() const;
    void Create();

    Text EnableProgress = "", DisableProgress = ""; // keys of the first and the last step with the storm
    Text StormTemplateName = "";
    List<StormCollider> EnableStormColliders = List<StormCollider>::Empty();
    Ref<SceneObject> StormObject;
    Ref<Animator> StormAnimator;
    bool m_IsLoading = false;
    DESCRIBED(IslandCameraWeatherStormController);
};
