/*
 * Lists the fields of the curves and rebuilds the lookup by kind, so Initialize must run again
 * whenever mCurves has changed.
 */
#include "design/puzzle/CustomCurves.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(CustomCurves::CustomCurve, FIELD(Name), FIELD(Kind), FIELD(Curve));
DESCRIBE(CustomCurves, FIELD(mCurves));
DATA_ASSET(CustomCurves);

void CustomCurves::Initialize() {
    mCurvesDict.Clear();
    for (const CustomCurve& curve : mCurves) mCurvesDict.GetOrAdd(curve.Kind) = curve.Curve;
}
