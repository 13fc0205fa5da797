#pragma once

#include "save/SaveSection.h"

namespace tavro_App_API {
struct GameData;
}

namespace Data::User {

// What the player has reached in each stage. Only some kinds of stages keep it in the file; what the others tell
// depends on the player's progress and on the stage being played, and lasts until the game ends. Nothing here saves;
// callers save the sections.
class StageSaves : public SaveSection {
public:
    class StageSave {
    public:
        class PuzzleStageSave {
        public:
            ENUM(FlagBit, uint8_t, NeedServerSaves = 1, StatusPlayed = 2, StatusClear = 4, reserve3 = 8, StarBit0 = 16,
                 StarBit1 = 32, reserve6 = 64, reserve7 = 128);
            ENUM(PUZZLESTAGESTATUS, int32_t, NOTPLAY, PLAYED, CLEAR);

            int32_t Score() const { return m_Score; } // the best one
            void SetScore(int32_t value);
            int32_t Star() const;
            void SetStar(int32_t value); // up to 3
            uint8_t Flags() const { return m_Flags; }
            void SetFlags(uint8_t value);

            // Stages that keep their results are never PLAYED. Of the others the status can't be set.
            PUZZLESTAGESTATUS Status() const;
            void SetStatus(PUZZLESTAGESTATUS status);
            bool IsClear() const;
            int32_t PlayNum() const; // -1 when what it belongs to is gone
            void AddPlayCount() { ++m_PlayNum; }

            bool NeedServerSave() const { return Has(FlagBit::NeedServerSaves); } // anything has ever changed

        private:
            friend class StageSaves;
            bool Has(FlagBit flag) const { return m_Flags & static_cast<uint8_t>(flag); }

            int32_t m_Score = 0;
            uint8_t m_PlayNum = 0; // begins anew after 255
            uint8_t m_Flags = 0;
            int32_t m_StageId = 0; // known from the first look-up on; until then the flags alone count
            int32_t m_Star = -1;   // as it was set in this run
            DESCRIBED(PuzzleStageSave);
        };

        StageSave() : mPuzzleStage(New<PuzzleStageSave>()) {}
        Shared<PuzzleStageSave> mPuzzleStage; // a damaged file may have none

        bool NeedServerSave() const { return mPuzzleStage && mPuzzleStage->NeedServerSave(); }

    private:
        DESCRIBED(StageSave);
    };
    using Table = Dict<int32_t, Shared<StageSave>>;

    Table mStageSaveDict = Table::Empty();
    Table mStageSaveTempDict = Table::Empty(); // not stored

    // Made when there is none yet.
    Shared<StageSave> GetStageSave(int32_t stageId);
    Shared<StageSave::PuzzleStageSave> GetPuzzleStageSave(int32_t stageId) {
        return GetStageSave(stageId)->mPuzzleStage;
    }
    void SetStageSave(int32_t stageId, const Shared<StageSave>& save);
    List<Shared<StageSave>> GetExistCityStageSaves(int32_t cityId) const;

    void SetPuzzleStagePlay(int32_t stageId); // counts it, for the player and the rankings
    bool SetPuzzleStageClear(int32_t stageId, int32_t score, int32_t star); // whether the score is a new best

    // The results as texts for the server, by their tags: what has ever changed, or all.
    Dict<Text, Text> MakeServerStageSaveBlocks(bool force) const;
    // Back from there. An unreadable text changes nothing, and gives false or an absent table.
    static bool LoadServerStageSaveBlock(const Text& text, Table& target);
    static Table LoadServerStageSaveBlocksToSaveDatas(const List<tavro_App_API::GameData>& entries);
    static bool LoadServerStageSaveBlocksToNowSaves(const List<tavro_App_API::GameData>& entries);

    void AfterRead();

private:
    Table& TableOf(int32_t stageId);

    DESCRIBED(StageSaves);
};

} // namespace Data::User
