/*
 * Describes the named values in m_Content and registers their asset type.
 */
#include "core/containers/VariablesContainer.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(VariablesContainer, FIELD(m_Content));
DATA_ASSET(VariablesContainer);
