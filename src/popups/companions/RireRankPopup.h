#pragma once

#include "engine/async/Task.h"
#include "popups/companions/RireRankVerticalViewData.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RireRankVerticalViewController;

// Lists the ranks of the player's cat power, and the skill that each rank unlocks.
class RireRankPopup : public PopupBase {
public:
    static Task<> Show();

private:
    using Row = RireRankVerticalViewData;

    void InitPopup();
    List<Shared<Row>> ListRanks();
    Routine ScrollTo(int32_t rank);
    void Select(int32_t rank);
    void ShowSelected(const Shared<Row>& row);
    void OnClickHelp();

    Ref<RireRankVerticalViewController> Ranks;
    Ref<Label> MyRirePowerText, RankText, SelectedRankText, SelectedSkillNameText, SelectedSkillDetailText, GaugeText;
    Ref<Image> MyRankImage, SelectedRankImage, SelectedSkillImage, GaugeImage;
    Ref<SceneObject> Cat, Gauge; // Gauge shows the progress to the selected rank, unless it has been reached
    Shared<Row> m_Selected;
    DESCRIBED(RireRankPopup);
};
