#pragma once

#include "core/define/Item.h"
#include "core/define/Stage.h"

struct PuzzleStage;
struct PuzzleStageData;
struct Stage;
namespace Define::Puzzle {
enum class PO_KIND : int32_t;
enum class TIMESCALE : int32_t;
} // namespace Define::Puzzle
namespace engine {
class Texture;
}
namespace tavro_App_API {
struct GetCompetitionPuzzleStartResponse;
struct GetMasterQuestPuzzleStartResponse;
struct GetRaidPuzzleStartResponse;
struct PostCompetitionPuzzleFinishResponse;
} // namespace tavro_App_API

// The stage that the player has chosen. It outlasts a new start of the game's flow.
struct ChosenStage {
    Shared<Stage> mStage;
    Shared<PuzzleStage> mPuzzleStage;
    Shared<Texture> IslandView; // behind the board, if the stage wants it
    // The definitions of the one that is played, of its two ways to be played, and of the one that is made ready.
    Shared<PuzzleStageData> mPuzzleStageParData, mPuzzleNormalStageParData, mPuzzleMasterStageParData;
    Shared<PuzzleStageData> mPuzzleStageParDataNext;
    bool IsMasterQuestStage = false, IsSubQuestStage = false, IsNoUseHeartStage = false;
    int32_t SubQuestStageId = -1, SubQuestSectionId = -1;
    int32_t SubQuestType = 0; // a SubQuestData::Set::SubQuestType
    bool IsEventDirectShowCheck = false;
    Define::Stage::EventType TransitionEventDirectRequest{}; // whose dialog opens after the stage
    bool mHomeDirectStartPuzzleRequest = false;              // a new player goes from the title straight into a stage
};

// What dialogs and events have settled for the stage that is made ready or played, and how it went.
//     StageContext& stage = GetStageContext();
//     if (stage.IsCampainActiveStage()) ...
struct StageContext : ChosenStage {
    ENUM(eEvaluationPuzzleType, int32_t, NONE, FAILD, CLEAR, HARDCLEAR);

    Define::Stage::StageType mStageType{};
    Define::Stage::EventType mEventType{};
    eEvaluationPuzzleType EvaluatiaonPuzzleType = eEvaluationPuzzleType::FAILD;

    bool PuzzleSkip = false;
    float PuzzleDeltaTime = 0, PuzzleFrameDeltaMul = 1;
    Define::Puzzle::TIMESCALE PuzzleTimeScale{};
    bool PuzzleNextShowOpenStagePlayPopup = false; // back home, the next stage is offered at once

    // What the server has said to the start and the end of stages that count for others too.
    Shared<tavro_App_API::GetMasterQuestPuzzleStartResponse> MasterQuestPuzzleStartResponse;
    Shared<tavro_App_API::GetCompetitionPuzzleStartResponse> GetSpRankingPuzzleStartResponse,
        GetGrunbelRacePuzzleStartResponse, GetEationgContestPuzzleStartResponse;
    Shared<tavro_App_API::PostCompetitionPuzzleFinishResponse> PostSpRankingPuzzleFinishResponse,
        PostGrunbelRacePuzzleFinishResponse, PostEationgContestPuzzleFinishResponse;
    Shared<tavro_App_API::GetRaidPuzzleStartResponse> GetCoopMonsterBattlePuzzleStartResponse;

    using Boosters = Dict<Define::Item::BoosterId, Define::Item::Id>;
    Boosters mUsePuzzlePreBoosters = Boosters::Empty(), mUsePuzzlePreBoostersBackup = Boosters::Empty();
    // By the present play.
    struct Cost {
        int32_t Hearts = 0, Tickets = 0;
        Boosters Items = Boosters::Empty();
    } Paid;
    bool mWatchedPuzzlePreMovie = false;

    bool mPuzzlePowerUpValidStage = false;
    int32_t mPuzzlePowerUpLevel = 0, mPuzzlePowerUpWinCount = 0;
    bool mPuzzlePowerUpLevelUp = false;

    // Which chances, rankings and campaigns the stage counts for.
    bool PuzzleMewkinChanceValidStage = false;
    bool PuzzleSPRankingValidStage = false;
    bool PuzzleGrunbelRaceValidStage = false;
    bool IsPuzzleEatingContestValidStage = false, IsBoostingEatingContest = false;
    bool PuzzleBingo3RateChanceValidStage = false;
    bool Puzzle2RateChanceValidStage = false;
    bool PuzzleValueUpChanceValidStage = false;
    bool PuzzleEmergencyValidStage = false;
    bool PuzzleCampaignValidStage = false;
    // -1 for none
    float PuzzleCampaignZozorefullTime = -1, PuzzleCampaignMaterialUpRatio = -1, PuzzleCampaignGemUpRatio = -1;

    int32_t OverrideStageId = 0, RepelDataId = 0;
    bool IsStrayRepel = false;
    int32_t PushStagePlayLocation = 0; // 1 when the dialog of an event has led to the stage

    // The picture that the stage shows in place of a piece's own, or an empty text.
    Text GetChangePieceSpriteName(Define::Puzzle::PO_KIND kind) const;
    bool IsCampainActiveStage() const;
    bool IsBeginnerEventStage() const; // where neither boosters nor cat power are the player's own
    // No stage is played any more, whatever was chosen last.
    void Leave();
    // With the game's flow everything but the choice does.
    void StartAfresh();
};

StageContext& GetStageContext();
