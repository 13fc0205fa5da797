/*
 * Runs the wardrobe popup as a job of the home, which lasts until no popup is open. For a new
 * player it also hides the others first and passes EndFirst, which records in the save that the
 * first cat has been made.
 */
#include "home/companions/HomeDressUp.h"

#include "analytics/MenuLogs.h"
#include "assets/ResManager.h"
#include "characters/DressUpModel.h"
#include "core/define/OtherFlag.h"
#include "home/stories/HomeStories.h"
#include "popups/companions/DressUpPopupController.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

using Flag = Define::OtherFlag::Id;

static Data::UserData& Save() { return *Data::UserData::Instance(); }

static void EndFirst() {
    Save().mPlayer->OtherFlag.On(Flag::FirstCharactorMake);
    Save().SavePlayerData(false, true);
}

Task<> HomeDressUp::OnDressUpMenuPopup_Enter(HomeGame& home, bool isFirst) {
    if (isFirst) home.Stories->HideOthersAtFirst();
    const Ref<PopupManager> popups = PopupManager::Instance();
    // Popups left open from before would otherwise keep the wait below from ending.
    popups->DeleteAll();
    ActionLog::Send_step(
        {.step = Define::ActionLog::STEP::ISLAND_AVATAR_CREATE, .place = Define::ActionLog::TutorialPlace::Island});
    const Callback<> end = isFirst ? Callback<>(Process, EndFirst) : Callback<>();
    co_await DressUpPopupController::Show(PopupManager::CloseType::Close, end, isFirst);
    // Waits for the count and not just for the wardrobe, so popups opened from it have to be
    // closed too.
    co_await Until([=] { return popups->GetActivePopupCount() == 0; });
    popups->DeleteAll();
    ResManager::Instance()->RemoveAddressableCaches(ResManager::CachePriority::MyAvatar,
                                                    DressUpModel::AddressesOf(*Save().mDressUp));
}
