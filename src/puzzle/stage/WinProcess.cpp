#include "puzzle/stage/WinProcess.h"

#include "app/StageContext.h"
#include "design/puzzle/StageDatas.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"

WinProcess::WinProcess(PuzzleGame& game) : PuzzleConcern(game), mWinParameter(New<WinParamter>()) {}

void WinProcess::Process() {
    if (IsOnceWinProcess) return;
    IsOnceWinProcess = true;
    mWinParameter = New<WinParamter>();
    mWinParameter->score = mPG.Score->mScore;
    mWinParameter->jewel = mPG.Score->mGetJewel;
    mWinParameter->event_token_point = mPG.Score->mGetEventToken;
    mWinParameter->star = 3;
    const Shared<Stage> stage = GetStageContext().mStage;
    if (!stage) return;
    mWinParameter->stageid = stage->stageid;
    mWinParameter->stagenumber = stage->displayid;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mStages->SetPuzzleStageClear(stage->stageid, mWinParameter->score, mWinParameter->star);
    data->mPlayer->SetNextStage();
    data->SaveAll();
}

void WinProcess::PostFinish(const Callback<>& finished) { finished(); }
