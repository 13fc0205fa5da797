#include "puzzle/boosters/CatPowerSkills.h"

// None has been asked for.
bool CatPowerSkills::IsRequestRirePowerSkill() const { return false; }
