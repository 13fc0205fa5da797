#include "popups/companions/RireRankPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/island/IslandMenuBook.h"
#include "save/UserData.h"
#include "save/puzzle/RirePower.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(RireRankPopup, BASE(PopupBase), FIELD(Book), FIELD(MyRirePowerText), FIELD(RankText), FIELD(Cat),
          OPERATION(OnClickHelp));

static const Data::User::RirePower& Power() { return *Data::UserData::Instance()->RirePower; }

Task<> RireRankPopup::Show() {
    const auto fill = [](const Ref<RireRankPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<RireRankPopup>(PopupManager::CloseType::Hide, fill);
}

void RireRankPopup::InitPopup() {
    MyRirePowerText->SetText(ToText(Power().TotalCurrentPoint()));
    RankText->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("RIREPOWER_RANK"), Power().CurrentRank()));
    OnOpen.Append(this, [this] { UiHooks::ShowMyMewkin(Cat, "pawmo_05_040_charamake_loop"); });
    Book->Show(ListRanks(), Power().CurrentRank() + 1);
}

// What comes after the last one is not known yet.
IslandMenuPages::Rows RireRankPopup::ListRanks() const {
    auto rows = IslandMenuPages::Rows::Empty();
    const Shared<RirePowerData> table = GetTables().RirePowerMasterData;
    if (!table) return rows;
    const int32_t points = Power().TotalCurrentPoint(), present = Power().CurrentRank();
    const auto add = [&](int32_t rank, const Text& picture) {
        rows.Add(New<IslandMenuRow>());
        rows.Last()->Id = rows.Last()->Num = rank;
        rows.Last()->Icon = {"IconRirePowerSkillAtlas", picture};
        return rows.Last();
    };
    for (const auto& rank : table->MasterRankTable->RankTableDataList) {
        const auto skill = table->MasterRankSkillTable->GetDataFromDictWithReleaseRank(rank->rank);
        const auto row = add(rank->rank, skill ? skill->skill_thumb_name : Text("rirePowerSkill_99999"));
        row->IsOpen = rank->rank <= present;
        if (skill) {
            row->Title = LocalizeManager::GetWording(skill->skill_name_key);
            row->Detail = LocalizeManager::GetWording(skill->skill_detail_key);
        }
        if (row->IsOpen) continue;
        row->Have = points;
        row->Need = rank->exp;
    }
    const auto next = add(rows.IsEmpty() ? 1 : rows.Last()->Id + 1, "rirePowerSkill_99999");
    next->Num = -1;
    next->Title = LocalizeManager::GetWording("RIREPOWER_COMINGSOON_1");
    next->Detail = LocalizeManager::GetWording("RIREPOWER_COMINGSOON_2");
    return rows;
}

void RireRankPopup::OnClickHelp() {
    WebViewDialog::Show(Define::Common::RirePowerHelpURL(), LocalizeManager::GetWording("COMMON_HELP"));
}
