#include "puzzle/gimmicks/Walkers.h"

void Walkers::MoveActionSnoutle(PuzzleObject&) {}
void Walkers::MoveActionGrakk(PuzzleObject&) {}
void Walkers::ClearActionSnoutle(PuzzleObject*) {}
bool Walkers::IsClearConditionSnoutle() const { return false; }
bool Walkers::IsClearConditionGrakk() const { return false; }
void Walkers::UpdateSnoutle() {}
void Walkers::UpdateGrakk() {}
void Walkers::DieActionGrakk(PuzzleObject&) {}
std::pair<bool, bool> Walkers::EnableCallGrakk() const { return {}; }
bool Walkers::MonsterQuestEnemyAttackCallGrakk() { return false; }
