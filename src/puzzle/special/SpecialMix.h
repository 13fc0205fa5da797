#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Two special pieces together.
class SpecialMix : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_SPMIXKIND = Define::Puzzle::PO_SPMIXKIND;

    int32_t mSPMixEffectCounter = 0; // effects that hold the matches up
    int32_t mMakeSPMixNum_All_FrameDiff = 0;
    PO_SPMIXKIND mComplimentSPMIXKind{};

    // mbkind is the colour of a horn.
    PO_SPMIXKIND GetSPMixKindFromPOs(const PieceList& pos, int32_t& mbkind) const;
    bool MakeSPMix(const Shared<MatchInfo>& info);
    void CheckAllSPMixPOLinking(bool force, bool updateeffect);
    const PieceList* GetSPMixPOLink(const PuzzleObject* includePO) const;
    void IncSPMixEffectCounter() { ++mSPMixEffectCounter; }
    void DecSPMixEffectCounter() { mSPMixEffectCounter = std::max(mSPMixEffectCounter - 1, 0); }
    bool IsExistSPMixEffect() const { return mSPMixEffectCounter > 0; }
};
