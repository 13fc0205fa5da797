#include "core/BezierParam.h"

COMPONENT(BezierParam, FIELD(Height), FIELD(HeightRate), FIELD(PowerCurve), FIELD(PowerCurveRate));
