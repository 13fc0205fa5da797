#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Two special pieces together.
class SpecialMix : public PuzzleConcern {
public:
    using PO_SPMIXKIND = Define::Puzzle::PO_SPMIXKIND;

    using PuzzleConcern::PuzzleConcern;

    int32_t mSPMixEffectCounter = 0; // effects that hold the matches up
    int32_t mTotalSPMixCrushNum[static_cast<size_t>(PO_SPMIXKIND::NUM)] = {};
    PO_SPMIXKIND mComplimentSPMIXKind{};

    void Reset();
    // mbkind is the colour of a horn.
    PO_SPMIXKIND GetSPMixKindFromPOs(const PieceList& pos, int32_t& mbkind) const;
    bool MakeSPMix(const Shared<MatchInfo>& info);

    // Groups of special pieces that touch each other.
    void CheckAllSPMixPOLinking(bool force, bool updateeffect);
    const PieceList* GetSPMixPOLink(const PuzzleObject* includePO) const;
    const PieceList& LargestLink() const; // empty when there is none

    // For as long as an effect lasts, whether it is seen or not.
    void HoldMatches(float seconds);
    void IncSPMixEffectCounter() { ++mSPMixEffectCounter; }
    void DecSPMixEffectCounter() { mSPMixEffectCounter = std::max(mSPMixEffectCounter - 1, 0); }
    bool IsExistSPMixEffect() const { return mSPMixEffectCounter > 0; }
    void UpdateSafeTimer(float deltatime); // an effect that never tells of its end counts as ended

private:
    bool CanLink(const PuzzleObject* piece) const;
    void AddNeighbours(PuzzleObject* piece, PieceList& group) const;

    List<PieceList> mSPMixPOLinksArray;
    int32_t mSPMixPOLinksSize = 0;
    float mSafeTimerSPMixEffect = 0;
};
