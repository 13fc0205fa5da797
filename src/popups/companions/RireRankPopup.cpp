/*
 * Builds one row per rank from the design table and the player's points, and shows the details of
 * the selected row beside the list. InitPopup fills the list, picks the first selection and
 * scrolls to it. After that, a tapped cell calls Select through the action stored in its row. The
 * list and the dialog share the row objects, so a selection is made by changing the flags in the
 * rows and then refreshing the cells.
 */
#include "popups/companions/RireRankPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/companions/RireRankUpPopup.h"
#include "popups/companions/RireRankVerticalViewController.h"
#include "save/UserData.h"
#include "save/puzzle/RirePower.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(RireRankPopup, BASE(PopupBase), FIELD(Ranks), FIELD(MyRirePowerText), FIELD(RankText),
          FIELD(SelectedRankText), FIELD(SelectedSkillNameText), FIELD(SelectedSkillDetailText), FIELD(GaugeText),
          FIELD(MyRankImage), FIELD(SelectedRankImage), FIELD(SelectedSkillImage), FIELD(GaugeImage), FIELD(Cat),
          FIELD(Gauge), OPERATION(OnClickHelp));

using enum RireRankVerticalViewData::DispType;

namespace {

const Data::User::RirePower& Power() { return *Data::UserData::Instance()->RirePower; }
// Rows without a skill have no wording key, so an empty key gives an empty text instead of a
// lookup.
Text Wording(const Text& key) { return key.IsEmpty() ? Text("") : LocalizeManager::GetWording(key); }
Text RankName(int32_t rank) { return StringUtils::SafeFormat(LocalizeManager::GetWording("RIREPOWER_RANK"), rank); }

} // namespace

Task<> RireRankPopup::Show() {
    const auto fill = [](const Ref<RireRankPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<RireRankPopup>(PopupManager::CloseType::Hide, fill);
}

void RireRankPopup::InitPopup() {
    const int32_t rank = Power().CurrentRank();
    const List<Shared<Row>> rows = ListRanks();
    MyRirePowerText->SetText(ToText(Power().TotalCurrentPoint()));
    RankText->SetText(RankName(rank));
    // A player at rank 0 has no badge, so no row may match then.
    const auto* mine = rows.Find([=](const Shared<Row>& row) { return row->Rank == rank && rank > 0; });
    MyRankImage->GetSceneObject()->SetActive(mine != nullptr);
    const auto show = [this](const Shared<Sprite>& badge) { MyRankImage->SetSprite(badge); };
    if (mine) ItemHelper::GetIconSprite({"HudRirePowerAtlas", (*mine)->RankIconName}, {this, show});
    OnOpen.Append(this, [this] { UiHooks::ShowMyMewkin(Cat, "pawmo_05_040_charamake_loop"); });
    // Clears the list first, so that rows from an earlier filling don't stay next to the new ones.
    Ranks->ClearData();
    Ranks->AddDataList(rows);
    const auto* selected = rows.Find([](const Shared<Row>& row) { return row->IsSelected; });
    // The list has at least the entry for future ranks, so First is valid even without a table.
    ShowSelected(selected ? *selected : rows.First());
    // Must follow ShowSelected, which sets m_Selected.
    StartRoutine(ScrollTo(m_Selected->Rank));
}

// Returns the ranks from the highest to the lowest, below an entry for future ones.
List<Shared<RireRankPopup::Row>> RireRankPopup::ListRanks() {
    auto rows = List<Shared<Row>>::Empty();
    const Callback<int32_t> select = {this, &RireRankPopup::Select};
    rows.Add(New<Row>(Row{.SkillIconName = "rirePowerSkillIcon_99999",
                          .SkillThumbName = "rirePowerSkill_99999",
                          .Type = ComingSoon,
                          .SkillNameWordingKey = "RIREPOWER_COMINGSOON_1",
                          .SkillDetail = Wording("RIREPOWER_COMINGSOON_2"),
                          .OnClickedAction = select}));
    const Shared<RirePowerData> table = GetTables().RirePowerMasterData;
    if (!table) return rows;
    const auto& ranks = table->MasterRankTable->RankTableDataDict;
    const int32_t present = Power().CurrentRank();
    // Runs backwards through the table and doesn't sort, so the order of the list relies on the
    // table being in ascending order.
    for (int32_t i = ranks.Count() - 1; i >= 0; --i) {
        const bool isLast = i == ranks.Count() - 1;
        const auto& rank = ranks.At(i).Value;
        const auto row = rows.Add(New<Row>(
            Row{.Rank = rank->rank, .Point = rank->exp, .RankIconName = rank->icon_name, .OnClickedAction = select}));
        row->IsNext = !isLast && row->Rank == present + 1;
        // With ranks up to 50 and a player at rank 12, row 13 is marked as next and selected. At
        // rank 50 there is no next rank, and row 50 itself is selected.
        row->IsSelected = isLast ? present >= row->Rank : row->IsNext;
        const auto skill = table->MasterRankSkillTable->GetDataFromDictWithReleaseRank(row->Rank);
        // The row is already in the list. Without a skill it keeps only its rank, points and
        // badge, and its default type.
        if (!skill) continue;
        // The present rank itself counts as acquired.
        row->Type = row->Rank > present ? UnAcquire : Acquire;
        row->SkillIconName = skill->skill_icon_name;
        row->SkillThumbName = skill->skill_thumb_name;
        row->SkillNameWordingKey = skill->skill_name_key;
        // Uses the same helpers as the rank-up dialog, so both describe a skill in the same words.
        row->SkillDetail = RireRankUpPopup::DetailOf(*skill, RireRankUpPopup::RewardsOf(*skill));
    }
    return rows;
}

// Waits a frame, since the list has its final size only then.
Routine RireRankPopup::ScrollTo(int32_t rank) {
    Ranks->UpdateView();
    co_await Frame();
    Ranks->ChangeIndex(rank);
}

// Called by the cells with the rank of their row. Goes through all rows, since the old selection
// must be cleared as well, and refreshes the cells only when all flags are right.
void RireRankPopup::Select(int32_t rank) {
    if (!IsPlayable()) return;
    for (const Shared<Row>& row : Ranks->GetItemListData()) {
        row->IsSelected = row->Rank == rank;
        if (row->IsSelected) ShowSelected(row);
    }
    Ranks->UpdateItemDisp();
}

void RireRankPopup::ShowSelected(const Shared<Row>& row) {
    // Must be set before the pictures are requested, because their callbacks compare against it
    // and drop pictures for any other row.
    m_Selected = row;
    SelectedRankText->SetText(row->Type == ComingSoon ? Text("") : RankName(row->Rank));
    SelectedSkillNameText->SetText(Wording(row->SkillNameWordingKey));
    SelectedSkillDetailText->SetText(row->SkillDetail);
    const int32_t points = Power().TotalCurrentPoint();
    Gauge->SetActive(row->Point > points);
    GaugeText->SetText(Format("{0} / {1}", points, row->Point));
    // With 300 of 400 points the text is "300 / 400" and the gauge is filled to 0.75. A row that
    // needs no points counts as full, which also avoids a division by zero.
    GaugeImage->SetFillAmount(row->Point > 0 ? static_cast<float>(points) / static_cast<float>(row->Point) : 1);
    const auto show = [=, this](const Ref<Image>& place, const char* atlas, const Text& name) {
        // Hides the picture of the previous selection until the new one arrives. If the row names
        // no picture, the place stays hidden.
        place->SetEnabled(false);
        const auto take = [=, this](const Shared<Sprite>& picture) {
            if (m_Selected != row) return; // the player has selected another rank meanwhile
            place->SetSprite(picture);
            place->SetEnabled(true);
        };
        if (!name.IsEmpty()) ItemHelper::GetIconSprite({atlas, name}, {this, take});
    };
    show(SelectedSkillImage, "IconRirePowerSkillAtlas", row->SkillThumbName);
    show(SelectedRankImage, "HudRirePowerAtlas", row->RankIconName);
}

void RireRankPopup::OnClickHelp() {
    WebViewDialog::Show(Define::Common::RirePowerHelpURL(), LocalizeManager::GetWording("COMMON_HELP"));
}
