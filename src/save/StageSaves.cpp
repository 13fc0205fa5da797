/*
 * Keeps the results of stages and decides which stages count as cleared. The kind of a stage
 * selects both the dictionary for its save and the rule in IsClear. GetStageSave creates a missing
 * entry and tells the puzzle save its stage id, so a puzzle save should be fetched through it
 * before IsClear is called.
 */
#include "save/StageSaves.h"

#include "design/StageIDHelper.h"
#include "save/MakeMissing.h"
#include "save/Player.h"
#include "save/UserData.h"

namespace Data::User {
namespace {

// The city of a stage, or what it belongs to instead.
enum class Kind { Other = 0, Main = 1, SubQuest = 2, MaterialTour = 3, BossQuest = 4 };

// The values of Kind must match the city ids from StageIDHelper. Other ids are possible and reach
// the default case in IsClear.
Kind KindOf(int32_t stageId) { return static_cast<Kind>(StageIDHelper::ExtractionCityIDFromStageID(stageId)); }
bool IsKept(int32_t stageId) { return KindOf(stageId) == Kind::Other || KindOf(stageId) == Kind::BossQuest; }

} // namespace

DESCRIBE(StageSaves::StageSave::PuzzleStageSave, POSITIONAL, FIELD(mScore), FIELD(mPlayNum), FIELD(mFlags));
DESCRIBE(StageSaves::StageSave, POSITIONAL, FIELD(mPuzzleStage));
// mStageSaveTempDict isn't listed, so its entries are gone after a restart.
DESCRIBE(StageSaves, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mStageSaveDict), FIELD(mFileCheckFlag));

void StageSaves::AfterRead() {
    MakeMissing(mStageSaveDict);
    for (auto& [id, save] : mStageSaveDict) MakeMissing(save);
}

Shared<StageSaves::StageSave> StageSaves::GetStageSave(int32_t stageId) {
    // A reference into the dictionary, so that MakeMissing fills the entry itself and not a copy.
    Shared<StageSave>& save = (IsKept(stageId) ? mStageSaveDict : mStageSaveTempDict).GetOrAdd(stageId);
    MakeMissing(save);
    // StageId isn't among the stored fields and has to be set again after loading.
    if (save->mPuzzleStage) save->mPuzzleStage->StageId = stageId;
    return save;
}

bool StageSaves::StageSave::PuzzleStageSave::IsClear() const {
    switch (KindOf(StageId)) {
        case Kind::Main: {
            const int32_t number = StageIDHelper::StageIDToDisplayID(StageId);
            const int32_t latest = UserData::Instance()->mPlayer->mLatestClearStageID;
            // Progress is compared by display number: if the latest cleared stage is number 20,
            // then 1 to 20 are clear and 21 isn't. A number of 0 or less is never clear.
            return number > 0 && latest > 0 && StageIDHelper::StageIDToDisplayID(latest) >= number;
        }
        case Kind::SubQuest:
        case Kind::MaterialTour: return false;
        default: return (mFlags & static_cast<uint8_t>(FlagBit::StatusClear)) != 0;
    }
}

} // namespace Data::User
