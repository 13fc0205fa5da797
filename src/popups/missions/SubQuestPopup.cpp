/*
 * Shows the open side quests one page at a time and returns the stage that the player picks. Each
 * page is computed afresh from the save by OpenIn, which both the list and the notice marks use,
 * so a quest sits on the one page that TabOf gives it. Switching pages rebuilds the rows, and a
 * row reports its choice through Choose, which stores it and closes the dialog. What is new is
 * cleared when a page is left and, for all pages, on closing, after which the save is written.
 */
#include "popups/missions/SubQuestPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "popups/items/LoseTicketSubQuestPopup.h"
#include "popups/missions/SubQuestUnitController.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "session/ServiceState.h"

DESCRIBE(SubQuestPopup::TabDispData, FIELD(Selected), FIELD(Notice));
COMPONENT(SubQuestPopup, BASE(PopupBase), FIELD(Tabs), FIELD(Unit), FIELD(Contents), FIELD(Scroll),
          FIELD(TextUndefined), FIELD(TextOpens), FIELD(TextTicket), FIELD(TextTicketNum), OPERATION(OnClickedTab),
          OPERATION(OnClick_TicketInfo));

static Data::UserData& Save() { return *Data::UserData::Instance(); }

Task<SubQuestPopup::Choice> SubQuestPopup::Show(int32_t selected) {
    const auto fill = [selected](const Ref<SubQuestPopup>& popup) { popup->InitPopup(selected); };
    const Ref<SubQuestPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<SubQuestPopup>(PopupManager::CloseType::Close, fill);
    // The choice is read from the closed dialog; without one, the result has a null set and stage
    // -1.
    co_return closed ? closed->m_Choice : Choice{};
}

void SubQuestPopup::InitPopup(int32_t selected) {
    m_Choice = {};
    CurrentTab = TAB_TYPE::MEWKIN;
    // If the wanted quest isn't open, the first page with entries is taken in tab order. If all
    // are empty, the first page stays.
    if (Save().mSubQuest->IsOpen(selected)) {
        CurrentTab = TabOf(selected);
    } else {
        for (int32_t tab = 0; tab < Tabs.Count(); ++tab)
            if (!OpenIn(TAB_TYPE(tab)).IsEmpty()) {
                CurrentTab = TAB_TYPE(tab);
                break;
            }
    }
    ShowList(selected);
}

void SubQuestPopup::OnClickedTab(int32_t tab) {
    // After a choice the dialog is closing, so its page must not change any more.
    if (TAB_TYPE(tab) == CurrentTab || m_Choice.Set) return;
    // The old page is marked as seen only on leaving it. Its rows read their marks in Setup, so
    // they could show what was new until now.
    LookAt(CurrentTab);
    CurrentTab = TAB_TYPE(tab);
    ShowList(-1);
}

void SubQuestPopup::ShowList(int32_t selected) {
    // Takes the old rows out of m_Rows before destroying them, so that the member holds only the
    // rows added below.
    for (const Ref<SubQuestUnitController>& row : std::exchange(m_Rows, {}))
        if (row) Destroy(row->GetSceneObject());
    const List<int32_t> ids = OpenIn(CurrentTab);
    for (const int32_t id : ids) {
        m_Rows.Add(Instantiate(Unit, Contents));
        m_Rows.Last()->GetSceneObject()->SetActive(true);
        m_Rows.Last()->Setup(id, {this, &SubQuestPopup::Choose});
    }
    TextUndefined->SetActive(ids.IsEmpty());
    // The table is searched only for an empty page. A result of 0 leaves the label blank.
    const int32_t stage = ids.IsEmpty() ? StageThatOpens(CurrentTab) : 0;
    TextOpens->SetText(stage ? Format(LocalizeManager::GetWording("SUBQUESTPOPUP_OPENS"), stage) : "");
    for (int32_t tab = 0; tab < Tabs.Count(); ++tab) Tabs[tab].Selected->SetActive(TAB_TYPE(tab) == CurrentTab);
    UpdateNotice();
    // An id that isn't on this page, such as the -1 from OnClickedTab, has the index -1 and is
    // raised to 0, the first row.
    StartRoutine(ScrollTo(std::max(ids.IndexOf(selected), 0), ids.Count()));
}

// Waits a frame, since the list has its final height only then.
Routine SubQuestPopup::ScrollTo(int32_t row, int32_t rows) {
    co_await Frame();
    // Position 1 is the top and 0 the bottom. With 5 rows, row 1 gives 1 - 1/4 = 0.75. Fewer than
    // two rows would divide by zero or less, so they stay at the top.
    Scroll->SetVerticalPosition(rows < 2 ? 1 : 1 - static_cast<float>(row) / static_cast<float>(rows - 1));
}

void SubQuestPopup::Choose(const Shared<SubQuestData::Set>& set, int32_t stageId) {
    // Only the first choice counts, even if another row is tapped while the dialog closes.
    if (m_Choice.Set) return;
    m_Choice = {set, stageId};
    Close();
}

void SubQuestPopup::Close(bool muteSe) {
    // Also covers pages that the player hasn't opened. It must come before saving, or the marks
    // would be missing from the saved data.
    for (int32_t tab = 0; tab < Tabs.Count(); ++tab) LookAt(TAB_TYPE(tab));
    // The home's mark counts quests that no page lists while the game is offline, too.
    for (const auto& [id, tour] : Save().mSubQuest->MaterialTourClearedInfos) tour->IsNew = false;
    Save().SaveSubQuestData();
    PopupBase::Close(muteSe);
}

void SubQuestPopup::OnClick_TicketInfo() {
    const auto buy = []() -> Task<> { co_await LoseTicketSubQuestPopup::Show(); };
    StartTask(this, buy());
}

void SubQuestPopup::OnUpdate() {
    constexpr int32_t Full = 5;
    const Data::User::Item& items = *Save().mItem;
    TextTicketNum->SetText(ToText(items.Ticket()));
    // With 4 tickets the label counts down to the next one; from 5 on it shows the wording for a
    // full stock.
    TextTicket->SetText(items.Ticket() >= Full ? LocalizeManager::GetWording("COMMON_HEADER_FULL_HEART")
                                               : DateTimeUtil::RemainTimeMsg(items.GetTicketRecoverSec2()).Message);
}

// --- What is new

void SubQuestPopup::UpdateNotice() {
    for (int32_t tab = 0; tab < Tabs.Count(); ++tab)
        Tabs[tab].Notice->SetActive(TAB_TYPE(tab) != CurrentTab && OpenIn(TAB_TYPE(tab)).Find(IsNew));
}

bool SubQuestPopup::IsNew(int32_t id) { return Save().mSubQuest->IsNew(id) || Save().mSubQuest->IsNewMaterialTour(id); }

void SubQuestPopup::LookAt(TAB_TYPE tab) {
    for (const int32_t id : OpenIn(tab)) {
        Save().mSubQuest->SetIsNew(id);
        Save().mSubQuest->SetIsNewMaterialTour(id);
    }
}

// --- The pages

SubQuestPopup::TAB_TYPE SubQuestPopup::TabOf(int32_t id) {
    const Data::User::SubQuest& quests = *Save().mSubQuest;
    // The order decides: a section with a chain wins over the other kinds, and an id that matches
    // none of the tests falls to MATERIAL.
    return quests.GetUnitPerSection(id) ? TAB_TYPE::MEWKIN
           : quests.IsMonster(id)       ? TAB_TYPE::MONSTER
           : quests.IsLimited(id)       ? TAB_TYPE::LIMITED
                                        : TAB_TYPE::MATERIAL;
}

List<int32_t> SubQuestPopup::OpenIn(TAB_TYPE tab) {
    const Data::User::SubQuest& quests = *Save().mSubQuest;
    auto ids = List<int32_t>::Empty();
    // The server's date decides how many tries are left.
    if (tab == TAB_TYPE::LIMITED && GetService().OfflineMode) return ids;
    // Both maps pass through the same filter, so closed quests and those of other pages are
    // dropped.
    const auto add = [&](int32_t id) {
        if (quests.IsOpen(id) && TabOf(id) == tab) ids.Add(id);
    };
    for (const auto& [id, chain] : quests.ClearedInfos) add(id);
    for (const auto& [id, tour] : quests.MaterialTourClearedInfos) add(id);
    ids.Sort([&](int32_t a, int32_t b) { return quests.GetSubQuestSortNum(a) < quests.GetSubQuestSortNum(b); });
    return ids;
}

int32_t SubQuestPopup::StageThatOpens(TAB_TYPE tab) {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    int32_t first = 0;
    if (!table) return first;
    for (const Shared<SubQuestData::Set>& set : table->setlist) {
        // Only tours of this page that are still closed can answer which stage opens something
        // next.
        if (!set->IsTour() || TabOf(set->setid) != tab || Save().mSubQuest->IsOpen(set->setid)) continue;
        // A key that isn't a number becomes 0 and is skipped below.
        const int32_t stage = Parse<int32_t>(set->releasekey).ValueOr(0);
        // Keeps the smallest stage; 0 in "first" means none yet. The keys "40", "abc" and "25"
        // give 40, then 40, then 25.
        if (stage > 0 && (!first || stage < first)) first = stage;
    }
    return first;
}
