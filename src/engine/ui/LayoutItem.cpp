#include "engine/ui/LayoutItem.h"

namespace engine {

void LayoutItem::MeasureChanged() {}

} // namespace engine
