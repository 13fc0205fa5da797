#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// What the player has reached in each stage. Only some kinds of stages keep it in the file; what the others tell
// depends on the player's progress, and lasts until the game ends.
class StageSaves : public SaveSection {
public:
    class StageSave {
    public:
        class PuzzleStageSave {
        public:
            ENUM(FlagBit, uint8_t, NeedServerSaves = 1, StatusPlayed = 2, StatusClear = 4, reserve3 = 8, StarBit0 = 16,
                 StarBit1 = 32, reserve6 = 64, reserve7 = 128);

            int32_t mScore = 0; // the best one
            uint8_t mPlayNum = 0;
            uint8_t mFlags = 0;  // of FlagBit
            int32_t StageId = 0; // known from the first look-up on; until then the flags alone count

            bool IsClear() const;

        private:
            DESCRIBED(PuzzleStageSave);
        };

        StageSave() : mPuzzleStage(New<PuzzleStageSave>()) {}
        Shared<PuzzleStageSave> mPuzzleStage; // a damaged file may have none

    private:
        DESCRIBED(StageSave);
    };

    Dict<int32_t, Shared<StageSave>> mStageSaveDict = Dict<int32_t, Shared<StageSave>>::Empty();
    Dict<int32_t, Shared<StageSave>> mStageSaveTempDict = Dict<int32_t, Shared<StageSave>>::Empty(); // not stored

    // Made when there is none yet.
    Shared<StageSave> GetStageSave(int32_t stageId);
    Shared<StageSave::PuzzleStageSave> GetPuzzleStageSave(int32_t stageId) {
        return GetStageSave(stageId)->mPuzzleStage;
    }

    void AfterRead();

private:
    DESCRIBED(StageSaves);
};

} // namespace Data::User
