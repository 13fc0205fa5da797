/*
 * Reports the sizes that were set by hand, one axis at a time. Unset values stay at -1, by which
 * Layout::Measure recognises that it must keep the other components' size.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/ui/Layout.h"

namespace engine {

COMPONENT(LayoutElement, FIELD_AS(m_MinSize, "MinSize"), FIELD_AS(m_PreferredSize, "PreferredSize"),
          FIELD_AS(m_FlexibleSize, "FlexibleSize"), FIELD_AS(m_IgnoresLayout, "IgnoresLayout"));

LayoutSize LayoutElement::Measure(Axis axis) const {
    return {Layout::Along(axis, m_MinSize), Layout::Along(axis, m_PreferredSize), Layout::Along(axis, m_FlexibleSize)};
}

} // namespace engine
