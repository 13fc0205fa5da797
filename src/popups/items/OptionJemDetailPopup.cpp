/*
 * Copies the player's current stock into the labels of a dialog. Show waits until the dialog is
 * closed, and its fill callback runs InitPopup, which reads the save once. Nothing is refreshed
 * afterwards, so a change made while the dialog is open appears only the next time it is shown.
 */
#include "popups/items/OptionJemDetailPopup.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionJemDetailPopup, BASE(PopupBase), FIELD(mPaidJems), FIELD(mFreeJems), FIELD(mHeart), FIELD(mSubQuest),
          FIELD(mMissilexBomb), FIELD(mRainbow), FIELD(mBoomerang), FIELD(mPointCrush), FIELD(mCrossCrush),
          FIELD(mSwap));

Task<> OptionJemDetailPopup::Show() {
    const auto fill = [](const Ref<OptionJemDetailPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<OptionJemDetailPopup>(PopupManager::CloseType::Back, fill);
}

void OptionJemDetailPopup::InitPopup() {
    using Booster = Define::Item::BoosterId;
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Each label stands beside its count, so a new kind of item needs one more row here and a
    // label that is in the FIELD list above.
    const std::pair<Ref<Label>, int32_t> counts[] = {
        {mPaidJems, items.PaidJewel()},
        {mFreeJems, items.FreeJewel()},
        {mHeart, items.LifeCount()},
        {mSubQuest, items.Ticket()},
        {mMissilexBomb, items.GetBooster(Booster::BoosterMissilexBomb)},
        {mRainbow, items.GetBooster(Booster::BoosterRainbow)},
        {mBoomerang, items.GetBooster(Booster::BoosterBoomerang)},
        {mPointCrush, items.GetBooster(Booster::BoosterPointCrush)},
        {mCrossCrush, items.GetBooster(Booster::BoosterCrossCrush)},
        {mSwap, items.GetBooster(Booster::BoosterSwap)},
    };
    for (const auto& [label, count] : counts) label->SetText(ToText(count));
}
