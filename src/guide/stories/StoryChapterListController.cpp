#include "guide/stories/StoryChapterListController.h"

#include "engine/objects/Instantiate.h"
#include "guide/stories/StoryChapterPanelController.h"
#include "ui/lists/SnapScrollRect.h"

COMPONENT(StoryChapterListController, FIELD(StoryChapterPanelTemplate), FIELD(ScrollRect), FIELD(Content),
          OPERATION(OnClick_Close));

void StoryChapterListController::Setup(const Callback<>& clicked, const Callback<>& ended) {
    for (int32_t i = 0; i < Chapters; ++i) {
        const Ref<SceneObject> page = Instantiate(StoryChapterPanelTemplate, Content->GetTransform());
        page->SetActive(true);
        StoryChapterPanelControllerList.Add(page->GetComponent<StoryChapterPanelController>());
    }
    for (const auto& page : StoryChapterPanelControllerList) page->Setup(clicked, ended, ScrollRect);
    ScrollRect->SetPageNum({StoryChapterPanelControllerList.Count(), 0});
}

void StoryChapterListController::OnClick_Close() {
    CloseCallback();
    Destroy(GetSceneObject());
}
