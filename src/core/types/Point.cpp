/*
 * Describes the fields of both point types and joins points with sizes into rectangles. A whole
 * point with a real size is first widened to PointF.
 */
#include "core/types/Point.h"

#include "engine/values/RectInt.h"

namespace Types {

DESCRIBE(Point, POSITIONAL, FIELD(X), FIELD(Y));
DESCRIBE(PointF, POSITIONAL, FIELD(X), FIELD(Y));

RectInt Point::Combine(Size size) const { return {X, Y, size.Width, size.Height}; }
Rect Point::Combine(SizeF size) const { return PointF(*this).Combine(size); }
Rect PointF::Combine(SizeF size) const { return {*this, size}; }

} // namespace Types
