#pragma once

#include "events/ranking/SPRankingVerticalViewData.h"
#include "ui/lists/TableViewCellBase.h"

namespace engine {
class Label;
class RawImage;
} // namespace engine

// A player of a ranking: on a crate, as a whole cat, or in a row, with a portrait.
class SpRankingUnitController : public TableViewCellBase<SPRankingVerticalViewData> {
public:
    void UpdateItemData(const Shared<SPRankingVerticalViewData>& row) override;
    void OnClickAvatarIcon();

private:
    void ShowLook() const;
    void ShowActivity() const;

    Ref<engine::Label> TextRank, TextName, TextScore, RirePower, TextUserActivity;
    Ref<SceneObject> DispMine, UserActivityRoot;
    Ref<SceneObject> Cat;             // of a crate
    Ref<engine::RawImage> AvatarIcon; // of a row
    List<Ref<SceneObject>> MastersRanks = List<Ref<SceneObject>>::Empty();
    Shared<SPRankingVerticalViewData> m_Row;
    DESCRIBED(SpRankingUnitController);
};
