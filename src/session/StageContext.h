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

// The stage that the player has chosen. It is kept when the game's flow restarts.
struct ChosenStage {
    Shared<Stage> mStage;
    Shared<PuzzleStage> mPuzzleStage;
    Shared<Texture> IslandView; // the picture behind the board, if the stage needs one
    // The definitions of the current stage, of its normal and master versions, and of the stage that is being prepared.
    Shared<PuzzleStageData> mPuzzleStageParData, mPuzzleNormalStageParData, mPuzzleMasterStageParData;
    Shared<PuzzleStageData> mPuzzleStageParDataNext;
    bool IsMasterQuestStage = false, IsSubQuestStage = false, IsNoUseHeartStage = false;
    int32_t SubQuestStageId = -1, SubQuestSectionId = -1;
    int32_t SubQuestType = 0; // a SubQuestData::Set::SubQuestType
    bool IsEventDirectShowCheck = false;
    Define::Stage::EventType TransitionEventDirectRequest{}; // the event whose dialog opens after the stage
    bool mHomeDirectStartPuzzleRequest = false;              // a new player goes from the title straight into a stage
};

// The state of the stage that is being prepared or played: the settings from dialogs and events, and the result.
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
    bool PuzzleNextShowOpenStagePlayPopup = false; // the home screen offers the next stage at once

    // The server's responses to the start and the end of stages that count for rankings and other shared events.
    Shared<tavro_App_API::GetMasterQuestPuzzleStartResponse> MasterQuestPuzzleStartResponse;
    Shared<tavro_App_API::GetCompetitionPuzzleStartResponse> GetSpRankingPuzzleStartResponse,
        GetGrunbelRacePuzzleStartResponse, GetEationgContestPuzzleStartResponse;
    Shared<tavro_App_API::PostCompetitionPuzzleFinishResponse> PostSpRankingPuzzleFinishResponse,
        PostGrunbelRacePuzzleFinishResponse, PostEationgContestPuzzleFinishResponse;
    Shared<tavro_App_API::GetRaidPuzzleStartResponse> GetCoopMonsterBattlePuzzleStartResponse;

    using Boosters = Dict<Define::Item::BoosterId, Define::Item::Id>;
    Boosters mUsePuzzlePreBoosters = Boosters::Empty(), mUsePuzzlePreBoostersBackup = Boosters::Empty();
    // What the player has paid for the current attempt.
    struct Cost {
        int32_t Hearts = 0, Tickets = 0;
        Boosters Items = Boosters::Empty();
    } Paid;
    bool mWatchedPuzzlePreMovie = false;

    bool mPuzzlePowerUpValidStage = false;
    int32_t mPuzzlePowerUpLevel = 0, mPuzzlePowerUpWinCount = 0;
    bool mPuzzlePowerUpLevelUp = false;

    // The chances, rankings and campaigns for which the stage counts.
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
    int32_t PushStagePlayLocation = 0; // 1 if the player came from an event's dialog

    // Returns the name of the sprite that replaces the piece's own sprite in this stage, or an empty text.
    Text GetChangePieceSpriteName(Define::Puzzle::PO_KIND kind) const;
    bool IsCampainActiveStage() const;
    bool IsBeginnerEventStage() const; // true if the player can't use their own boosters and cat power
    // Called when no stage is being played any more. The chosen stage may remain.
    void Leave();
    // Resets everything but the chosen stage, when the game's flow restarts.
    void StartAfresh();
};

StageContext& GetStageContext();
