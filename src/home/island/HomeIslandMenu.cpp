/*
 * Turns the player's choice in the island's menu into the next state of the home. A wish for
 * progress either runs the next step at once or, for a new episode, goes through a second state
 * that asks the player first. Both ways end in MakeProgress, and the step's number travels between
 * the states in the home's requests.
 */
#include "home/island/HomeIslandMenu.h"

#include "guide/stories/StoryChapterListController.h"
#include "home/HomeHud.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomeStages.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "popups/island/IslandManagementPopup.h"
#include "popups/island/IslandMenuStatus.h"
#include "popups/island/NextMewkinSelectPopup.h"

using S = HomeGame::STATE;

// Lets the island show the step, after which it returns to the home.
static void MakeProgress(HomeGame& home, int32_t step) {
    home.Hud->ShowHeaderFooter();
    home.ChangeState(S::Idle);
    IslandManager::Instance()->Markers->Make(step);
}

Task<> HomeIslandMenu::OnIslandManagementPopup_Enter(HomeGame& home) {
    using Wish = IslandManagementPopup::Wish;
    const Wish wish = co_await IslandManagementPopup::Show();
    // The popup for the stage is handed over as a callback for the idle state, so it doesn't open
    // inside this one.
    if (wish == Wish::Play) home.SetCallbackToIdle({&home, [&home] { home.Stages->OpenNormalPlayPopup(); }});
    if (wish == Wish::Stories) co_await StoryChapterListController::Show();
    if (wish != Wish::Progress) co_return;
    const auto step = IslandMenuStatus::NextStep();
    if (!step) co_return home.ChangeState(S::ComingSoon);
    // Stored before the change of state, because OnNextMewkinSelectPopup_Enter reads it there.
    home.Requests->NextMewkinSelectProgressId = step->id;
    const bool isNewEpisode = IslandManager::Instance()->Sections->IsSelectMewkinInTrouble(step->missionkeyword, -1);
    if (isNewEpisode) co_return home.ChangeState(S::NextMewkinSelectPopup);
    MakeProgress(home, step->id);
}

Task<> HomeIslandMenu::OnNextMewkinSelectPopup_Enter(HomeGame& home) {
    const int32_t step = home.Requests->NextMewkinSelectProgressId;
    // If the popup returns false, no step is made.
    if (co_await NextMewkinSelectPopup::Show(step)) MakeProgress(home, step);
}
