/*
 * Builds a stage from its concerns and passes each frame on to Flow. The includes supply the
 * complete types that making and deleting the concerns requires, so a new entry in PUZZLE_CONCERNS
 * needs its header here.
 */
#include "puzzle/PuzzleGame.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/GravityLines.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/MatchProcessing.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/Refill.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/special/SpecialMaking.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

COMPONENT(PuzzleGame);

// The comma is part of the macro because PuzzleAdapter follows the last concern.
#define PUZZLE_MAKE(Class, Name) Name(std::make_unique<Class>(*this)),
// Concerns are made in the order of the list, so a constructor can rely on earlier entries only,
// and not on PuzzleAdapter.
PuzzleGame::PuzzleGame() : PUZZLE_CONCERNS(PUZZLE_MAKE) PuzzleAdapter(nullptr) {}
// Defined here because unique_ptr must see the whole class to delete it. Concerns go in reverse
// order, the last entry first.
PuzzleGame::~PuzzleGame() = default;

void PuzzleGame::OnUpdate() { Flow->Update(); }
