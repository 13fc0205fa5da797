#include "engine/ui/CanvasGroup.h"

namespace engine {

COMPONENT(CanvasGroup, FIELD_AS(m_Alpha, "Alpha"), FIELD_AS(m_Interactable, "Interactable"),
          FIELD_AS(m_BlocksTaps, "BlocksTaps"), FIELD_AS(m_IgnoresParents, "IgnoresParents"));

} // namespace engine
