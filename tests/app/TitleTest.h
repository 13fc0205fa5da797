#pragma once

#include "../server/LocalServerTest.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "assets/LocalizeManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "engine/frame/Application.h"
#include "engine/objects/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "popups/companions/DressUpPopupController.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/PopupManager.h"

// Starts the whole game, from the splash screen to the title and beyond.
struct TitleTest : LocalServerTest {
    using State = GameStateManager::GameStateType;

    // Starts the game. Hooks can be replaced from then on.
    void Begin() {
        Application::Start("GameStateMain");
        Await([] { return GameStateManager::IsExist(); });
    }
    static bool IsIn(State state) {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        return manager->CurrentState == state && !manager->IsBusy();
    }
    static bool CanPlay() {
        const Ref<SceneObject> play = Scenes::Find("DefaultCanvas/TitleScreen/Play");
        return IsIn(State::Title) && play && play->GetComponent<CanvasGroup>()->Alpha() == 1;
    }
    // Continues until the condition is true. On the way, accepts the terms, skips stories, and takes the suggested look
    // and name for a new player.
    void Await(const std::function<bool()>& test, std::source_location place = std::source_location::current()) {
        while (true) {
            LocalServerTest::Await([&] { return test() || WayOn(); }, place);
            if (test()) return;
            Press(WayOn());
            Frames(15); // clicks that follow too closely are ignored
        }
    }
    static const char* WayOn() {
        if (IsFront("SetUpTermsOfServicePopup")) return "SetUpTermsOfServicePopup/Panel/Buttons/Agree";
        constexpr const char* Decide = "DressUpPopup/Frame/Stage/First/Decide";
        if (IsFront("DressUpPopup") && !FindObject<DressUpPopupController>("DressUpPopup")->IsBusy() &&
            FindObject(Decide)->IsActiveInHierarchy())
            return Decide;
        if (IsFront("OptionNamePopup"))
            return FindObject<TextField>("OptionNamePopup/Panel/mInputField")->GetText().IsEmpty()
                       ? "OptionNamePopup/Panel/Buttons/mBtnRandom"
                       : "OptionNamePopup/Panel/Buttons/OK";
        constexpr const char* Skip = "UIRoot/TalkCanvas/Talk/Buttons/TalkSkipButton";
        const auto isSeen = [](const char* path) {
            const Ref<SceneObject> object = Scenes::Find(path);
            return object && object->IsActiveInHierarchy();
        };
        const bool isCovered = isSeen("UIRoot/FrontCanvas/ConnectingPanel/blockBackObject") ||
                               isSeen("UIRoot/TalkCanvas/Talk/TalkFadeFilter") ||
                               isSeen("UIRoot/TalkCanvas/Talk/TalkObject/TalkAreaParent/TalkArea/SkipFadeFilter");
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        const bool isFree = !isCovered && !manager->IsBusy() && !manager->IsLoadingScreenAnime();
        return isSeen(Skip) && isFree ? Skip : nullptr;
    }
    // True if this dialog is in front and can be used.
    static bool IsFront(const char* dialog) {
        if (!PopupManager::IsExist()) return false;
        const Ref<PopupBase> popup = PopupManager::Instance()->CurrentPopup();
        return popup && popup->Id() == dialog && popup->IsPlayable() && !GameStateManager::Instance()->IsBusy() &&
               !Scenes::Find("UIRoot/SplashCanvas/Splash");
    }
    // Makes the player one who has already started to rebuild the island.
    static void KnowIsland() {
        using Flag = Define::OtherFlag::Id;
        const Shared<Data::UserData> save = Data::UserData::Instance();
        for (const Flag flag :
             {Flag::PlayedFirstPuzzle, Flag::FirstCharactorMake, Flag::EncountScorvane, Flag::InputName})
            save->mPlayer->OtherFlag.On(flag);
        using Lesson = Define::IslandTutorialData::Id;
        for (const Lesson lesson : {Lesson::Shop, Lesson::Shop2, Lesson::Cashbox}) // open lessons would wait for taps
            save->mPlayer->IslandTutorialFlag.On(static_cast<int32_t>(lesson));
        save->mActRecord->AddViewdSaleDiscountCount(3003); // the weekend sale
        save->mIsland->SetProgress(0, 1, true);
    }
    // Waits until the dialog is in front, and presses one of its buttons.
    void Answer(const char* dialog, const char* button) {
        Await([&] { return IsFront(dialog); });
        Frames(15); // clicks that follow too closely are ignored
        Press((Text(dialog) + "/" + button).View());
    }
    // Accepts the download in its dialog and waits until it is complete.
    void Download() {
        Answer("AssetsDLPopup", "Panel/Buttons/DL");
        FinishDownload();
    }
    void FinishDownload() {
        constexpr const char* Done = "UIRoot/NormalCanvas/PopupManager/AssetsDLPopup/Panel/Buttons/OK";
        Await([] { return static_cast<bool>(Scenes::Find(Done)); });
        const Ref<Label> message = FindObject<Label>("AssetsDLPopup/Panel/Message");
        EXPECT_EQ(message->GetText(), LocalizeManager::GetWording("RESOURCEDL_DOWNLOAD_COMP"));
        Press(Done);
    }
};
