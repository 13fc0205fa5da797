#pragma once

#include "engine/objects/SceneObject.h"
#include "island/field/IslandPoolObject.h"

class IslandManager;

// Creates what the island shows for a moment and soon again. Effects are made once, and then come from their pool.
//     field->CreateIslandPoolObject("ParticleProgressCreate", island->mEffectTemporaryRoot, place, {this, rest});
class IslandFieldController : public Component {
public:
    static Ref<IslandFieldController> Of(const IslandManager& island);

    // Returns an unused object, or null.
    Ref<SceneObject> GetIslandPoolObject(const Text& address);
    // Takes an object from the pool, or loads it. Calls placed at once, or when the template has been loaded, but never
    // without one. The caller ends the object with DestroyObject().
    void CreateIslandPoolObject(const Text& address, Ref<SceneObject> parent, Vector3 place,
                                const Callback<Ref<IslandPoolObject>>& placed);

    void OnAwake() override;

private:
    Ref<IslandPoolObject> Place(const Text& address, const Ref<SceneObject>& object, Vector3 place);

    Ref<SceneObject> GoCemetery;
    Shared<IslandObjectPool> mIslandObjectPool;
    DESCRIBED(IslandFieldController);
};
