#pragma once

#include "../puzzle/Pupil.h"
#include "TitleTest.h"
#include "design/puzzle/StageDatas.h"
#include "engine/input/Input.h"
#include "home/HomeGame.h"
#include "island/NextProgressMarkers.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/Hints.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

// Plays several stages in a row.
struct StagesTest : TitleTest {
    using STATE = StageFlow::STATE;

    static Ref<PuzzleGame> Game() {
        const List<Ref<PuzzleGame>> games = Scenes::FindAll<PuzzleGame>();
        return games.IsEmpty() ? Ref<PuzzleGame>() : games[0];
    }
    static bool HasBegun() {
        return Game() && (Game()->Flow->IsPuzzlePlaying() || Game()->Flow->mState == STATE::SEQUENCE_TUTORIAL);
    }
    static int32_t Stage() { return GetStageContext().mStage ? GetStageContext().mStage->displayid : 0; }
    void StartPlaying() {
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
        Await([] { return HasBegun(); });
    }
    // Waits until one of these buttons is visible, presses it and returns its name.
    Text PressOneOf(std::initializer_list<const char*> buttons) {
        const auto find = [&] {
            return std::ranges::find_if(buttons, [](const char* button) {
                const Ref<SceneObject> found =
                    Scenes::Find((Text("UIRoot/NormalCanvas/PopupManager/") + button).View());
                return found && found->IsActiveInHierarchy();
            });
        };
        Await([&] { return find() != buttons.end(); });
        Frames(180); // the dialog is animated, and has a lesson at first
        const Text pressed = *find();
        Press(pressed.View());
        return pressed;
    }
    // Follows the hints until the stage is won, ignoring the move limit.
    void Win() {
        Await([] { return HasBegun(); });
        RunUntil(
            [this] {
                PuzzleGame& game = *Game();
                const auto& hint = game.Appeals->mAppealInfoBackup;
                if (game.Flow->mState == STATE::RESULT) return true;
                ObeyLesson(game);
                if (game.Flow->mState == STATE::WIN_SPPOWAIT2) Press("ScreenButton"); // skips the final effects
                if (game.Flow->mState != STATE::NORMAL) return false;
                game.Score->moveNum = std::max(game.Score->moveNum, 2);
                if (hint && game.Flow->IsAtRest() && game.Input->HasInput(hint->TriggerPO)) {
                    const Vector2Int step = hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos;
                    game.Input->SwipePuzzleObject(hint->TriggerPO, step.x, step.y);
                }
                return false;
            },
            50000);
    }
    // Leaves the result of a stage, and the dialogs of random prizes before it.
    void LeaveResult() {
        while (PressOneOf({"GetItemPopup/Panel/Buttons/Close", "GetMewkinPopup/Panel/Buttons/Close",
                           "PuzzleWinPopup/Panel/Buttons/Next", "PuzzleWinPopup/Panel/Buttons/Map"})
                   .StartsWith("Get")) {
        }
    }
    // Goes to the next stage. It may begin at once, be offered in a dialog, or be reached from the island.
    void GoOnTo(int32_t stage) {
        const auto isPlaying = [&] { return Stage() == stage && HasBegun(); };
        const auto isHome = [] { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); };
        const auto hasMaterial = [] { return IsFront("GetMaterialPopup"); };
        const auto comeToRest = [&] {
            Await([&] { return isPlaying() || IsFront("StagePlayPopup") || isHome() || hasMaterial(); });
            if (!hasMaterial()) return; // shown for the first material of a kind
            Answer("GetMaterialPopup", "Panel/Buttons/Close");
            Await(isHome);
        };
        comeToRest();
        // The first step of the island comes before the next stages. The first stages have paid for it.
        const auto hasRebuilt = [] { return Data::UserData::Instance()->mIsland->IsPassedProgressId(1); };
        if (isHome() && !hasRebuilt()) {
            IslandManager::Instance()->Markers->Make(1);
            Await(hasRebuilt);
            Answer("GetItemPopup", "Panel/Buttons/Close"); // the first present for new players
            Answer("LoginBonusRookiePopup", "Frame/Buttons/Receive");
            comeToRest();
        }
        if (isHome()) {
            Frames(30); // the buttons slide in
            Press("HomeGame/Frame/Footer/RightBottom/Normal");
        }
        Await([&] { return isPlaying() || IsFront("StagePlayPopup"); });
        if (!isPlaying()) {
            Frames(30);
            Await([] { return !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
            Answer("StagePlayPopup", "Start/Play");
        }
        Await(isPlaying);
    }
};
