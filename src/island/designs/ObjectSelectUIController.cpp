/*
 * Lets the player try the designs of one site, buy them and keep one. Select() waits in a loop
 * until m_End changes, while the handlers for taps and purchases work on the same m_Site and
 * m_End. Each tapped design is built at once, owned or not, and only the end of Select() decides
 * whether it is saved or taken back. While m_IsBuying is set, taps are ignored, so the selected
 * design stays the one that is being paid for.
 */
#include "island/designs/ObjectSelectUIController.h"

#include "analytics/IslandLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/define/IslandTutorialData.h"
#include "engine/objects/SceneObject.h"
#include "island/IslandCameraController.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "island/designs/SelectBuildingHorizontalScrollViewController.h"
#include "popups/island/ObjectBuyPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/GameInput.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ObjectSelectUIController, FIELD(Designs), FIELD(ButtonBack), FIELD(ButtonBuy), FIELD(BtnPutAway),
          OPERATION(Close), OPERATION(OnClickPutAway), OPERATION(OnClickBuy));

using Row = SelectBuildingHorizontalScrollViewController::Row;

// Removes the marks of new designs, since the player sees them now.
static void LookAtNew(const IslandEditModeData& site) {
    bool isChanged = false;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    for (const auto& design : site.SelectBuildingInfoList()) {
        constexpr int32_t FirstSection = 30000; // of the heroine's area, the only one where new designs are marked
        // The order matters: ChangeNotice() changes the items, so it comes last and is reached
        // only for a marked design that is released. One that isn't released yet keeps its mark
        // for later.
        if (!items.IsNotice(design->id) || !design->IsMeetReleaseCondition() || !items.ChangeNotice(design->id))
            continue;
        isChanged = true;
        // Section 30002 is logged as 2.
        ActionLog::Send_build_attention({.seg = 0, .section_sub_id = design->sectionid - FirstSection});
    }
    // Saves once for all marks, and not at all if none was removed.
    if (isChanged) Data::UserData::Instance()->SaveItemData();
}

Task<bool> ObjectSelectUIController::Select(Ref<IslandEditModeData> site, bool canClose) {
    const Ref<IslandManager> island = IslandManager::Instance();
    // Must be read before Trying moves the camera, as it is restored at the end.
    const float zoom = island->CameraController->mTargetZoom;
    m_Site = site;
    m_End = End::None;
    // Sets the ChoiceID that is selected below and the choice to which Revert() returns, so it has
    // to precede both.
    site->Begin();
    IslandDesigns::GiveFreeDesigns(*site);
    LookAtNew(*site);
    auto offered = IslandSelectBuildingData::Infos::Empty();
    for (const auto& design : site->SelectBuildingInfoList())
        if (design->IsMeetReleaseCondition()) offered.Add(design);
    GetSceneObject()->SetActive(true);
    Designs->Fill(offered, {this, &ObjectSelectUIController::OnClickSelectButton});
    // Marks the design that already stands there and sets the buttons. Nothing is rebuilt, since
    // the id is the same.
    OnClickSelectButton(site->ChoiceID);
    ButtonBack->SetActive(canClose);
    const IslandDesigns::Trying trying(*island, *site);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009, {.Port = Define::Common::Port::SE3});

    while (m_End == End::None && site) {
        co_await Frame();
        // The back key must not end the selection under an open dialog or in the middle of a
        // purchase.
        const bool isFree = !m_IsBuying && PopupManager::Instance()->GetActivePopupCount() == 0;
        if (canClose && isFree && GetGameInput().BackKeyTrg()) Close();
    }
    const Shared<Row> chosen = Designs->Selected();
    // No selected design means an empty place, which is saved like an owned design. With design 0
    // saved and 3 tried, leaving brings 0 back unless 3 has been bought meanwhile.
    if (site) !chosen || IslandEditModeData::IsOwned(*chosen->Info) ? site->Save() : site->Revert();
    island->CameraController->SetTargetZoom(zoom);
    GetSceneObject()->SetActive(false);
    // False tells the caller that the player has left to look for materials.
    co_return m_End != End::Elsewhere;
}

void ObjectSelectUIController::OnClickSelectButton(int32_t choiceId) {
    if (m_IsBuying || !m_Site) return;
    Designs->Select(choiceId);
    const Shared<Row> chosen = Designs->Selected();
    ButtonBuy->SetActive(chosen && !IslandEditModeData::IsOwned(*chosen->Info));
    // There is something to put away only if a design is selected.
    BtnPutAway->SetActive(m_Site->IsEnableHideObject && chosen);
    m_Site->ChangeTargetsSectionBuilding(choiceId);
}

void ObjectSelectUIController::OnClickBuy() {
    if (!m_IsBuying && Designs->Selected()) StartTask(this, Buy());
}

static void EndTicketLesson() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::MirelBuildingTicketGet3;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    // Avoids a needless save when the lesson is already over.
    if (save->mPlayer->IslandTutorialFlag.IsOn(Lesson)) return;
    save->mPlayer->IslandTutorialFlag.On(Lesson);
    save->SavePlayerData();
}

Task<> ObjectSelectUIController::Buy() {
    // Stays raised across the waits below and is lowered on whichever way the coroutine ends.
    const RaisedFlag buying(m_IsBuying);
    // Held here, so that the purchase doesn't depend on the list of rows while dialogs are open.
    const auto design = Designs->Selected()->Info;
    const ItemSale sale = IslandDesigns::SaleOf(*design);
    if (!sale.CanPay()) {
        if (co_await IslandDesigns::TellShortage(*design)) m_End = End::Elsewhere;
        else if (IslandEditModeData::IsOwned(*design)) Close(); // the store had it, too
        Designs->UpdateItemDisp();                              // there may be more jewels now
    } else if (co_await ObjectBuyPopup::Show(design) && sale.Buy()) {
        if (design->id == IslandDesigns::ForFirstTicket) EndTicketLesson();
        Close();
    }
}
