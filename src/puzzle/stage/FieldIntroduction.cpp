/*
 * Decides what a player sees before the board: the opening if the first puzzle hasn't been played
 * yet, else the introduction of a field that is new to the player, else nothing. On each path the
 * caller's two callbacks are handed on or called, so the caller can continue in the same way. The
 * music, and the logs of the opening, hang on the same callbacks.
 */
#include "puzzle/stage/FieldIntroduction.h"

#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/text/Format.h"
#include "popups/puzzle/PuzzleFieldScreenController.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Define::ActionLog::STEP;
namespace Key = AddressableKeyEnum;

namespace {

void Log(STEP step) {
    ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::First});
    ActionLog::SendStack();
}

// A progress outside the table is still logged with its number, but with an empty name. Result 2
// stands for a skipped story, 1 for one that wasn't skipped.
void LogStory(bool isSkipped) {
    const int32_t progress = Data::UserData::Instance()->mIsland->GetProgressNow();
    const Shared<IslandData> island = GetTables().IslandMasterData;
    const bool isKnown = island && progress >= 0 && progress < island->progressList.Count();
    ActionLog::Send_story({.story_id = -1,
                           .task_id = progress,
                           .task_name = isKnown ? island->progressList[progress]->objectname : Text(""),
                           .result = isSkipped ? 2 : 1});
}

// Shows the opening. Its music continues quietly during the first stage, which has none of its own.
void ShowOpening(const Callback<>& opened, const Callback<>& closed) {
    SoundManager::Instance()->StopBGM(0);
    Log(STEP::SYSTEM_OP_START);
    // Shared, because the callbacks may run after this function has returned. The skip callback
    // has to set it before close reads it for the log.
    const auto isSkipped = std::make_shared<bool>(false);
    const auto open = [opened] {
        SoundManager::Instance()->PlayBGM(Key::RC_BGM_050, 45, 1);
        opened();
    };
    const auto close = [closed, isSkipped] {
        SoundManager::Instance()->SetBGMVolume(18, 0.3f);
        LogStory(*isSkipped);
        Log(STEP::SYSTEM_OP_END);
        closed();
    };
    PuzzleFieldScreenController::Show(
        "PuzzleOpeningScreen", {{Process, open}, {Process, close}, {Process, [isSkipped] { *isSkipped = true; }}});
}

void ShowField(int32_t field, const Callback<>& opened, const Callback<>& closed) {
    constexpr int32_t Songs[] = {Key::RC_BGM_040, Key::RC_BGM_041, Key::RC_BGM_042, Key::RC_BGM_043, Key::RC_BGM_044,
                                 Key::RC_BGM_057, Key::RC_BGM_069, Key::RC_BGM_077, Key::RC_BGM_080};
    // Fields past the list play the first song: field 8 has the last one, and field 9 gets that of
    // field 0.
    const bool isKnown = field >= 0 && static_cast<size_t>(field) < std::size(Songs);
    SoundManager::Instance()->PlayBGM(Songs[isKnown ? field : 0], 81, 1);
    const auto close = [closed] {
        closed();
        SoundManager::Instance()->StopBGM(0.5f);
    };
    // Field 5 gives PuzzleFieldScreen_0005, field 6 gives PuzzleFieldScreen_0006_prefab.
    PuzzleFieldScreenController::Show(Format("PuzzleFieldScreen_{0:D4}", field) + (field > 5 ? "_prefab" : ""),
                                      {opened, {Process, close}, {}});
}

} // namespace

void FieldIntroduction::Show(const Callback<>& opened, const Callback<>& closed) {
    constexpr int32_t LastField = 49;
    const StageContext& stage = GetStageContext();
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // The opening comes first and doesn't add the stage's field to the list, so that field can
    // still be introduced later.
    if (!player.OtherFlag.IsOn(Define::OtherFlag::Id::PlayedFirstPuzzle)) return ShowOpening(opened, closed);
    if (stage.mStageType == Define::Stage::StageType::Normal && stage.mPuzzleStage &&
        stage.mPuzzleStage->bgid <= LastField && !player.mIntroducedFieldList.Contains(stage.mPuzzleStage->bgid)) {
        // Noted before the screen opens, so later stages of this field go straight to the
        // callbacks.
        player.mIntroducedFieldList.Add(stage.mPuzzleStage->bgid);
        return ShowField(stage.mPuzzleStage->bgid, opened, closed);
    }
    opened();
    closed();
}
