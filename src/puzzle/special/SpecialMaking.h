#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Turns matches of four or more pieces into special pieces.
class SpecialMaking : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool MakeSPPOFromPO(const Shared<MatchInfo>& info);
    // Returns the special piece that a group of equal pieces would become.
    Define::Puzzle::PO_PICFORM GetFormFromPOLink(const PieceList* polink) const;
    float MakeSkillPOs(int32_t num, float delaytime);
};
