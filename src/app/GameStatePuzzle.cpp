#include "app/GameStatePuzzle.h"

COMPONENT(GameStatePuzzle);
