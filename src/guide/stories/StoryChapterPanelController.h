#pragma once

#include "guide/stories/StoryEpisodePanelController.h"
#include "ui/lists/TableViewController.h"

class SnapScrollRect;

class StorySelectBannerVerticalViewController : public VerticalViewController<TableStorySelectBannerViewData> {
    DESCRIBED(StorySelectBannerVerticalViewController);
};

// A page in the list of island stories.
class StoryChapterPanelController : public Component {
public:
    static constexpr int32_t Episodes = 12;

    void Setup(const Callback<>& clicked, const Callback<>& ended, const Ref<SnapScrollRect>& pages);

private:
    Ref<StorySelectBannerVerticalViewController> VertiacalViewController;
    DESCRIBED(StoryChapterPanelController);
};
