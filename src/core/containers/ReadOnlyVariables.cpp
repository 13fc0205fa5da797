/*
 * Registers the asset type and describes the inherited m_Content as its data.
 */
#include "core/containers/ReadOnlyVariables.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(ReadOnlyVariables, FIELD(m_Content));
DATA_ASSET(ReadOnlyVariables);
