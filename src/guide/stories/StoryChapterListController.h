#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/SceneObject.h"

class SnapScrollRect;
class StoryChapterPanelController;

// The list of island stories, which the player can watch again: pages of banners.
class StoryChapterListController : public Component {
public:
    static constexpr int32_t Chapters = 10;

    Callback<> CloseCallback;

    // Fills the list. "clicked" is called when a story is chosen, and "ended" when it is over.
    void Setup(const Callback<>& clicked, const Callback<>& ended);
    void OnClick_Close();

private:
    Ref<SceneObject> StoryChapterPanelTemplate, Content;
    Ref<SnapScrollRect> ScrollRect;
    List<Ref<StoryChapterPanelController>> StoryChapterPanelControllerList =
        List<Ref<StoryChapterPanelController>>::Empty();
    DESCRIBED(StoryChapterListController);
};
