#pragma once

#include "core/define/Story.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "guide/stories/StoryLine.h"

namespace engine {
class CanvasGroup;
class Image;
} // namespace engine

// Up to three pictures, of which the player taps one: the designs of a building.
class StorySelector : public Component {
public:
    using SELECT_KIND = Define::Story::SELECT_KIND;

    // A picture's line names its sprite, and the item whose icon lies on it.
    Task<> InitSelector(List<Nullable<StoryLine>> pictures);
    Routine FocusSelected(SELECT_KIND chosen); // the others go, and it comes forward
    void ClearSelector();

private:
    Ref<RectTransform> ImageParent;
    Ref<SceneObject> Caption;
    List<Ref<SceneObject>> Frames = List<Ref<SceneObject>>::Empty(); // the buttons of the three
    List<Ref<Image>> Images = List<Ref<Image>>::Empty(), AuthorImages = Images;
    Ref<Image> SelectedImage;
    DESCRIBED(StorySelector);
};
