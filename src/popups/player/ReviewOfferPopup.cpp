/*
 * Leads the player through a short dialog in a single popup. ShowStep swaps the message and the
 * buttons, and the click handlers either choose the next step or finish. Declining a review and
 * disliking the game both call Reschedule before End, while going to the store skips it. End logs
 * both answers and closes the dialog.
 */
#include "popups/player/ReviewOfferPopup.h"

#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ReviewOfferPopup, BASE(PopupBase), FIELD(Fun), FIELD(NotFun), FIELD(GoToReview), FIELD(NoReview),
          FIELD(Finish), FIELD(Message), OPERATION(OnClick_Fun), OPERATION(OnClick_NotFun),
          OPERATION(OnClick_GoToReview), OPERATION(OnClick_NoReview), OPERATION(OnClick_Finish));

namespace {

using Flag = Define::OtherFlag::Id;

constexpr int32_t LastStage = 1001080; // players are asked again around this stage, and never after it
// Indexed by Step, so the order must follow that enum: IsItFun, Review, Thanks.
constexpr const char* Messages[] = {"REVIEWOFFER_MESS1", "REVIEWOFFER_MESS3", "REVIEWOFFER_MESS2"};

// Values for the analytics.
enum Opinion { Likes = 1, Dislikes = 2 };
enum Review { Went = 1, Declined = 2, NotAsked = 3 };

} // namespace

Task<> ReviewOfferPopup::Show() {
    const auto fill = [](const Ref<ReviewOfferPopup>& popup) { popup->InitPopup(); };
    co_await PopupManager::Instance()->ShowAndWait<ReviewOfferPopup>(PopupManager::CloseType::Close, fill);
}

void ReviewOfferPopup::InitPopup() {
    m_HasEnded = false;
    ShowStep(Step::IsItFun);
}

void ReviewOfferPopup::ShowStep(Step step) {
    m_Step = step;
    Message->SetText(LocalizeManager::GetWording(Messages[static_cast<int>(step)]));
    const auto show = [&](const Ref<TavroButton>& button, Step at) { button->GetSceneObject()->SetActive(step == at); };
    show(Fun, Step::IsItFun);
    show(NotFun, Step::IsItFun);
    show(GoToReview, Step::Review);
    show(NoReview, Step::Review);
    show(Finish, Step::Thanks);
    if (step != Step::IsItFun) Rest();
}

// The back key acts as the negative button of the step. On the first question it doesn't close the
// dialog but leads to Thanks, where a second press finishes it.
void ReviewOfferPopup::PushBackKey() {
    switch (m_Step) {
        case Step::IsItFun: OnClick_NotFun(); break;
        case Step::Review: OnClick_NoReview(); break;
        case Step::Thanks: OnClick_Finish(); break;
    }
}

// Opens the store. The flag of the offer stays set, so that the player is never asked again.
void ReviewOfferPopup::OnClick_GoToReview() {
    ZUNBridge::invokeStore(ZUNBridge::getBundleName());
    End(Likes, Went);
}

void ReviewOfferPopup::OnClick_NoReview() {
    Reschedule();
    End(Likes, Declined);
}

void ReviewOfferPopup::OnClick_Finish() {
    Reschedule();
    End(Dislikes, NotAsked);
}

// Works out the distance to LastStage: at stage 1001030 it stores 50, at 1001080 it stores 0.
// Beyond that the number is negative, and IsWatchedReviewPopup is set as well. It runs before the
// check in End, but a repeated call stores the same values.
void ReviewOfferPopup::Reschedule() {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const int32_t stage = player.mLatestClearStageID; // the player's first day may be today
    player.OtherFlag.Off(Flag::OpenReviewPopup);
    player.mUntilReviewStageNum = LastStage - stage;
    if (stage > LastStage) player.OtherFlag.On(Flag::IsWatchedReviewPopup);
}

void ReviewOfferPopup::End(int32_t result, int32_t reviewResult) {
    // Only the first call counts, so a double tap doesn't log a second result.
    if (std::exchange(m_HasEnded, true)) return;
    ActionLog::Send_review_dialog({.result = result, .review_result = reviewResult});
    Cancel();
}
