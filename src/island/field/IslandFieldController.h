#pragma once

#include "engine/objects/SceneObject.h"
#include "island/field/IslandPoolObject.h"

class IslandManager;

// Has what the island shows for a moment and soon again: effects are made once, and come back from their pool.
//     field->CreateIslandPoolObject("ParticleProgressCreate", island->mEffectTemporaryRoot, place, {this, rest});
class IslandFieldController : public Component {
public:
    static Ref<IslandFieldController> Of(const IslandManager& island);

    // One that rests, or none.
    Ref<SceneObject> GetIslandPoolObject(const Text& address);
    // The call comes at once, or when the template has arrived; never without it. Whoever gets the object ends it with
    // DestroyObject().
    void CreateIslandPoolObject(const Text& address, Ref<SceneObject> parent, Vector3 place,
                                const Callback<Ref<IslandPoolObject>>& placed);

    void OnAwake() override;

private:
    Ref<IslandPoolObject> Place(const Text& address, const Ref<SceneObject>& object, Vector3 place);

    Ref<SceneObject> GoCemetery;
    Shared<IslandObjectPool> mIslandObjectPool;
    DESCRIBED(IslandFieldController);
};
