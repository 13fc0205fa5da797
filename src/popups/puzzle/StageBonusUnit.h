#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class RectTransform;
} // namespace engine

// What an event adds to a stage: an item, by how much, and a mark that only the first try brings it.
class StageBonusUnit : public Component {
public:
    void Show(int32_t itemId, const Text& num, bool isFirst);
    void Drop(); // the player is too late for it, and sees it fall out of the dialog
    void Hide() { GetSceneObject()->SetActive(false); }

private:
    Ref<RectTransform> Card;
    Ref<Image> Icon;
    Ref<Label> Num;
    Ref<SceneObject> First;
    DESCRIBED(StageBonusUnit);
};
