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

// An item that the player has got. It pops up, sways for a while, flies to its counter and disappears.
class ItemIconGetEffect : public Component {
public:
    // The target is in world coordinates. The item flies there after this many seconds.
    void SetData(int32_t id, int32_t val, Vector3 target, float delay, const Callback<>& finish);

private:
    Routine Fly(Vector3 target, float delay, Callback<> finish);

    Ref<CanvasGroup> Group;
    Ref<Image> Icon;
    Ref<Label> Num; // hidden for a single item
    DESCRIBED(ItemIconGetEffect);
};
