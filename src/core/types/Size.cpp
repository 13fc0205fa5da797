/*
 * Describes the fields of both size types. Each Combine swaps the operands and leaves the work to
 * the point, so the rectangles are built in one place.
 */
#include "core/types/Size.h"

#include "core/types/Point.h"
#include "engine/values/RectInt.h"

namespace Types {

DESCRIBE(Size, POSITIONAL, FIELD(Width), FIELD(Height));
DESCRIBE(SizeF, POSITIONAL, FIELD(Width), FIELD(Height));

RectInt Size::Combine(Point point) const { return point.Combine(*this); }
Rect Size::Combine(PointF point) const { return point.Combine(*this); }
Rect SizeF::Combine(PointF point) const { return point.Combine(*this); }

} // namespace Types
