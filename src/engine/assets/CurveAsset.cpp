/*
 * Registers curves as a class of assets, read from ".curve" files.
 */
#include "engine/assets/CurveAsset.h"

#include "engine/assets/DataAsset.h"

namespace engine {

DESCRIBE(CurveAsset, FIELD(Value));

static const AssetFormat<DataReader<CurveAsset>> s_Curves("Curve", ".curve");

} // namespace engine
