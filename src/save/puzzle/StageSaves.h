#pragma once

#include "save/SaveSection.h"

namespace tavro_App_API {
struct GameData;
}

namespace Data::User {

// The player's results in each stage. Only some kinds of stages store them. The results of others depend on the
// player's progress and the current stage, and last until the game ends. Nothing here saves; callers save the sections.
class StageSaves : public SaveSection {
public:
    class StageSave {
    public:
        class PuzzleStageSave {
        public:
            ENUM(FlagBit, uint8_t, NeedServerSaves = 1, StatusPlayed = 2, StatusClear = 4, reserve3 = 8, StarBit0 = 16,
                 StarBit1 = 32, reserve6 = 64, reserve7 = 128);
            ENUM(PUZZLESTAGESTATUS, int32_t, NOTPLAY, PLAYED, CLEAR);

            int32_t Score() const { return m_Score; } // the best score
            void SetScore(int32_t value);
            int32_t Star() const;
            void SetStar(int32_t value); // up to 3
            uint8_t Flags() const { return m_Flags; }
            void SetFlags(uint8_t value);

            // Stages that store their results are never PLAYED. For all others SetStatus does nothing.
            PUZZLESTAGESTATUS Status() const;
            void SetStatus(PUZZLESTAGESTATUS status);
            bool IsClear() const;
            int32_t PlayNum() const; // -1 if its sub-quest no longer exists
            void AddPlayCount() { ++m_PlayNum; }

            bool NeedServerSave() const { return Has(FlagBit::NeedServerSaves); } // true if it was ever changed

        private:
            friend class StageSaves;
            bool Has(FlagBit flag) const { return m_Flags & static_cast<uint8_t>(flag); }

            int32_t m_Score = 0;
            uint8_t m_PlayNum = 0; // wraps around after 255
            uint8_t m_Flags = 0;
            int32_t m_StageId = 0; // set by GetStageSave; before that only the flags count
            int32_t m_Star = -1;   // as set in this run; -1 for none
            DESCRIBED(PuzzleStageSave);
        };

        StageSave() : mPuzzleStage(New<PuzzleStageSave>()) {}
        Shared<PuzzleStageSave> mPuzzleStage; // null if the file is damaged

        bool NeedServerSave() const { return mPuzzleStage && mPuzzleStage->NeedServerSave(); }

    private:
        DESCRIBED(StageSave);
    };
    using Table = Dict<int32_t, Shared<StageSave>>;

    Table mStageSaveDict = Table::Empty();
    Table mStageSaveTempDict = Table::Empty(); // not stored

    // Returns the result, which is created if necessary.
    Shared<StageSave> GetStageSave(int32_t stageId);
    Shared<StageSave::PuzzleStageSave> GetPuzzleStageSave(int32_t stageId) {
        return GetStageSave(stageId)->mPuzzleStage;
    }
    void SetStageSave(int32_t stageId, const Shared<StageSave>& save);
    List<Shared<StageSave>> GetExistCityStageSaves(int32_t cityId) const;

    void SetPuzzleStagePlay(int32_t stageId); // counts a play, also for the player and the rankings
    bool SetPuzzleStageClear(int32_t stageId, int32_t score, int32_t star); // returns whether the score is a new best

    // Returns the results as texts for the server, by tag: all of them, or only those that were ever changed.
    Dict<Text, Text> MakeServerStageSaveBlocks(bool force) const;
    // These read the results from such texts. If one is unreadable, nothing changes, and the result is false or an
    // absent table.
    static bool LoadServerStageSaveBlock(const Text& text, Table& target);
    static Table LoadServerStageSaveBlocksToSaveDatas(const List<tavro_App_API::GameData>& entries);
    static bool LoadServerStageSaveBlocksToNowSaves(const List<tavro_App_API::GameData>& entries);

    void AfterRead();

private:
    Table& TableOf(int32_t stageId);

    DESCRIBED(StageSaves);
};

} // namespace Data::User
