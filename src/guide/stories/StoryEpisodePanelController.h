#pragma once

#include "engine/async/Callback.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Label;
}

struct TableStorySelectBannerViewData {
    int32_t StoryId = 0;
    Text Title;
    Callback<> ClickAction;
};

// A banner in the list of island stories. A tap plays the story again.
class StoryEpisodePanelController : public TableViewCellBase<TableStorySelectBannerViewData> {
public:
    void UpdateItemData(const Shared<TableStorySelectBannerViewData>& row) override;
    void OnClickBanner();

private:
    int32_t Id = 0;
    Ref<Label> m_Text;
    Callback<> OnClickCallback;
    DESCRIBED(StoryEpisodePanelController);
};
