/*
 * Plays the requested island tutorials one after another and records the finished ones in the
 * player's save. PlayRequested walks through the queue of TutorialUIManager, and Play looks each
 * id up in Rows or, if it has no row there, in ButtonLessons. A lesson waits until the island is
 * free and holds the input while it runs. If it throws, the error is logged and the lesson still
 * counts as done, so it can't hold the player up again.
 */
#include "guide/tutorials/IslandLessons.h"

#include "analytics/MenuLogs.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "core/Attempt.h"
#include "core/hooks/IslandHooks.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/files/Log.h"
#include "engine/ui/Canvas.h"
#include "guide/tutorials/ButtonLessons.h"
#include "guide/tutorials/HeldInput.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeGame.h"
#include "home/HomeHud.h"
#include "island/IslandManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>

namespace IslandLessons {
namespace {

using Id = Define::IslandTutorialData::Id;

Ref<IslandManager> Island() { return IslandManager::HasInstance() ? IslandManager::Instance() : nullptr; }
// Looked up anew at each use instead of being kept, because the home screen may go away while a
// lesson waits.
Ref<HomeGame> Home() { return HomeGame::IsExist() ? HomeGame::Instance() : nullptr; }
Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Saves right away, so a lesson that was just finished isn't left unrecorded until some later
// save.
void Learn(Id id) {
    ThePlayer().IslandTutorialFlag.On(static_cast<int32_t>(id));
    Data::UserData::Instance()->SavePlayerData();
}

// Explains how stages, acorns and the island belong together.
Task<> FirstEnterIsland(Ref<TutorialUIManager> director) {
    if (Home()) {
        // A Reply turns a callback into something to wait for: Tells makes the callback, and Get
        // waits for its call.
        const Reply<bool> hidden;
        Home()->Hud->HideHeaderFooter(hidden.Tells<>(true));
        co_await hidden.Get();
    }
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    if (root && root->TutorialCanvas) {
        const Reply<bool> shown;
        director->PlayTutorialScene(AddressableKeyEnum::SuperTutorial,
                                    {.Parent = root->TutorialCanvas->GetSceneObject()}, shown.Tells<>(true));
        co_await shown.Get();
    }
    if (Home()) Home()->Hud->ShowHeaderFooter();
}

// Shows texts one after another, each until the player taps.
Task<> Tell(Vector3 place, std::vector<const char*> texts, TutorialPanel::Look look) {
    const Ref<TutorialUIManager> director = TutorialUIManager::Instance();
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    if (!root || !root->TutorialCanvas) co_return;
    // Closes the window when the coroutine ends, also when an exception ends it. It exists before
    // the window is requested, so an early failure is covered, too.
    struct Said {
        ~Said() {
            if (!Director) return;
            Attempt("The end of a lesson",
                    [this] { Director->DestroyTutorialWindow(TutorialPanel::CloseType::Scale); });
        }
        Ref<TutorialUIManager> Director;
    };
    const Said said{director};
    const Reply<bool> opened;
    // The first text opens the window and the others only replace its content, so texts must not
    // be empty. Two texts take two taps.
    director->SetTutorialWindow({.Parent = root->TutorialCanvas->GetSceneObject(), .Position = place},
                                LocalizeManager::GetWording(texts[0]), look, opened.Tells<>(true));
    co_await opened.Get();
    co_await director->TapWait();
    for (size_t i = 1; i < texts.size(); ++i) {
        director->SetTutorialWindowText(LocalizeManager::GetWording(texts[i]));
        co_await director->TapWait();
    }
}

// Pauses the open dialog, since the player's taps would otherwise press its buttons.
struct PausedDialog {
    PausedDialog() {
        if (Dialog) Dialog->Pause();
    }
    ~PausedDialog() {
        if (Dialog) Dialog->Resume();
    }
    PausedDialog(const PausedDialog&) = delete;
    // Set before the constructor's body runs, and kept, so that Resume reaches the dialog that was
    // paused even if another one is in front by then. Null if none is open.
    const Ref<PopupBase> Dialog = PopupManager::Instance()->CurrentPopup();
};

// Explains the jewel store while it is open.
Task<> Shop2(Ref<TutorialUIManager>) {
    const PausedDialog store;
    co_await Tell({0, 0, 0}, {"TUTORIAL_ISLAND_RELEASE_SHOP_002", "TUTORIAL_ISLAND_RELEASE_SHOP_003"},
                  {.Open = TutorialPanel::OpenType::Scale, .HasFilter = true});
    Learn(Id::Shop); // the player is in the store, so they know its button
}

// A row with null is marked as done as soon as its turn comes, without waiting for the island. An
// id that has no row at all, such as Cashbox, is looked for in ButtonLessons.
constexpr struct Row {
    Id Number;
    Task<> (*Play)(Ref<TutorialUIManager> director); // null if there is nothing to show
} Rows[] = {
    {Id::FirstEnterIsland, FirstEnterIsland},
    {Id::PlayPuzzle, nullptr},
    {Id::FriendIsland, nullptr},
    {Id::DressUp, nullptr},
    {Id::SpeakMewkin, nullptr},
    {Id::Task, nullptr},
    {Id::ReturnPuzzleStage1, nullptr},
    {Id::Shop2, Shop2},
    {Id::TaskNext, nullptr},
    {Id::SurveyMewkin, nullptr},
    {Id::AdMobMewkin, nullptr},
    {Id::SpecialOffer, nullptr},
    {Id::SpecialOffer2, nullptr},
    {Id::MirelAreaOpen, nullptr},
};

// Tells the analytics how far a new player has come.
void Note(Id id) {
    using Define::ActionLog::STEP;
    // Tutorials that aren't listed here are finished without a report.
    static constexpr std::pair<Id, STEP> Steps[] = {
        {Id::SpecialOffer2, STEP::ISLAND_OFFER},
        {Id::Shop2, STEP::ISLAND_SHOP},
        {Id::Cashbox, STEP::ISLAND_CASHBOX},
        {Id::MasterQuestPlay, STEP::ISLAND_MASTER_QUEST},
        {Id::InAppAchievement, STEP::ISLAND_INAPPACHIEVEMENT},
    };
    for (const auto& [lesson, step] : Steps)
        if (lesson == id) ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::Island});
}

// False means that the lesson wasn't taught: nothing is saved, and Play puts the id among the
// untaught ones. An exception is different, since it is logged and then falls through to Learn.
Task<bool> PlayButton(Id id) {
    // The input is only held after this wait, so the player isn't blocked while a story plays or
    // the home screen is still at work.
    co_await Until([] { return IsIslandFree() && Home() && Home()->State() == HomeGame::STATE::Idle; });
    const HeldInput held;
    try {
        if (!co_await ButtonLessons::Play(id)) co_return false;
    } catch (const std::exception& error) {
        Log::Error("Tutorial " + EnumName(id).Str() + ": " + error.what());
    }
    Learn(id);
    Note(id);
    co_return true;
}

// Plays a tutorial, and marks it as done. If there is none yet, it stays open for later versions.
Task<> Play(Id id, Ref<TutorialUIManager> director) {
    // An id may be requested more than once, and this ends the later rounds at once.
    if (ThePlayer().IslandTutorialFlag.IsOn(static_cast<int32_t>(id))) co_return;
    const Row* row = std::ranges::find(Rows, id, &Row::Number);
    if (row == std::end(Rows)) {
        if (ButtonLessons::Knows(id) && co_await PlayButton(id)) co_return;
        director->Untaught.Add(id); // otherwise it would be due again at once
        co_return;
    }
    if (row->Play) {
        co_await Until(IsIslandFree);
        const HeldInput held;
        try {
            co_await row->Play(director);
        } catch (const std::exception& error) {
            Log::Error("Tutorial " + EnumName(id).Str() + ": " + error.what());
        }
    }
    Learn(id);
    Note(id);
}

Task<> PlayAll(Ref<TutorialUIManager> director) {
    // Uses an index and reads the count anew in each round, because requests may be added while a
    // lesson waits. These are then played in the same run.
    for (int32_t i = 0; i < director->RequestFunctionList.Count(); ++i) {
        director->RequestFunction = director->RequestFunctionList[i];
        co_await Play(director->RequestFunction, director);
    }
}

} // namespace

bool IsIslandFree() {
    // Without an island this is false, so a waiting lesson stays pending until there is one. A
    // fade-out counts as not free, too.
    return Island() && !Island()->mIsMakeProgress && !IslandHooks::IsStoryPlaying() &&
           !(GameStateManager::IsExist() && GameStateManager::Instance()->IsFadeout);
}

Task<> PlayRequested(Ref<TutorialUIManager> director) {
    try {
        co_await PlayAll(director);
    } catch (const std::exception& error) {
        Log::Error(Text("Tutorials: ") + error.what());
    }
    // Reached after an error as well, since it was caught above. Otherwise the old requests would
    // stay in the queue.
    director->ClearTutorialRequest();
    if (Home() && !Home()->IsBusy()) Home()->ChangeState(HomeGame::STATE::Enter);
}

// Passes by the queue but not the checks: a tutorial that is done ends at once, and a lesson still
// waits for the island to be free.
Task<> PlayHere(Id id) { co_await Play(id, TutorialUIManager::Instance()); }

Task<> DoTutorialBirdView() {
    // Calls Tell directly, so it neither holds the input nor marks anything as done, and a
    // repeated call shows the texts again.
    co_await Tell({0, -300, 0}, {"TUTORIAL_MAP_001", "TUTORIAL_MAP_002"}, {.Open = TutorialPanel::OpenType::Scale});
}

} // namespace IslandLessons
