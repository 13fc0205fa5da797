/*
 * Loads the stages of one city from the game's assets and lets a CarefulPlayer play them on a test
 * board. Load comes first, since it hands the stage to the board; Begin starts it from a seed, and
 * Play calls Begin itself before it makes moves. Loading is asynchronous, but callers don't
 * notice, as the driver is run until it has finished.
 */
#include "puzzle/CityGames.h"

#include "assets/AddressablePseudo.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Format.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

// Members are initialized in the order of their declaration. Read uses m_Driver, so that must stay
// declared before m_City.
CityGames::CityGames(Driver& driver, TestBoard& board, int32_t city)
    : m_Driver(driver),
      m_Board(board),
      m_Player(board),
      m_City(StageDatas::Deserialize(Read(Format(StageDatas::BLTIN_ADDRESS_FORMAT, city)))) {}

Bytes CityGames::Read(const Text& address) {
    // The address is passed by value, so that the coroutine keeps a copy of its own while it is
    // suspended.
    const auto load = [](Text address) -> Task<Shared<TextAsset>> {
        co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<TextAsset>(address);
    };
    const Task<Shared<TextAsset>> loading = StartProcessTask(load(address));
    m_Driver.RunUntil([&] { return !loading.IsRunning(); }, 10000);
    return (*loading.Result())->Content();
}

int32_t CityGames::Count() const { return m_City->stages.Count(); }

// Marks all lessons as done. Those about the rush are missing before the stage that teaches it, so that there is no
// rush either.
void CityGames::Learn(int32_t stage) {
    using Lesson = Define::TutorialFlag::Id;
    constexpr int32_t BeforeRush = 14;
    auto& flags = Data::UserData::Instance()->mPlayer->TutorialFlag;
    for (int32_t id = 0; id < static_cast<int32_t>(Lesson::Max); ++id) flags.On(static_cast<Lesson>(id));
    if (stage > BeforeRush) return;
    flags.Off(Lesson::PUZZLE_RIRERIRE_RUSH_GAUGE);
    flags.Off(Lesson::PUZZLE_RIRERIRE_RUSH);
}

const PuzzleStageData& CityGames::Load(int32_t stage) {
    StageContext& context = GetStageContext();
    context.mStageType = Define::Stage::StageType::Normal;
    // Stages are counted from 1 and the list from 0, so stage must lie between 1 and Count().
    context.mStage = m_City->stages.At(stage - 1).Value;
    context.mPuzzleStage = context.mStage->puzzlestage;
    Learn(stage);
    m_Board.Stage = ReadStageFile<PuzzleStageData>(Read(Format("StageData{0:D6}", context.mPuzzleStage->stagedataid)));
    m_Board.Stage->Initialize();
    return *m_Board.Stage;
}

void CityGames::Begin(int32_t seed) {
    // The board starts with 1000 moves, which serves as no limit. The stage gets its own limit
    // back at the end, so that whoever reads it later finds the real one.
    const int32_t limit = std::exchange(m_Board.Stage->MoveLimit, 1000);
    // The player and the puzzle are seeded separately, and both before the board is loaded, so
    // that the pieces it begins with depend on the seed too.
    m_Player.SetSeed(seed);
    PuzzleUtil::SetRandomSeed(seed);
    GetStageContext().PuzzleSkip = true;
    m_Board.Load(m_Board.Stage->BoardID);
    m_Board.Rest();
    m_Board.Stage->MoveLimit = limit;
}

int32_t CityGames::Play(int32_t seed, int32_t most) {
    Begin(seed);
    const PuzzleGame& game = *m_Board.Game;
    // The win is checked before the number of moves, and giving up for lack of a move counts like
    // reaching the limit. A result below "most" is therefore a win.
    while (!game.Goals->CheckWin())
        if (game.Score->mUseMoveNum >= most || !m_Player.Move()) return most;
    return game.Score->mUseMoveNum;
}
