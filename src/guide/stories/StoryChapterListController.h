#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/SceneObject.h"

class SnapScrollRect;
class StoryChapterPanelController;

// The stories of the island, to be told again: pages of banners.
class StoryChapterListController : public Component {
public:
    static constexpr int32_t Chapters = 10;

    Callback<> CloseCallback;

    // The second call comes when a story that was chosen has ended.
    void Setup(const Callback<>& clicked, const Callback<>& ended);
    void OnClick_Close();

private:
    Ref<SceneObject> StoryChapterPanelTemplate, Content;
    Ref<SnapScrollRect> ScrollRect;
    List<Ref<StoryChapterPanelController>> StoryChapterPanelControllerList =
        List<Ref<StoryChapterPanelController>>::Empty();
    DESCRIBED(StoryChapterListController);
};
