#include "puzzle/monsters/MonsterAttacks.h"

void MonsterAttacks::Start(Define::Puzzle::PO_KIND) { SetMonsterAttackEffectFinished(true); }
