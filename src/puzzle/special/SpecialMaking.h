#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// A match of four, five or a shape becomes a special piece.
class SpecialMaking : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool MakeSPPOFromPO(const Shared<MatchInfo>& info);
    // What a group of equal pieces would become.
    Define::Puzzle::PO_PICFORM GetFormFromPOLink(const PieceList* polink) const;
    float MakeSkillPOs(int32_t num, float delaytime);
};
