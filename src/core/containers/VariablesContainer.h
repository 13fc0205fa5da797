#pragma once

#include "core/types/IVariable.h"

// Named values as an asset of their own. They do not change while the game runs.
class VariablesContainer : public Asset, public Types::IVariable {
    DESCRIBED(VariablesContainer);
};
