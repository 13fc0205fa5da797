/*
 * Shows on the play button what a try costs, and how long unlimited lives still last. Setup ends
 * an expired period and forgets the last time shown, and Show then runs on each update, so that
 * the button changes by itself when the period ends while the dialog is open.
 */
#include "popups/puzzle/StagePlayHearts.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "puzzle/stage/EndlessItems.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

COMPONENT(StagePlayHearts, FIELD(Word), FIELD(Heart), FIELD(Ticket), FIELD(Infinity), FIELD(Balloon),
          FIELD(BalloonText));

namespace {

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

} // namespace

void StagePlayHearts::Setup() {
    if (EndlessItems::EndLives()) Data::UserData::Instance()->SaveItemData();
    // Differs from a remaining time of 0 or more, so that the next Show writes the text anew.
    m_ShownSeconds = -1;
    Show();
}

void StagePlayHearts::OnUpdate() { Show(); }

void StagePlayHearts::Show() {
    const StageContext& stage = GetStageContext();
    // Boss and sub quest stages don't show unlimited lives, even while these run.
    const bool isEndless =
        Items().mIsInfinityLifeState && stage.mStageType != Define::Stage::StageType::Boss && !stage.IsSubQuestStage;
    Infinity->SetActive(isEndless);
    Balloon->SetActive(isEndless);
    Ticket->SetActive(stage.IsSubQuestStage);
    Heart->SetActive(!isEndless && StageLaunch::CostsHeart());
    constexpr float RoomForPicture = 34;
    const bool hasPicture = isEndless || Heart->IsActive() || Ticket->IsActive();
    // The word makes room for a picture and returns to x = 0 without one; its height is kept.
    Word->SetAnchoredPosition({hasPicture ? RoomForPicture : 0, Word->AnchoredPosition().y});
    const int64_t seconds = isEndless ? Items().GetInfinityLifeRemineSec() : 0;
    // The text is rebuilt once a second instead of on each update: with 90 seconds left it is
    // written once, then skipped until 89.
    if (!isEndless || std::exchange(m_ShownSeconds, seconds) == seconds) return;
    const Text left = DateTimeUtil::RemainTimeMsg(seconds).Message;
    BalloonText->SetText(left.IsEmpty() ? LocalizeManager::GetWording("COMMON_ITEMREC_PROC0") : left);
}
