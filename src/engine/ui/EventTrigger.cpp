/*
 * Finds the event that belongs to a kind of pointer act, so that a caller can choose the act at
 * run time and then see whether it has listeners.
 */
#include "engine/ui/EventTrigger.h"

namespace engine {

COMPONENT(EventTrigger, FIELD(OnDown), FIELD(OnUp), FIELD(OnClick), FIELD(OnBeginDrag), FIELD(OnDrag), FIELD(OnEndDrag),
          FIELD(OnEnter), FIELD(OnMove), FIELD(OnExit));

const UiEvent<PointerEvent&>* EventTrigger::Find(PointerAct act) const {
    switch (act) {
        case PointerAct::Down: return &OnDown;
        case PointerAct::Up: return &OnUp;
        case PointerAct::Click: return &OnClick;
        // Null tells the caller that this component has nothing to raise for the act.
        case PointerAct::PotentialDrag: return nullptr;
        case PointerAct::BeginDrag: return &OnBeginDrag;
        case PointerAct::Drag: return &OnDrag;
        case PointerAct::EndDrag: return &OnEndDrag;
        case PointerAct::Enter: return &OnEnter;
        case PointerAct::Move: return &OnMove;
        case PointerAct::Exit: return &OnExit;
    }
    return nullptr;
}

} // namespace engine
