/*
 * Builds the list of clothes for the open tab and handles what the player does to its rows,
 * filters and layout. InitMenuScroll is the one way to rebuild: it gets the rows from ListRows,
 * which asks IsListed about each piece in the table, and hands them to the layout that m_View
 * selects. Taps come back through the callback in each row to OnAct, which tries a piece on,
 * starts a purchase or changes the bookmarks. The tab, the two filters and the layout index are
 * shared state, and the list follows a change to them only after InitMenuScroll has run again.
 */
#include "analytics/IslandLogs.h"
#include "assets/LocalizeManager.h"
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "characters/ClothesKind.h"
#include "core/define/IslandTutorialData.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/companions/DressUpItemListVerticalViewController.h"
#include "popups/companions/DressUpPopupController.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Option.h"
#include "save/player/Player.h"
#include "ui/buttons/TavroButton.h"
#include "ui/header/HeaderCounter.h"

#include <algorithm>
#include <tuple>

// The list of clothes in the wardrobe.

using namespace Extensions;
using Shop = MyMewkinClothesData::EnumGetShopType;

static Data::UserData& Save() { return *Data::UserData::Instance(); }

// Clothes that the player doesn't own are listed only if they can be bought here at the moment.
bool DressUpPopupController::IsListed(const Clothes& clothes) const {
    const auto shop = static_cast<Shop>(clothes.getshoptype);
    const bool isOwned = Save().mItem->HasDressUpItem(clothes.itemid);
    // Tested before ownership, so a piece with shop type NONE stays out even if the player has it.
    if (shop == Shop::NONE || clothes.itemid == 0) return false;
    if (m_IsOnlyMarked && !Save().mDressUp->BookMarkDressItemIdList.Contains(clothes.itemid)) return false;
    // Owned clothes skip the shop checks below and so stay listed when they are no longer sold.
    // With the filter for owned clothes, or for a new player, nothing else is listed.
    if (isOwned || m_IsOnlyOwned || m_IsFirstFlow) return isOwned;
    // Event clothes count as sold only with a price that isn't in jewels. Those of the dress shop
    // need no price.
    const bool isSold =
        shop == Shop::DRESS_SHOP || (shop == Shop::EVENT && !clothes.IsCostJewel() && clothes.price != 0);
    const bool isMaterial = ItemHelper::IsIslandMaterialItem(clothes.currencytype);
    if (!isSold || (isMaterial && !Save().mItem->HasIslandMaterialItem(clothes.currencytype))) return false;
    // The release level is compared with the stage number that is displayed, not with the stage
    // id. With releaselv 20, a latest stage displayed as 19 hides the piece and one displayed as
    // 20 lists it.
    const int32_t cleared = Save().mPlayer->mLatestClearStageID;
    return clothes.releaselv == 0 || cleared < 1 || StageIDHelper::StageIDToDisplayID(cleared) >= clothes.releaselv;
}

List<Shared<DressUpPopupController::Row>> DressUpPopupController::ListRows(int32_t selected) {
    std::vector<Shared<Row>> rows;
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const int32_t type = static_cast<int32_t>(m_Tab);
    // IsListed drops id 0, so such a selection would highlight no row. The kind's NoItem takes its
    // place.
    if (selected <= 0) // 0 is the look that the cat had at first
        if (const ClothesKind* kind = ClothesKind::Find(m_Tab)) selected = kind->NoItem;
    const MyMewkinClothesData::Clothes* all = table ? table->GetMyMewkinClothesInfoDict(type) : nullptr;
    if (all)
        for (const auto& [id, clothes] : *all) {
            if (!IsListed(*clothes)) continue;
            const auto row = New<Row>();
            row->ClothesType = type;
            row->ItemId = id;
            row->SortId = clothes->pictsortid;
            row->IsSelect = id == selected;
            row->HasBookMark = !m_IsFirstFlow;
            row->OnAct = {this, [this](int32_t itemId, Row::Act act) { OnAct(itemId, act); }};
            rows.push_back(row);
        }
    // Tuples compare from left to right and false comes before true, so clothes still to be bought
    // lead: an unowned piece with SortId 90 stands above an owned one with SortId 10. The item id
    // settles equal SortIds, since this sort doesn't keep the order of equal rows.
    const auto order = [](const Shared<Row>& row) {
        return std::tuple(Save().mItem->HasDressUpItem(row->ItemId), row->SortId, row->ItemId);
    };
    std::ranges::sort(rows, {}, order);
    auto list = List<Shared<Row>>::Empty();
    for (const Shared<Row>& row : rows) list.Add(row);
    return list;
}

// With isTryingOn the highlight follows what the model has on, which may be unpaid. Otherwise, or
// while there is no model, it follows the saved clothes.
void DressUpPopupController::InitMenuScroll(bool isTryingOn) {
    if (!isTryingOn) Materials->GetSceneObject()->SetActive(false);
    const Ref<AvatarController> cat = Picture->Avatar();
    const List<Shared<Row>> rows = ListRows(isTryingOn && cat ? cat->Dress.ItemAt(m_Tab) : WornItem(m_Tab));
    for (int32_t i = 0; i < Lists.Count(); ++i) Lists[i]->GetSceneObject()->SetActive(i == m_View);
    // An empty list gets this notice only under the bookmark filter.
    SafeSetActive(BlockBookmarkEmpty, rows.IsEmpty() && m_IsOnlyMarked);
    Shown()->SetItemDataList(rows, true);
    Shown()->ChangeIndex();
    ShowFilters();
}

void DressUpPopupController::ShowFilters() {
    SafeSetActive(OwneFilterMark, m_IsOnlyOwned);
    SafeSetActive(BookMarkFilterMark, m_IsOnlyMarked);
    // The two filter buttons switch each other off, so the order of this test doesn't hide a
    // second active filter.
    const char* said = m_IsOnlyOwned ? "DRESSUP_STATE_SORT1" : m_IsOnlyMarked ? "DRESSUP_STATE_SORT2" : nullptr;
    BlockTextMess->SetText(said ? LocalizeManager::GetWording(said) : Text(""));
}

// Also clears the counter of the previous choice: an unknown id, an owned piece or one that isn't
// paid with an island material hides it.
void DressUpPopupController::ShowMaterialNum(int32_t itemId) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const auto clothes = table ? table->GetMyMewkinClothesInfoFromClothesDict(itemId) : nullptr;
    const bool isPaid =
        clothes && !Save().mItem->HasDressUpItem(itemId) && ItemHelper::IsIslandMaterialItem(clothes->currencytype);
    Materials->GetSceneObject()->SetActive(isPaid);
    if (isPaid) Materials->ShowItem(clothes->currencytype, false);
}

void DressUpPopupController::UpdateMenuButton() {
    for (const TabButton& tab : Tabs)
        SafeSetActive(tab.Notice, Save().mDressUp->CheckNoticeAllFromClothesType(static_cast<int32_t>(tab.Of)));
}

void DressUpPopupController::Select(int32_t itemId) {
    Shown()->SetSelect([=](const Row& row) { return row.ItemId == itemId; });
}

void DressUpPopupController::OnAct(int32_t itemId, Row::Act act) {
    // Handled before the checks below, so the marks on the tabs are updated even while the cat is
    // loading or a purchase is open.
    if (act == Row::Act::Noticed) return UpdateMenuButton();
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    using Define::IslandTutorialData::Id;
    const bool isLed = tutorials->IsRequestProcessing && tutorials->RequestFunction == Id::DressUp;
    // The state stays Idle during a purchase, so m_IsBuying needs its own test. Without it, a tap
    // could start a second Buy while the first waits for its dialog. The tutorial blocks taps
    // before phase 4.
    if (m_State != State::Idle || m_IsBuying || (isLed && tutorials->IndexPhase < 4)) return;
    // Only choosing clothes moves the tutorial on. Buying or bookmarking in phase 4 works but
    // leaves the phase as it is.
    if (isLed && tutorials->IndexPhase == 4 && act == Row::Act::Choose) tutorials->GoNextPhase();
    List<int32_t>& marked = Save().mDressUp->BookMarkDressItemIdList;
    switch (act) {
        case Row::Act::Choose:
            ShowMaterialNum(itemId);
            SetMyMewkinClothes(m_Tab, itemId);
            return Select(itemId);
        case Row::Act::Buy: StartTask(this, Buy(itemId)); return;
        case Row::Act::Mark:
            if (!marked.Contains(itemId)) marked.Add(itemId);
            break;
        default: marked.Remove(itemId);
    }
    // Only bookmark changes get here. The rows aren't listed again, so under the bookmark filter a
    // piece that has just lost its mark stays in the list until the next InitMenuScroll.
    Save().SaveDressUpData();
    Shown()->UpdateItemDisp();
}

void DressUpPopupController::OnClickChangeScrollViewType() {
    if (IsBusy()) return;
    // The remainder wraps the index: with two layouts, 0 becomes 1 and 1 becomes 0.
    m_View = (m_View + 1) % Lists.Count();
    Save().mOption->DressUpPopupViewType = m_View;
    Save().SaveOptions();
    InitMenuScroll(true);
}

void DressUpPopupController::OnClickFilterOwne() {
    if (IsBusy()) return;
    // The other filter goes off first, so the two are never combined. A log is sent only when a
    // filter is switched on.
    m_IsOnlyMarked = false;
    m_IsOnlyOwned = !m_IsOnlyOwned;
    if (m_IsOnlyOwned) ActionLog::Send_skin_wear_display({.type = 1});
    InitMenuScroll(true);
}

void DressUpPopupController::OnClickFilterBookMark() {
    if (IsBusy()) return;
    m_IsOnlyOwned = false;
    m_IsOnlyMarked = !m_IsOnlyMarked;
    if (m_IsOnlyMarked) ActionLog::Send_skin_wear_display({.type = 2});
    InitMenuScroll(true);
}
