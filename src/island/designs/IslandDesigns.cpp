/*
 * Decides which steps of the island's progress offer a choice of design, and handles the trial,
 * payment and storage of that choice. For a step, SiteOf() finds the place, SelectDesign() returns
 * the wish of the player, and Take() pays and stores it but leaves saving to its caller. Build()
 * and TakeFirst() work without that dialog and save by themselves. A stored choice is addressed by
 * section, place within the section and choice id, and whether a design is owned is a matter of
 * the item counts, not of the stored choice.
 */
#include "island/designs/IslandDesigns.h"

#include "analytics/IslandLogs.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/async/Wait.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/designs/IslandEditModeData.h"
#include "popups/island/SelectDesignPopup.h"
#include "popups/items/ItemShortPopup.h"
#include "popups/shop/SellingPopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;

Ref<IslandEditModeData> IslandDesigns::SiteOf(int32_t progressId) const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Ref<IslandProgressController> place = mIsland.Progress->GetProgressController(progressId);
    if (!place || !table || !table->IsIncludeEventType(progressId, IslandData::eProgressType::ObjectControl))
        return nullptr;
    const Ref<IslandEditModeData> site = place->GetComponent<IslandEditModeData>();
    // Relies on the order of the enum: NONE and VACANT stand before HOUSE, so such places aren't
    // offered. New kinds must be added with this in mind.
    const bool isOffered = site && site->EditType >= IslandEditModeData::ENUM_EDIT_TYPE::HOUSE;
    return isOffered && !site->SelectBuildingInfoList().IsEmpty() ? site : nullptr;
}

// Aims at a point 2.6 in front of the icon along z, so an icon at z = 10 makes the camera look at
// z = 7.4. The companions are hidden by the member m_Hidden, and therefore for as long as this
// object exists.
IslandDesigns::Trying::Trying(IslandManager& island, const IslandEditModeData& site) : m_Hidden(island) {
    constexpr Vector3 Before{0, 0, -2.6f};
    constexpr float Zoom = 0.5f;
    island.Focus->LookAt(site.IconPlace()->Position() + Before, Zoom);
}

Task<int32_t> IslandDesigns::SelectDesign(int32_t progressId, Ref<IslandEditModeData> site) {
    const Ref<IslandProgressController> place = mIsland.Progress->GetProgressController(progressId);
    mIsland.Focus->FocusProgress(*place, -1);
    // Must be a named local, since it has to last until the dialog has been answered. It also
    // comes after FocusProgress(), so that its own view is the later request.
    const Trying trying(mIsland, *site);
    place->Init(true); // shows the place as it will be
    const int32_t choice = co_await SelectDesignPopup::Show(site->SectionID(), site->CompletionListIndex);
    // The place is tested again because the scene may have changed while the dialog was open.
    if (place) place->Init(false);
    // Only a refusal gives the view back here. After a choice, it stays at the place.
    if (choice < 0) mIsland.Focus->ReturnProgressPerform();
    co_return choice;
}

ItemSale IslandDesigns::SaleOf(const Design& design) {
    return {.Item = design.id,
            .Cost = design.cost,
            .CostType = design.costtype,
            .Use = USE_SPOT::EditIsland,
            .Get = GET_SPOT::BuyBuilding};
}

Task<bool> IslandDesigns::TellShortage(const Design& design) {
    const int32_t material = design.costtype;
    // For jewels, the result is false even if the player has bought some, because they haven't
    // left the place. The caller has to check for itself what has changed.
    if (design.IsCostJewel()) {
        co_await SellingPopup::Refuse(Define::ActionLog::CHARGE_LIST_TYPE::Other);
        co_return false;
    }
    const bool isTicket = material == static_cast<int32_t>(Define::Item::Id::IslandMaterial_MyhomeTicket);
    if (!co_await ItemShortPopup::Show(isTicket ? "MaterialsTicketShortPopup" : "MaterialsShortPopup")) co_return false;
    IslandHooks::SearchMaterial(material);
    co_return true;
}

// The parameters are taken by value, because the coroutine goes on after Build() has returned and
// references to its locals would dangle.
static Task<> LookAt(Ref<IslandManager> island, Ref<IslandProgressController> place) {
    co_await Until([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    if (place) island->Focus->FocusProgress(*place, -1);
}

// If the island exists and has a matching site that can be edited, the change goes through that
// site, so that the visible building follows. Otherwise only the save is changed. An unknown item
// does nothing.
void IslandDesigns::Build(int32_t item) {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    const Shared<Design> design = designs ? designs->GetInfoFromMasterId(item) : nullptr;
    if (!design) return;
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    for (const Ref<IslandEditModeData>& site :
         island ? island->Designs->Sites() : List<Ref<IslandEditModeData>>::Empty()) {
        if (site->SectionID() != design->sectionid || site->CompletionListIndex != design->indexselection) continue;
        // Begin() reads the saved choice first. Without it, the site would compare the new design
        // with an outdated one and might neither rebuild nor log the change.
        site->Begin();
        site->ChangeTargetsSectionBuilding(design->choiceid);
        site->Save();
        FriendManager::SendPutMeIsland();
        const Ref<IslandProgressController> place = island->Progress->GetProgressController(site->ProgressID());
        if (place) StartTask(island, LookAt(island, place));
        return;
    }
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mIsland->SetSelectionPerSectionDic(design->sectionid, design->indexselection, design->choiceid);
    data->SaveIslandData();
    FriendManager::SendPutMeIsland();
}

// Ownership is checked for each design, so repeated calls don't add a second copy.
static void GiveFree(const IslandSelectBuildingData::Infos& designs) {
    for (const Shared<IslandDesigns::Design>& design : designs)
        if (design->cost == 0 && !IslandEditModeData::IsOwned(*design))
            Data::UserData::Instance()->mItem->AddItemWithActionLog(design->id, 1, GET_SPOT::InitialAcquisition, 0, 0,
                                                                    true);
}

void IslandDesigns::GiveFreeDesigns(const IslandEditModeData& site) { GiveFree(site.SelectBuildingInfoList()); }

static void LogChoice(int32_t progressId, const IslandDesigns::Design& design, bool isByPlayer) {
    ActionLog::Send_build_choice({.task_id = progressId,
                                  .task_name = GetTables().IslandMasterData->GetProgressObjectNameFromId(progressId),
                                  .build_id = design.id,
                                  .build_id_before = 0,
                                  .build_seg = isByPlayer,
                                  .section_id = design.sectionid,
                                  .section_sub_id = design.indexselection});
}

void IslandDesigns::TakeFirst(int32_t progressId, int32_t section, int32_t place) {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    // Choice id 0 is the first design. Without one for this place, nothing is stored, given or
    // logged.
    const auto first = designs ? designs->GetInfoFromSectionIdAndSelectionAndChoiceId(section, place, 0) : nullptr;
    if (!first) return;
    const Data::UserData::Together together;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mIsland->SetSelectionPerSectionDic(section, place, 0);
    GiveFree(designs->GetInfosFromSectionIdAndSelection(section, place, true));
    data->SaveIslandData();
    data->SaveItemData();
    LogChoice(progressId, *first, false);
}

// Changes the save in memory only. A false result also covers a choice id without a design, and in
// both cases the old choice stays stored.
bool IslandDesigns::Take(int32_t progressId, const IslandEditModeData& site, int32_t choiceId) {
    const Shared<IslandSelectBuildingData> designs = GetTables().IslandSelectBuildingMasterData;
    const int32_t section = site.SectionID(), place = site.CompletionListIndex;
    const Shared<Design> design = designs->GetInfoFromSectionIdAndSelectionAndChoiceId(section, place, choiceId);
    // Has to come before the check of ownership below, so that a free design counts as owned and
    // isn't sent through a purchase.
    GiveFreeDesigns(site);
    // Buy() is reached only for a design that the player lacks, so choosing an owned one costs
    // nothing.
    if (!design || (!IslandEditModeData::IsOwned(*design) && !SaleOf(*design).Buy())) return false;
    Data::UserData::Instance()->mIsland->SetSelectionPerSectionDic(section, place, choiceId);
    LogChoice(progressId, *design, true);
    return true;
}
