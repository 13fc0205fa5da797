/*
 * Runs the state of the home that shows the daily missions. It first waits for the reward images,
 * then shows the dialog and sends the player to what they chose there: a stage, a tap event or the
 * sub-quests. Any other choice simply ends the state.
 */
#include "design/missions/SubQuestData.h"
#include "engine/async/Reply.h"
#include "events/MissionManager.h"
#include "home/HomeRequests.h"
#include "home/island/HomeTapEvents.h"
#include "home/missions/HomeSubQuests.h"
#include "home/puzzle/HomeStages.h"
#include "popups/missions/DailyChallengePopup.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

using Action = DailyChallengePopup::SelectAction;
using S = HomeGame::STATE;

// Downloads the images of rewards that aren't built in.
static Task<> LoadRewards() {
    // Repeats until the check succeeds. The error dialog returns the number of tries, which is
    // handed to it again the next time.
    for (int32_t tries = 0;;) {
        const Reply<bool> checked;
        MissionManager::Instance()->CheckRemoteABItems(checked);
        if (co_await checked.Get()) co_return;
        tries = co_await PopupManager::ShowRemoteABDLError(tries);
    }
}

Task<> HomeSubQuests::OnToDo_Enter(HomeGame& home) {
    constexpr int32_t FirstTour = 100000;
    co_await LoadRewards();
    // The wish to open the achievements is reset as it is read, so it applies to one visit.
    const Action chosen = co_await DailyChallengePopup::Show(std::exchange(home.Requests->OpensAchievements, false));
    MissionManager::Instance()->UpdateActiveMission();
    // Missions lead to the master quest if it can be played, even if there are main stages left.
    if (chosen == Action::PLAY_NORMAL)
        co_return home.Stages->GoToStagePlayPopupState(home.Stages->CanPlayMasterQuest());
    if (chosen == Action::TAPEVENT) home.SetCallbackToIdle({&home, &HomeTapEvents::FocusNearest});
    if (chosen != Action::PLAY_SUB) co_return;
    GetStageContext().SubQuestSectionId = FirstTour;
    home.ChangeState(S::SubQuest);
}
