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
    struct Story {
        int32_t Id = 0;
        Text Title;
    };
    static List<Story> ToldStories(); // the island stories that the player can watch again, in order

    // Calls "clicked" when the player chooses a story, just before it begins. The list starts with the story "watched",
    // if it has that.
    void Setup(const Callback<>& clicked, const Ref<SnapScrollRect>& pages, int32_t watched);

private:
    Ref<StorySelectBannerVerticalViewController> VertiacalViewController;
    DESCRIBED(StoryChapterPanelController);
};
