/*
 * Derives a distinct type from VariablesContainer, adding only the DESCRIBED declaration.
 */
#pragma once

#include "core/VariablesContainer.h"

class ReadOnlyVariables : public VariablesContainer {
    DESCRIBED(ReadOnlyVariables);
};
