/*
 * Registers the ornament under its type whenever it is enabled.
 */
#include "island/GraphicOption.h"

COMPONENT(GraphicOption, FIELD(Type));

void GraphicOption::OnEnable() {
    if (GraphicManager::HasInstance()) GraphicManager::Instance()->SetGraphicOption(Type, this);
}
