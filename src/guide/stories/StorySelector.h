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

// Shows up to three pictures for the designs of a building, of which the player taps one.
class StorySelector : public Component {
public:
    using SELECT_KIND = Define::Story::SELECT_KIND;

    // Loads the pictures. Each line names a sprite, and an item whose icon lies on it.
    Task<> InitSelector(List<Nullable<StoryLine>> pictures);
    Routine FocusSelected(SELECT_KIND chosen); // fades out the others, and enlarges the chosen one
    void ClearSelector();

private:
    Ref<RectTransform> ImageParent;
    Ref<SceneObject> Caption;
    List<Ref<SceneObject>> Frames = List<Ref<SceneObject>>::Empty(); // the buttons of the three pictures
    List<Ref<Image>> Images = List<Ref<Image>>::Empty(), AuthorImages = Images;
    Ref<Image> SelectedImage;
    DESCRIBED(StorySelector);
};
