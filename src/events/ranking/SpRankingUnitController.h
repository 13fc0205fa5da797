#pragma once

#include "events/ranking/SPRankingVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Label;
class RawImage;
} // namespace engine

// A player of a ranking, shown as a whole cat on a crate, or with a portrait in a row.
class SpRankingUnitController : public TableViewCellBase<SPRankingVerticalViewData> {
public:
    void UpdateItemData(const Shared<SPRankingVerticalViewData>& row) override;
    void OnClickAvatarIcon();

private:
    void ShowLook() const;
    void ShowActivity() const;

    Ref<engine::Label> TextRank, TextName, TextScore, RirePower, TextUserActivity;
    Ref<SceneObject> DispMine, UserActivityRoot;
    Ref<SceneObject> Cat;             // used on a crate
    Ref<engine::RawImage> AvatarIcon; // used in a row
    List<Ref<SceneObject>> MastersRanks = List<Ref<SceneObject>>::Empty();
    Shared<SPRankingVerticalViewData> m_Row;
    DESCRIBED(SpRankingUnitController);
};
