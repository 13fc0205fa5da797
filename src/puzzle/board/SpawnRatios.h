#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Which kinds come, and how often. Colours that came too seldom become more likely.
class SpawnRatios : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    using PuzzleConcern::PuzzleConcern;

    // A weighted draw.
    struct Table {
        List<PO_KIND> Kinds = List<PO_KIND>::Empty();
        List<float> Weights = List<float>::Empty(), Adjusted = List<float>::Empty();
        void Add(PO_KIND kind, float weight);
    };

    // For a new stage, and whenever its goals change what should come.
    void InitSPSpawnPORatio();
    void UpdateAdjustedRatio(bool isResetSpawnNums);
    void RemovePORatio(PO_KIND kind, int32_t group);

    PO_KIND GetRandomPOKind(); // a colour of the stage
    List<PO_KIND> GetRandomCrayonColors(int32_t num);
    PO_KIND GetSpawnRandomKindExchange(PO_KIND kind); // a cookie of any colour gets one
    PO_KIND GetRandomColorPOKindFromBoard() const;
    bool IsFillColorPiece(PO_KIND kind) const; // a shuffle may draw it anew
    const List<PO_KIND>& Colors() const { return m_Colors.Kinds; }
    int32_t GroupIndex(int32_t generatorGroup) const; // of a generator's group

    // random is between 0 and 1.
    PO_KIND DrawColor(float random) const;
    PO_KIND Draw(int32_t group, const List<PO_KIND>& ignored, float random) const;

private:
    Table m_Colors;
    List<Table> m_Groups;          // the colours, then what else the group sends
    List<int32_t> m_SpawnNumsSave; // what had come when the balance was last begun anew
};
