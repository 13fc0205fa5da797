#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/PointerAct.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// Lets templates and other classes handle touches of its object. Kinds of events without a listener are passed on to
// the objects above.
//     GetComponent<EventTrigger>()->OnClick.Append(this, &Partner::OnTap);
class EventTrigger : public Component {
public:
    UiEvent<PointerEvent&> OnDown, OnUp, OnClick;
    UiEvent<PointerEvent&> OnBeginDrag, OnDrag, OnEndDrag;
    UiEvent<PointerEvent&> OnEnter, OnMove, OnExit;

    // Returns null for acts without an event.
    const UiEvent<PointerEvent&>* Find(PointerAct act) const;

    DESCRIBED(EventTrigger);
};

} // namespace engine
