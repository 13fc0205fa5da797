#include "popups/items/LoseHeartPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

COMPONENT(LoseHeartPopup, BASE(RefillPopup));

namespace {

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;

} // namespace

const RefillPopup::Kind& LoseHeartPopup::GetKind() const {
    static constexpr Kind Hearts{1000,
                                 USE_SPOT::RecoverHeartMenu,
                                 CHARGE_LIST_TYPE::Heart,
                                 "LOSEHEART_TITLE_001",
                                 "LOSEHEART_TITLE_002",
                                 "LOSEHEART_NEXT"};
    return Hearts;
}

Task<bool> LoseHeartPopup::Show() { return RefillPopup::Show("LoseHeartPopup"); }

RefillPopup::State LoseHeartPopup::GetState() const {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const UserDataManager& header = *UserDataManager::Instance();
    // A time that is still on its way to the header has not begun for the player.
    const bool isEndless =
        items.IsInfinityLifeEnable() && (header.mGainInfiniteHeartRemain < 1 || header.mGainAddInfiniteHeart);
    return {.Count = header.DisplayHeart(),
            .IsFull = items.IsNormalLifeFull(),
            .NextSeconds = items.GetLifeRecoverSec(),
            .EndlessSeconds = isEndless ? items.GetInfinityLifeRemineSec() - header.mGainInfiniteHeartRemain : 0};
}

Task<> LoseHeartPopup::Thank() {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018, {.Port = Define::Common::Port::SE3});
    co_await Seconds(0.8f);
}
