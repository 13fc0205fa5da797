#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class SpriteRenderer;
}

// Shows which monster waits at a place of the island. It stands beside an IslandBillBoard.
class MonsterUI3DController : public Component {
public:
    void Init(int32_t id); // an id below 0 keeps the picture of the template
    int32_t MonsterId() const { return monsterId; }
    // Lets the sign pop up, even while other icons are hidden.
    Task<> PlayGeneAnim();

    void OnStart() override { Init(monsterId); }

private:
    Ref<SpriteRenderer> mIconSprite;
    float mInWaitTime = 0.2f, mOutWaitTime = 1;
    int32_t monsterId = -1;
    DESCRIBED(MonsterUI3DController);
};
