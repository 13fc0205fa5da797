#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class RectTransform;
} // namespace engine

// A bonus that an event adds to a stage: an item with its multiplier or number, and a mark if only the first try brings
// it.
class StageBonusUnit : public Component {
public:
    void Show(int32_t itemId, const Text& num, bool isFirst);
    void Drop(); // drops the card out of the dialog, because the player has missed the bonus
    void Hide() { GetSceneObject()->SetActive(false); }

private:
    Ref<RectTransform> Card;
    Ref<Image> Icon;
    Ref<Label> Num;
    Ref<SceneObject> First;
    DESCRIBED(StageBonusUnit);
};
