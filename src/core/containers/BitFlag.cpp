/*
 * Lists the flag mask first, then the two fields that the id constructor sets.
 */
#include "core/containers/BitFlag.h"

DESCRIBE(BitFlag, POSITIONAL, FIELD(Flag), FIELD(useApiSave), FIELD(SaveId));
