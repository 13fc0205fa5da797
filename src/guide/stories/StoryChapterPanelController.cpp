#include "guide/stories/StoryChapterPanelController.h"

#include "ui/lists/ScrollViewChildScrollRect.h"
#include "ui/lists/SnapScrollRect.h"

COMPONENT(StorySelectBannerVerticalViewController, BASE(ViewBaseController));
COMPONENT(StoryChapterPanelController, FIELD(VertiacalViewController));

void StoryChapterPanelController::Setup(const Callback<>& clicked, const Callback<>& ended,
                                        const Ref<SnapScrollRect>& pages) {
    if (const auto child = VertiacalViewController->GetComponent<ScrollViewChildScrollRect>())
        child->ParentScrollRect = pages;
    VertiacalViewController->ClearData();
    for (int32_t id = 0; id < Episodes; ++id)
        VertiacalViewController->AddData(New<TableStorySelectBannerViewData>(id, clicked, ended));
    VertiacalViewController->UpdateView();
    VertiacalViewController->SetScrollPosition(0);
}
