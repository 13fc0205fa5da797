/*
 * Brings the cats that have an offer to the island and opens the offer when one is tapped. Load
 * asks the hooks which offers there are, counts and reports the survey and advert cats, and has
 * IslandCompanions create them. The vote cat has a place of its own and can also be requested
 * separately through LoadVote. Tap switches off the cat's sign and touch until the offer is
 * closed.
 */
#include "island/companions/IslandOffers.h"

#include "analytics/IslandLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Mewkin.h"
#include "core/hooks/IslandHooks.h"
#include "engine/colliders/CapsuleCollider.h"
#include "island/IslandItemColliderData.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "social/FriendManager.h"

using Logs = Data::User::ActiionLogSaves;
using Appearances = Shared<Logs::MewkinAppearData>;

// Reports how often a companion has come today.
static void CountComing(Appearances Logs::*which, void (Logs::*beginDay)(), void (*send)(int32_t count)) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Logs& logs = *data->mActionLogSaves;
    (logs.*beginDay)();
    // which and beginDay must belong to the same cat, since beginDay runs before the count goes
    // up. The new count is saved before it is sent.
    Logs::MewkinAppearData& appearances = *(logs.*which);
    ++appearances.mCountDay;
    appearances.mLastTime = DateTimeUtil::Now();
    data->SaveActionLogs();
    send(appearances.mCountDay);
    logs.Send();
}

void IslandOffers::Load(IslandManager& island) {
    using namespace Define::Mewkin;
    // On a visit to a friend none of these cats is created or counted.
    if (FriendManager::IsVisiting()) return;
    IslandCompanions& companions = *island.Companions;
    if (IslandHooks::HasOffer(SURVEY_ID)) {
        // Counted when the cat is requested, not when its model has arrived, so a failed load
        // counts too.
        CountComing(&Logs::SurveyMewkinAppearData, &Logs::UpdateViewSurveyMewkinCountDay,
                    [](int32_t count) { ActionLog::Send_survey_mewkin({.appear_num = count}); });
        companions.CreateMewkinTourist(SURVEY_ID, 0);
    }
    if (IslandHooks::HasOffer(ADMOV_ID)) {
        CountComing(&Logs::AdMobMewkinAppearData, &Logs::UpdateViewAdMobMewkinCountDay,
                    [](int32_t count) { ActionLog::Send_advert_mewkin({.appear_num = count}); });
        companions.CreateMewkinTourist(ADMOV_ID, 0);
    }
    LoadVote(island);
}

void IslandOffers::LoadVote(IslandManager& island) {
    constexpr int32_t Who = Define::Mewkin::VOTE_ID;
    IslandCompanions& companions = *island.Companions;
    // HasCome is also true while the cat is loading, so repeated calls don't create a second one.
    if (island.EventVoteMewkinPosition && !companions.HasCome(Who) && IslandHooks::HasOffer(Who))
        companions.CreateMewkinTourist(Who, 0, island.EventVoteMewkinPosition);
}

// Shows the offer of a companion. Meanwhile it can't be tapped again, and afterwards it may leave.
void IslandOffers::Tap(const IslandItemColliderData& tag) {
    const auto companion = tag.mParent ? tag.mParent->GetComponent<MewkinTouristController>() : nullptr;
    if (!companion || !companion->MewkinInfo) return;
    const auto touch = companion->GetComponent<CapsuleCollider>();
    // The touch collider doubles as the mark of an open offer: off while it is shown, on again if
    // the cat stays.
    if (touch && !touch->IsEnabled()) return; // its offer is open, but its sign or its things can still be tapped
    const auto body = companion->GetComponent<IslandItemColliderData>();
    const Ref<SceneObject> sign = body ? body->mLinkObject : nullptr;
    const auto offer = [touch, sign](bool isOffered) {
        if (sign) sign->SetActive(isOffered);
        if (touch) touch->SetEnabled(isOffered);
    };
    const auto closed = [companion, offer](bool mayGo) {
        // The cat may have been destroyed while the offer was open. If it may go, its sign and
        // touch stay off while it leaves.
        if (!companion) return;
        if (mayGo) companion->ChangeTouristState(MewkinTouristController::TouristStates::ESCAPE);
        else offer(true);
    };
    offer(false); // comes first, since ShowOffer may call back at once
    // If ShowOffer returns false, the sign and touch come back at once and the cat can be tapped
    // again.
    if (!IslandHooks::ShowOffer(companion->MewkinInfo->mewkinid, {companion, closed})) offer(true);
}
