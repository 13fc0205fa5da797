#include "puzzle/gimmicks/BoardActors.h"

void BoardActors::MoveActionTank(PuzzleObject&) {}
void BoardActors::ClearActionTank(PuzzleObject*) {}
void BoardActors::MoveActionDragonBug(PuzzleObject&, int32_t) {}
void BoardActors::MoveActionSupercell(PuzzleObject&, int32_t) {}
void BoardActors::GimmikAction_Flanrox(PuzzleObject&) {}
bool BoardActors::BirthFlarnoxFirePO(int32_t, float) { return false; }
void BoardActors::CrushSnowMan(PuzzleObject&, bool) {}
void BoardActors::UpdateDragonBug() {}
void BoardActors::UpdateSupercellStorm() {}
void BoardActors::UpdateBurrowlet() {}
