/*
 * Asks for confirmation before a stage is given up and routes the answer to one of two callbacks.
 * Closing the dialog in any way runs m_GoOn, so the stage resumes by default. OnClickEnd is the
 * exception: it empties m_GoOn before closing and calls m_End itself.
 */
#include "popups/puzzle/GiveupPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "popups/puzzle/ConditionIcons.h"
#include "popups/puzzle/LostRewards.h"
#include "popups/puzzle/UnitNoticeLostItemController.h"
#include "puzzle/stage/StageGoals.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GiveupPopup, BASE(PopupBase), FIELD(Goals), FIELD(Lost), FIELD(UnitLostHeart), FIELD(UnitSkipQuest),
          FIELD(Rewards), OPERATION(OnClickContinue), OPERATION(OnClickEnd));

void GiveupPopup::Show(const Ref<PuzzleGame>& game, const Callback<>& close, const Callback<>& goOn) {
    const auto fill = [=](const Ref<GiveupPopup>& popup) { popup->InitPopup(game, close, goOn); };
    PopupManager::Instance()->Show<GiveupPopup>(AddressableKeyEnum::GiveupPopup, PopupManager::CloseType::Close,
                                                {game, fill}, goOn);
}

void GiveupPopup::InitPopup(const Ref<PuzzleGame>& game, const Callback<>& close, const Callback<>& goOn) {
    m_End = close;
    m_GoOn = goOn;
    // The exchange empties m_GoOn before the call, so it can't run twice.
    OnClose.Append(this, [this] { std::exchange(m_GoOn, {})(); }); // set first, in case something below fails
    ConditionIcons::Show(Goals, game->Goals->Displayed(),
                         [&](const ConditionIcons::Goal& goal) { return game->Goals->Shown(goal.ConditionKind); });
    const List<LostReward> lost = FindLostRewards(*game);
    Lost->SetActive(!lost.IsEmpty());
    Rewards->Setup(lost, false);

    UnitLostHeart->SetActive(Data::UserData::Instance()->mItem->IsConsumeLifePlayingPuzzle);
    UnitSkipQuest->SetActive(GetStageContext().mStageType == Define::Stage::StageType::Emergency);
}

void GiveupPopup::OnClickEnd() {
    // Must come before Close, whose handler would otherwise resume the stage that is being given
    // up. The handler then calls an empty callback.
    m_GoOn = {};
    // Held in a local variable, so the call after Close doesn't depend on the dialog's members.
    const Callback<> end = std::exchange(m_End, {});
    TweenType = PopupTween::None;
    Close();
    end();
}
