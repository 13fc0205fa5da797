/*
 * Drives the home from its fade-in to the next screen. WaitFadeIn holds the home until it may open
 * and then changes to Enter; OnEnter asks FindNext for a target and changes to it. FindNext walks
 * the table of HomeEntrySteps, whose checks can clear requests or change the state themselves, so
 * a walk is more than a query. Finish prepares the home for the player just before Idle.
 */
#include "home/HomeEntry.h"

#include "app/states/GameStateManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "engine/files/Log.h"
#include "home/HomeButtons.h"
#include "home/HomeEntrySteps.h"
#include "home/HomeExits.h"
#include "home/HomeHud.h"
#include "home/HomeStates.h"
#include "island/IslandManager.h"
#include "island/companions/IslandOffers.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

bool HomeEntry::IsFirstPlay() {
    return IslandHooks::CanMakeProgress() && !Data::UserData::Instance()->mIsland->IsPassedProgressKey("S0000_02");
}

// Returns whether the player must first see something else than the island. Then the home doesn't wait for the fade.
static bool IsLed() {
    using Flag = Define::OtherFlag::Id;
    const auto& flags = Data::UserData::Instance()->mPlayer->OtherFlag;
    return !flags.IsOn(Flag::FirstCharactorMake) || (flags.IsOn(Flag::EncountScorvane) && !flags.IsOn(Flag::InputName));
}

void HomeEntry::WaitFadeIn() {
    PopupManager::Instance()->MuteSe = true;
    if (m_Home.Exits->CheckDirectTransitionEvent()) return;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    if (!IsLed() && (!manager->IsFadeFinished || manager->IsFadeout)) return;
    mCanReviewPopup = true;
    m_Home.ChangeState(STATE::Enter);
}

void HomeEntry::OnEnter() {
    PopupManager::Instance()->MuteSe = false;
    mOnEnterCB();
    if (FriendManager::IsVisiting()) return m_Home.ChangeState(STATE::FriendWait);
    // Visits to a friend have already returned above, so they neither count nor consult the table.
    ++mOnEnterCnt;
    m_IsHeld = DateTimeUtil::NowSeconds() < Data::UserData::Instance()->mPlayer->InterruptIntervalTime;
    const STATE next = FindNext([](STATE state) { return HomeStates::Find(state) != nullptr; });
    if (m_Home.State() != STATE::Enter) return; // a step has changed the state
    // Idle can also come from the table's own Idle row, so Finish runs during the first play too.
    if (next == STATE::Idle) Finish();
    m_Home.ChangeState(next);
}

// Steps that throw are skipped.
HomeGame::STATE HomeEntry::FindNext(const std::function<bool(STATE)>& canShow) {
    for (const HomeEntrySteps::Step& step : HomeEntrySteps::All()) {
        // & binds tighter than &&, so this reads (Rule & CanWait) && m_IsHeld.
        const bool waits = step.Rule & HomeEntrySteps::CanWait && m_IsHeld;
        // Tested before IsDue, because IsDue may clear its request; a step skipped here keeps it.
        if (waits || m_Failed.Contains(step.Target) || !canShow(step.Target)) continue;
        try {
            if (!step.IsDue(m_Home)) continue;
        } catch (const std::exception& error) {
            Log::Error("Home, before " + EnumName(step.Target).Str() + ": " + error.what());
            // The step isn't added to m_Failed, so the next walk tries it again.
            continue;
        }
        // Stays false until WaitFadeIn lets the home open again.
        if (step.Rule & HomeEntrySteps::Interrupts) mCanReviewPopup = false;
        return step.Target;
    }
    return STATE::Idle;
}

void HomeEntry::Finish() {
    m_Home.Hud->ShowHeaderFooter();
    if (m_Home.mButtons) m_Home.mButtons->Invite();
    if (IslandManager::HasInstance() && IslandManager::Instance()->IsEndInit)
        IslandOffers::LoadVote(*IslandManager::Instance());
}
