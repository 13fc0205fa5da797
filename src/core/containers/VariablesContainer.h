#pragma once

#include "core/types/IVariable.h"

// An asset with named values, which don't change while the game runs.
class VariablesContainer : public Asset, public Types::IVariable {
    DESCRIBED(VariablesContainer);
};
