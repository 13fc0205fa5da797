#include "puzzle/CityGames.h"

#include "app/StageContext.h"
#include "assets/AddressablePseudo.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Format.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

CityGames::CityGames(Driver& driver, TestBoard& board)
    : m_Driver(driver),
      m_Board(board),
      m_Player(board),
      m_City(StageDatas::Deserialize(Read("BLTIN_CityStageData001"))) {}

Bytes CityGames::Read(const Text& address) {
    const auto load = [](Text address) -> Task<Shared<TextAsset>> {
        co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<TextAsset>(address);
    };
    const Task<Shared<TextAsset>> loading = StartProcessTask(load(address));
    m_Driver.RunUntil([&] { return !loading.IsRunning(); }, 10000);
    return (*loading.Result())->Content();
}

int32_t CityGames::Count() const { return m_City->stages.Count(); }

const PuzzleStageData& CityGames::Load(int32_t stage) {
    const int32_t definition = m_City->stages.At(stage - 1).Value->puzzlestage->stagedataid;
    m_Board.Stage = ReadStageFile<PuzzleStageData>(Read(Format("StageData{0:D6}", definition)));
    m_Board.Stage->Initialize();
    return *m_Board.Stage;
}

int32_t CityGames::Play(int32_t seed, int32_t most) {
    const int32_t limit = std::exchange(m_Board.Stage->MoveLimit, 1000);
    m_Player.SetSeed(seed);
    PuzzleUtil::SetRandomSeed(seed);
    GetStageContext().PuzzleSkip = true;
    m_Board.Load(m_Board.Stage->BoardID);
    m_Board.Rest();
    m_Board.Stage->MoveLimit = limit;
    const PuzzleGame& game = *m_Board.Game;
    while (!game.Goals->CheckWin())
        if (game.Score->mUseMoveNum >= most || !m_Player.Move()) return most;
    return game.Score->mUseMoveNum;
}
