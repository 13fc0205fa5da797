#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Decides which kinds of pieces come, and how often. Colours that came too rarely become more likely.
class SpawnRatios : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    using PuzzleConcern::PuzzleConcern;

    // Kinds with their weights, for a random choice.
    struct Table {
        List<PO_KIND> Kinds = List<PO_KIND>::Empty();
        List<float> Weights = List<float>::Empty(), Adjusted = List<float>::Empty();
        void Add(PO_KIND kind, float weight);
    };

    // Calculates the weights anew: for a new stage, and whenever progress on its goals changes what should come.
    void InitSPSpawnPORatio();
    void UpdateAdjustedRatio(bool isResetSpawnNums);
    void RemovePORatio(PO_KIND kind, int32_t group);

    PO_KIND GetRandomPOKind(); // returns a random colour of the stage
    List<PO_KIND> GetRandomCrayonColors(int32_t num);
    // Gives a cookie of random colour a certain colour; returns other kinds as they are.
    PO_KIND GetSpawnRandomKindExchange(PO_KIND kind);
    PO_KIND GetRandomColorPOKindFromBoard() const;
    bool IsFillColorPiece(PO_KIND kind) const; // true if a shuffle may change pieces of this kind
    const List<PO_KIND>& Colors() const { return m_Colors.Kinds; }
    int32_t GroupIndex(int32_t generatorGroup) const; // returns the index in m_Groups

    // random is between 0 and 1. The weights are the adjusted ones.
    PO_KIND DrawColor(float random) const;
    PO_KIND Draw(int32_t group, const List<PO_KIND>& ignored, float random) const;

private:
    Table m_Colors;
    List<Table> m_Groups;          // by generator group: the colours, then its other kinds
    List<int32_t> m_SpawnNumsSave; // mSpawnNums when the balance was last reset
};
