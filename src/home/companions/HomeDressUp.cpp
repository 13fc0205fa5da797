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
    popups->DeleteAll();
    ActionLog::Send_step(
        {.step = Define::ActionLog::STEP::ISLAND_AVATAR_CREATE, .place = Define::ActionLog::TutorialPlace::Island});
    const auto fill = [isFirst](const Ref<DressUpPopupController>& popup) {
        popup->InitPopup({}, isFirst ? Callback<>(Process, EndFirst) : Callback<>(), isFirst);
    };
    const Ref<DressUpPopupController> closed =
        co_await popups->ShowAndWait<DressUpPopupController>("DressUpPopup", PopupManager::CloseType::Close, fill);
    if (!closed && isFirst) EndFirst(); // the cat stays as it is
    co_await Until([=] { return popups->GetActivePopupCount() == 0; });
    popups->DeleteAll();
    ResManager::Instance()->RemoveAddressableCaches(ResManager::CachePriority::MyAvatar,
                                                    DressUpModel::AddressesOf(*Save().mDressUp));
}
