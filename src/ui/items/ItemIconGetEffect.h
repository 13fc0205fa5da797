#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
} // namespace engine

// An item that the player has got: it pops up, sways for a while, flies to where it is counted, and is gone.
class ItemIconGetEffect : public Component {
public:
    // To a place in the world, after so many seconds.
    void SetData(int32_t id, int32_t val, Vector3 target, float delay, const Callback<>& finish);

private:
    Routine Fly(Vector3 target, float delay, Callback<> finish);

    Ref<CanvasGroup> Group;
    Ref<Image> Icon;
    Ref<Label> Num; // for more than one
    DESCRIBED(ItemIconGetEffect);
};
