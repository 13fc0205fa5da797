/*
 * Shows the story list in a loop: the list closes when a story is chosen, Show waits until that
 * story has ended, and then opens the list again at it. Choose and Show communicate through
 * m_HasChosen, which tells a choice from a plain closing.
 */
#include "guide/stories/StoryChapterListController.h"

#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "guide/stories/StoryChapterPanelController.h"
#include "guide/stories/StoryDemoManager.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/lists/SnapScrollRect.h"

COMPONENT(StoryChapterListController, BASE(PopupBase), FIELD(StoryChapterPanelTemplate), FIELD(ScrollRect),
          FIELD(Content));

Task<> StoryChapterListController::Show() {
    int32_t watched = -1;
    for (;;) {
        const auto fill = [watched](const Ref<StoryChapterListController>& list) { list->Setup(watched); };
        const auto closed = co_await PopupManager::Instance()->ShowAndWait<StoryChapterListController>(
            "StoryChapterList", PopupManager::CloseType::Close, fill);
        if (!closed || !closed->m_HasChosen) co_return;
        const Ref<StoryDemoManager> stories = StoryDemoManager::Instance();
        // Also ends the wait if the story manager no longer exists.
        co_await Until([=] { return !stories || !stories->IsPlaying(); });
        if (stories) watched = stories->StoryId;
    }
}

void StoryChapterListController::Setup(int32_t watched) {
    // The dialog is used again, so a choice from the last round would make Show continue after the
    // player closes the list.
    m_HasChosen = false;
    if (StoryChapterPanelControllerList.IsEmpty()) { // the dialog is used again
        const Ref<SceneObject> page = Instantiate(StoryChapterPanelTemplate, Content->GetTransform());
        page->SetActive(true);
        StoryChapterPanelControllerList.Add(page->GetComponent<StoryChapterPanelController>());
    }
    for (const auto& page : StoryChapterPanelControllerList)
        page->Setup({this, &StoryChapterListController::Choose}, ScrollRect, watched);
    ScrollRect->SetPageNum({StoryChapterPanelControllerList.Count(), 0});
}

void StoryChapterListController::Choose() {
    // Must be set before closing, since Show reads it once the dialog has closed.
    m_HasChosen = true;
    Close();
}
