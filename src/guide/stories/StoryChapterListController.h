#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class SnapScrollRect;
class StoryChapterPanelController;

// The list of the island stories whose step the player has passed. The player can watch them again.
class StoryChapterListController : public PopupBase {
public:
    // Shows the list until the player closes it. It closes for each chosen story, and returns after it.
    static Task<> Show();

private:
    void Setup(int32_t watched); // the last story that the player has watched here, or -1
    void Choose();

    Ref<SceneObject> StoryChapterPanelTemplate, Content;
    Ref<SnapScrollRect> ScrollRect;
    List<Ref<StoryChapterPanelController>> StoryChapterPanelControllerList =
        List<Ref<StoryChapterPanelController>>::Empty();
    bool m_HasChosen = false;
    DESCRIBED(StoryChapterListController);
};
