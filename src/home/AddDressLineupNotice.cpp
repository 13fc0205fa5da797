/*
 * Shows a balloon about new clothes for a few seconds while the home screen is idle. Requests are
 * flags in the item data, which OnUpdate polls, clears and saves before it plays the animation. A
 * request made while the home screen is busy simply waits.
 */
#include "home/AddDressLineupNotice.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "home/HomeGame.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(AddDressLineupNotice, FIELD(Balloon), FIELD(Text));

void AddDressLineupNotice::OnUpdate() {
    if (!HomeGame::IsExist() || HomeGame::Instance()->IsBusy()) return;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const char* key = "COMMON_ADD_DRESS";
    // This request stays set until the player owns at least one ticket.
    if (items.AddMasterTicketDressLineupNoticeRequest &&
        items.GetItemNum(static_cast<int32_t>(Define::Item::Id::IslandMaterial_MasterTicket)) > 0) {
        // Resetting AddDressLineupNotified lets this notice pass the check below even if an
        // earlier one was already shown. It then takes the ordinary path, only with another
        // wording.
        items.AddMasterTicketDressLineupNoticeRequest = items.AddDressLineupNotified = false;
        items.AddDressLineupNoticeRequest = true;
        key = "COMMON_CHECK_MASTERTICKET_DRESS";
    }
    if (!items.AddDressLineupNoticeRequest || items.AddDressLineupNotified) return;
    // The flags change before the balloon starts, or the next frame would start it again.
    items.AddDressLineupNoticeRequest = false;
    items.AddDressLineupNotified = true;
    Data::UserData::Instance()->SaveItemData();
    Play(key);
}

void AddDressLineupNotice::Play(const engine::Text& wordingKey) {
    Text->SetText(LocalizeManager::GetWording(wordingKey));
    StartTask(this, Show());
}

Task<> AddDressLineupNotice::Show() {
    constexpr float Change = 0.25f, ForReading = 5;
    Balloon->SetActive(true);
    const Ref<Transform> place = Balloon->GetTransform();
    // The balloon must be flat before it grows, as it may still have its full scale.
    place->SetLocalScale({0, 0, 1});
    co_await TweenScale(place, 1, Change).SetEase(Ease::OutBack);
    co_await Seconds(ForReading);
    co_await TweenScale(place, 0, Change).SetEase(Ease::InBack);
    Balloon->SetActive(false);
}
