/*
 * Passes pointer acts on to components. Hears tells whether a component responds to the kind of
 * act, and Tell delivers one act. Both treat an EventTrigger by the events it has and any other
 * component by the handler interfaces it implements, and both ignore a component that is off.
 */
#include "engine/ui/PointerAct.h"

#include "engine/files/Log.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/PointerHandlers.h"

namespace engine {

namespace {

// The acts of one handler interface.
struct Kind {
    PointerAct First, Last;
};
// Relies on the order of the enum: each act belongs to the first range that doesn't end before it.
// Drag lies after Click and not after EndDrag, so it is in the drag range; what comes later is
// hovering.
constexpr Kind KindOf(PointerAct act) {
    for (const Kind kind : {Kind{PointerAct::Down, PointerAct::Up},
                            {PointerAct::Click, PointerAct::Click},
                            {PointerAct::PotentialDrag, PointerAct::EndDrag}})
        if (act <= kind.Last) return kind;
    return {PointerAct::Enter, PointerAct::Exit};
}

// One listener in the range is enough. A trigger that only listens to Up also hears Down, just as
// a PressHandler takes both.
bool IsHeard(const EventTrigger& trigger, Kind kind) {
    for (int act = static_cast<int>(kind.First); act <= static_cast<int>(kind.Last); ++act) {
        const UiEvent<PointerEvent&>* event = trigger.Find(static_cast<PointerAct>(act));
        if (event && event->IsHeard()) return true;
    }
    return false;
}

// Calls the component if it implements the interface.
template <class Handler>
void Call(Component& component, void (Handler::*method)(PointerEvent&), PointerEvent& event) {
    if (auto* handler = dynamic_cast<Handler*>(&component)) (handler->*method)(event);
}

} // namespace

bool Hears(Component& component, PointerAct act) {
    if (!component.IsOn()) return false;
    const Kind kind = KindOf(act);
    if (const auto* trigger = dynamic_cast<EventTrigger*>(&component)) return IsHeard(*trigger, kind);
    switch (kind.First) {
        case PointerAct::Down: return dynamic_cast<PressHandler*>(&component);
        case PointerAct::Click: return dynamic_cast<ClickHandler*>(&component);
        case PointerAct::PotentialDrag: return dynamic_cast<DragHandler*>(&component);
        default: return dynamic_cast<HoverHandler*>(&component);
    }
}

void Tell(Component& component, PointerAct act, PointerEvent& event) {
    // Checked again here, because the component can have been switched off since Hears was asked.
    if (!component.IsOn()) return;
    try {
        if (const auto* trigger = dynamic_cast<EventTrigger*>(&component)) {
            if (const UiEvent<PointerEvent&>* heard = trigger->Find(act)) (*heard)(event);
            // A trigger is done at this point, even if nobody listens to the act.
            return;
        }
        switch (act) {
            case PointerAct::Down: return Call(component, &PressHandler::OnPointerDown, event);
            case PointerAct::Up: return Call(component, &PressHandler::OnPointerUp, event);
            case PointerAct::Click: return Call(component, &ClickHandler::OnPointerClick, event);
            case PointerAct::PotentialDrag: return Call(component, &DragHandler::OnPotentialDrag, event);
            case PointerAct::BeginDrag: return Call(component, &DragHandler::OnBeginDrag, event);
            case PointerAct::Drag: return Call(component, &DragHandler::OnDrag, event);
            case PointerAct::EndDrag: return Call(component, &DragHandler::OnEndDrag, event);
            case PointerAct::Enter: return Call(component, &HoverHandler::OnPointerEnter, event);
            case PointerAct::Move: return Call(component, &HoverHandler::OnPointerMove, event);
            case PointerAct::Exit: return Call(component, &HoverHandler::OnPointerExit, event);
        }
    } catch (...) {
        // An exception in a handler ends here with a log entry that names the object and the
        // class, so the caller can go on to other components.
        Log::Error(component.GetSceneObject()->Path() + ", " + Text(component.Class().Name) +
                   ", touched: " + DescribeError(std::current_exception()));
    }
}

} // namespace engine
