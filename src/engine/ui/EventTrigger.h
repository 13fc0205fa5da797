#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/PointerAct.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Lets content, and code elsewhere, hear of fingers on its object. Kinds that nobody listens to pass on to the objects
// above.
//     GetComponent<EventTrigger>()->OnClick.Append(this, &Partner::OnTap);
class EventTrigger : public Component {
public:
    UiEvent<PointerEvent&> OnDown, OnUp, OnClick;
    UiEvent<PointerEvent&> OnBeginDrag, OnDrag, OnEndDrag;
    UiEvent<PointerEvent&> OnEnter, OnMove, OnExit;

    // None for what it has no event for.
    const UiEvent<PointerEvent&>* Find(PointerAct act) const;

    DESCRIBED(EventTrigger);
};

} // namespace engine
