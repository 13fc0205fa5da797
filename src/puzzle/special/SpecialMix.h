#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Mixes two special pieces that are swapped or touch each other.
class SpecialMix : public PuzzleConcern {
public:
    using PO_SPMIXKIND = Define::Puzzle::PO_SPMIXKIND;

    using PuzzleConcern::PuzzleConcern;

    int32_t mSPMixEffectCounter = 0; // number of effects during which no match is processed
    int32_t mTotalSPMixCrushNum[static_cast<size_t>(PO_SPMIXKIND::NUM)] = {};
    PO_SPMIXKIND mComplimentSPMIXKind{};

    void Reset();
    // mbkind returns the colour of the horn, if there is one.
    PO_SPMIXKIND GetSPMixKindFromPOs(const PieceList& pos, int32_t& mbkind) const;
    bool MakeSPMix(const Shared<MatchInfo>& info);

    // Finds groups of special pieces that touch each other.
    void CheckAllSPMixPOLinking(bool force, bool updateeffect);
    const PieceList* GetSPMixPOLink(const PuzzleObject* includePO) const;
    const PieceList& LargestLink() const; // empty if there is no group

    // Suspends matches for the duration of an effect, with or without graphics.
    void HoldMatches(float seconds);
    void IncSPMixEffectCounter() { ++mSPMixEffectCounter; }
    void DecSPMixEffectCounter() { mSPMixEffectCounter = std::max(mSPMixEffectCounter - 1, 0); }
    bool IsExistSPMixEffect() const { return mSPMixEffectCounter > 0; }
    void UpdateSafeTimer(float deltatime); // ends effects that have failed to report their end

private:
    bool CanLink(const PuzzleObject* piece) const;
    void AddNeighbours(PuzzleObject* piece, PieceList& group) const;

    List<PieceList> mSPMixPOLinksArray;
    int32_t mSPMixPOLinksSize = 0;
    float mSafeTimerSPMixEffect = 0;
};
