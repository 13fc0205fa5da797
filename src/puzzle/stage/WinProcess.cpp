/*
 * Turns a won play into rewards, records, logs and messages to the server. Process gathers the
 * facts of the win in a new WinParamter and runs a fixed sequence of steps, many of which read or
 * fill that object. Reward, ClearStage and CountAchievements are steps of this sequence, and their
 * order matters, because Reward compares the win with the record that ClearStage then updates.
 * Once the steps are through, the save is mirrored, and only then do the posts and the backup
 * start. PostFinish lets the caller wait for the posting task, which is kept in m_Posts.
 */
#include "puzzle/stage/WinProcess.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "design/puzzle/StageDatas.h"
#include "engine/files/Log.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/results/ClearProgress.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/FinishLogs.h"
#include "puzzle/results/FinishPosts.h"
#include "puzzle/results/FinishRecords.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/EndlessItems.h"
#include "puzzle/stage/PlatformAchievements.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageMissions.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/missions/AchievementManager.h"

namespace {

using Define::ActionLog::GET_SPOT;
using Define::Item::Id;
using Define::Stage::StageType;

constexpr int32_t FullStars = 3; // every win gives all stars

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Runs one step. If it fails because of damaged data, only this step is lost.
template <class Step>
void Try(const char* what, const Step& step) {
    // Nothing is rolled back: what a step changed before it threw stays changed, and the following
    // steps run on that state.
    try {
        step();
    } catch (const std::exception&) {
        Log::Error(std::string("A won stage, ") + what + ": " + DescribeError(std::current_exception()));
    }
}

void UseAddMoveItem() {
    if (!Save().mItem->IsEnableAddMoveItem()) return;
    const auto item = static_cast<int32_t>(Id::AddMoveItem);
    // Read before the removal, since the log needs both numbers: with 3 held, it reports 3 before
    // and 2 after.
    const int32_t held = Save().mItem->GetItemNum(item);
    Save().mItem->RemoveItem(item, 1);
    ActionLog::Send_item_uses({.item_id = item,
                               .use_num = 1,
                               .num_before = held,
                               .num_after = Save().mItem->GetItemNum(item),
                               .source = Define::ActionLog::USE_SPOT::AfeterPlayStage,
                               .source_id1 = Gains::StageId(),
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid},
                              false);
}

void UnlockPlatformAchievement() {
    const StageContext& stage = GetStageContext();
    if (stage.mStageType != StageType::Normal || !stage.mStage) return;
    PlatformAchievements::WinStage(stage.mStage->displayid);
}

void CountQuestPlay() {
    const StageContext& stage = GetStageContext();
    if (stage.mStageType != StageType::Sub) return;
    // The same id is looked up among the sections first and among the material tours only if no
    // section has it. If neither does, nothing is counted.
    if (const auto section = Save().mSubQuest->GetUnitPerSection(stage.SubQuestSectionId))
        ++section->UnitPerIndex->StagePlayCount;
    else if (const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(stage.SubQuestSectionId))
        ++tour->StagePlayCount;
}

} // namespace

WinProcess::WinProcess(PuzzleGame& game) : PuzzleConcern(game), mWinParameter(New<WinParamter>()) {}

void WinProcess::Reset() {
    // Lets Process run again. The -1 makes it use the current number of moves unless a new value
    // is noted during the play. Result still returns the previous win until Process replaces it.
    IsOnceWinProcess = false;
    mRemineMoveClinchedWin = -1;
}

// Gives the rewards from the data tables. Repeated wins only give them in the master quest and in events.
void WinProcess::Reward() {
    const StageContext& stage = GetStageContext();
    WinParamter& win = *mWinParameter;
    // Without a record for the stage none of the rewards below are given, and the fields of the
    // win that are set here keep their defaults.
    const auto record = Save().mStages->GetPuzzleStageSave(win.stageid);
    if (!record) return;
    // Keeps the old score and stars for the later steps, before ClearStage stores those of this
    // win.
    win.before_score = record->Score();
    win.before_star = record->Star();
    Try("wins in a row", EventProgress::RaisePowerUp);
    // Events leave here, so firstclear keeps its default, and neither the crystal nor the quest
    // reward is tried.
    if (stage.mStageType == StageType::Event) return Try("its rewards", [&] { StageRewards::GiveClear(win); });
    // Has to be read before ClearStage marks the stage as cleared, or a first win would pass for a
    // repeated one.
    win.firstclear = !record->IsClear();
    if (win.firstclear) {
        // A test play skips the rewards and acorns of a first win, but still opens what the stage
        // leads to.
        if (!StageHooks::IsTestPlay()) {
            Try("its rewards", [&] { StageRewards::GiveClear(win); });
            Try("its acorns", [&] { StageRewards::GiveAcorns(win); });
        }
        if (stage.mStageType == StageType::Normal && !stage.IsSubQuestStage && !stage.IsMasterQuestStage)
            Try("what it opens", ClearProgress::FirstClear);
    } else if (stage.IsMasterQuestStage) {
        Try("its rewards", [&] { StageRewards::GiveClear(win); });
    }
    // Outside the branches above, so a master quest tries its crystal on first and repeated wins
    // alike.
    if (stage.IsMasterQuestStage) Try("its crystal", [&] { StageRewards::GiveCrystal(win); });
    Try("the reward of its quest", [&] { StageRewards::GiveQuestReward(win); });
}

void WinProcess::ClearStage() {
    Save().mStages->SetPuzzleStageClear(mWinParameter->stageid, mWinParameter->score, mWinParameter->star);
}

void WinProcess::CountAchievements() {
    using Type = AchievementManager::eConditionTypeInApp;
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    // SetProgress takes the new total and not the increase, so the current value is read first: a
    // progress of 7 is set to 8.
    const auto count = [&](Type type, int32_t num) {
        const auto id = static_cast<int32_t>(type);
        achievements->SetProgress(id, achievements->GetProgress(id) + num, false);
    };
    if (mPG.PuzzleAdapter->IsMonsterQuest()) count(Type::QUEST_CLEAR_MONSTER, 1);
    count(Type::QUEST_CLEAR_ALL, 1);
    mPG.Score->SetProgressCrushPiece(false);
}

void WinProcess::Process() {
    if (IsOnceWinProcess) return;
    // Set before the work begins, so that a second call in the same play can't give the rewards
    // twice, even if some steps have failed.
    IsOnceWinProcess = true;
    // A new object instead of a cleared one, so that whoever still holds the last Result keeps its
    // values.
    mWinParameter = New<WinParamter>();
    WinParamter& win = *mWinParameter;
    const Shared<Stage> stage = GetStageContext().mStage;
    win.stageid = stage ? stage->stageid : 0;
    win.stagenumber = StageSign::NumberOfStage();
    win.score = mPG.Score->mScore;
    win.star = FullStars;
    win.jewel = mPG.Score->mGetJewel;
    win.event_token_point = mPG.Score->mGetEventToken;
    // Declared outside the block because a step inside fills it, while it's sent only after the
    // save. If that step fails, the default is sent.
    FinishPosts::Level level;
    {
        // Lives until the end of this block, so it's destroyed before MirrorSave and the posts.
        const Data::UserData::Together together;
        // Missions count the moves left when the goals were reached. If 5 were left and the bonus
        // has used them up, they still see 5. A noted 0 is valid too; only a negative value falls
        // back to moveNum.
        const int32_t moves = mRemineMoveClinchedWin >= 0 ? mRemineMoveClinchedWin : mPG.Score->moveNum;
        Try("the player's features", [] { FunctionReleaseManager::Instance()->Init(); });
        Try("its missions", [&] { StageMissions::OnWin(win.score, moves); });
        Try("its materials", [&] { FinishLogs::LogMaterials(mPG.Score->m_GetMaterialDict); });
        Try("the item for moves", UseAddMoveItem);
        Try("the platform's achievement", UnlockPlatformAchievement);
        Try("losses before it", ClearProgress::EndLoseStreak);
        Try("items without end", EndlessItems::CountWin);
        Try("boosters that have ended", ClearProgress::EndInfiniteBoosters);
        Try("its cups", [&] { win.mastercup = FinishRecords::MasterCups(); });
        Try("its record", [&] { Reward(); });
        // The tokens are stored in the win first, since AddBoardPoints is given the same object.
        Try("the points of its event", [&] {
            win.board_tokens = EventProgress::BoardTokens(win);
            EventProgress::AddBoardPoints(win);
        });
        Try("its chance", [&] { StageRewards::GiveChance(win); });
        Try("the jewel box", [&] { StageRewards::FillJewelBox(win); });
        Try("the reward box", [&] { StageRewards::FillRewardBox(win); });
        Try("the island's reward", StageRewards::GiveTapEvent);
        Try("the log of its rewards", ActionLog::SendGetItemInfos);
        Try("its result", [&] { ClearStage(); });
        Try("the plays of its event", EventProgress::CountPlay);
        Try("the plays of its quest", CountQuestPlay);
        Try("its log", [&] {
            FinishLogs::NoteEndOfPlay(mPG);
            FinishLogs::SendFinish(mPG, FinishLogs::Result::Win);
        });
        Try("its heart", ClearProgress::ReturnHeart);
        // Called a second time because the heart is returned only after the first call, which
        // therefore can't include it.
        Try("the log of its heart", ActionLog::SendGetItemInfos);
        Try("its rankings", [&] { FinishRecords::Queue(win); });
        Try("the player's level", [&] { level = FinishPosts::NoteLevel(); });
        Try("the next stage", ClearProgress::SetNextStage);
        Try("the next stage of its event", EventProgress::AdvanceStage);
        Try("new features", [] {
            FunctionReleaseManager::Instance()->ReleaseFunctionPuzzleProgress(
                FunctionReleaseManager::eFunction::AttackToMonster, true);
        });
        // The last argument is the gain in stars: a stage that had 1 star before logs 3 - 1 = 2.
        Try("the player's record",
            [&] { FinishLogs::WriteLog_GameEnd_Win(win.firstclear, win.star, win.star - win.before_star); });
        Try("achievements", [&] { CountAchievements(); });
    }
    Save().MirrorSave();
    // Sends the results after saving, since they are sent again from the save until the server has accepted them.
    Try("its posts", [&] {
        // These three share one Try, so a failure in one of them skips those after it; the task is
        // then not started.
        ActionLog::SendStack();
        FinishPosts::SendLevel(level);
        m_Posts = StartProcessTask(FinishRecords::Post(mWinParameter));
    });
    Try("its backup", UserDataManager::UploadForOtherDevices);
}

void WinProcess::PostFinish(const Callback<>& finished) {
    // With no task or one that has ended, finished runs at once, inside this call.
    if (!m_Posts || !m_Posts->IsRunning()) return finished();
    // The task and the callback are parameters and not captures, because parameters are copied
    // into the coroutine, while captures would die with this temporary lambda at the end of the
    // statement. The inner lambda may refer to posts, which lives as long as the coroutine.
    StartProcessTask([](StartedTask<void> posts, Callback<> finished) -> Task<> {
        co_await Until([&] { return !posts.IsRunning(); });
        finished();
    }(*m_Posts, finished));
}
