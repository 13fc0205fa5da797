/*
 * Derives a distinct asset type from VariablesContainer, with the same behavior.
 */
#pragma once

#include "core/containers/VariablesContainer.h"

class ReadOnlyVariables : public VariablesContainer {
    DESCRIBED(ReadOnlyVariables);
};
