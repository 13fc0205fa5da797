#include "puzzle/stage/StageStart.h"

#include "app/PuzzleObjects.h"
#include "app/StageContext.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "popups/system/CommonPopup.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageMissions.h"
#include "puzzle/stage/StageScene.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"

using STATE = StageFlow::STATE;
namespace Key = AddressableKeyEnum;

Task<> StageStart::Cover(TipsDisplay between) {
    if (!GameStateManager::IsExist()) co_return;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    co_await Until([manager] { return manager->IsFadeFinished; });
    if (manager->IsFadeout) co_return;
    manager->SetFadeParam(Color::Black, 0.25f, FadeType::WAVESCREEN, between);
    manager->FadeOut();
    co_await Until([manager] { return manager->IsFadeFinished; });
}

Task<> StageStart::Uncover() {
    if (!GameStateManager::IsExist()) co_return;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    manager->FadeIn();
    co_await Until([manager] { return manager->IsFadeFinished; });
}

void StageStart::Begin(Way way) { StartTask(&mPG, Run(way)); }

Task<> StageStart::Run(Way way) {
    StageFlow& flow = *mPG.Flow;
    flow.ChangeState(STATE::RELOADSTAGE);
    flow.inputLockFlg = StageFlow::StageLoad;
    mPG.Hud->SetUpdateEnable(false);
    if (way != Way::First) co_await Cover(TipsDisplay::PuzzleToPuzzle);
    PopupManager::Instance()->DeleteAll();
    const bool isOffered =
        way == Way::First ? std::exchange(GetStageContext().PuzzleNextShowOpenStagePlayPopup, false)
                          : Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::EncountScorvane);
    const bool isPlayable = co_await Create(way);
    co_await Uncover();
    if (!isPlayable) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ERROR"),
                                  LocalizeManager::GetWording("STAGEMENU_NOT_LOADED"));
        mPG.End->GoHome();
        co_return;
    }
    if (isOffered && !co_await Offer(way == Way::Retry)) {
        mPG.End->GoHome();
        co_return;
    }
    flow.ChangeState(STATE::START_BOARD_SETUP);
}

Task<bool> StageStart::Create(Way way) {
    StageContext& stage = GetStageContext();
    if (way == Way::Next && !co_await StageLaunch::Choose(StageLaunch::NextStageId())) co_return false;
    if (!stage.mPuzzleStage || !stage.mPuzzleStageParData) co_return false;
    const Shared<BoardParameterData> board = co_await StageLaunch::LoadBoard(stage.mPuzzleStageParData->BoardID);
    if (!board) co_return false;
    co_await PuzzleObjects::LoadFieldPuzzleObjectData(stage.mPuzzleStage->bgid);
    if (const Ref<StageScene> scene = mPG.GetComponent<StageScene>())
        co_await scene->ShowBackground(stage.mPuzzleStage->bgid);

    GetPuzzleLog() = {};
    mPG.Flow->IsRetry = way == Way::Retry;
    mPG.End->Reset();
    // Few drawings leave a board without a move.
    constexpr int Tries = 5;
    bool isPlayable = false;
    for (int i = 0; i < Tries && !isPlayable; ++i) isPlayable = mPG.Flow->CreateStage(board);
    mPG.Flow->ChangeState(STATE::CREATESTAGE); // until it has been seen
    if (!isPlayable) Log::Error("No board of the stage " + std::to_string(stage.mStage->stageid) + " has a move");
    mPG.Hud->SetStage(stage.mStage->displayid);
    mPG.Hud->MoveNumDisplay(false);
    mPG.Hud->SideFrameDisplay(false);
    mPG.Hud->PauseButtonDisplay(false);
    mPG.Hud->GameSpeedDisplay(false);
    mPG.Hud->SetUpdateEnable(true);
    co_return isPlayable;
}

Task<bool> StageStart::Offer(bool isRetry) {
    const Reply<bool> plays;
    mPG.Hud->OpenStagePlayPopup(isRetry, plays.Tells(true), plays.Tells(false));
    co_return co_await plays.Get();
}

void StageStart::OnBoardReady() {
    mPG.Hud->ResumeGameSpeed();
    PlayMusic();
    mPG.Tutorials->SetupTutorial(GetStageContext().mStageType);
    mPG.Tutorials->MonsterTutorial();
}

// Each scenery has its own.
void StageStart::PlayMusic() const {
    constexpr int32_t Songs[] = {Key::RC_BGM_036, Key::RC_BGM_039, Key::RC_BGM_040, Key::RC_BGM_041, Key::RC_BGM_046,
                                 Key::RC_BGM_053, Key::RC_BGM_065, Key::RC_BGM_074, Key::RC_BGM_076};
    const int32_t scenery = GetStageContext().mPuzzleStage->bgid;
    const bool isKnown = scenery >= 0 && static_cast<size_t>(scenery) < std::size(Songs);
    SoundManager::Instance()->PlayBGM(Songs[isKnown ? scenery : 0], 72, 1);
}

void StageStart::PlayProcess() {
    mPG.Hud->MoveNumDisplay(true);
    mPG.Hud->SideFrameDisplay(true);
    mPG.Hud->PauseButtonDisplay(true);
    mPG.Hud->GameSpeedDisplay(true);
    StageMissions::OnPlay();
    const int32_t stage = GetStageContext().mStage->stageid;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mStages->SetPuzzleStagePlay(stage);
    data->mPlayer->mLastPlayCityID = StageIDHelper::ExtractionCityIDFromStageID(stage);
}
