/*
 * Gives the number of lives as the Sum of the normal and the extended count.
 */
#include "save/Item.h"

namespace Data::User {

int32_t Item::LifeCount() const { return Sum(NormalLifeCount, ExtendLifeCount); }

} // namespace Data::User
