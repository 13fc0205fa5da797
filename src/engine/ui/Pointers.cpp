/*
 * Turns the touches of a frame into calls on the components of the objects below the fingers. Step
 * hands the touches to Take, which looks up the finger's Pointer and calls Press, Move or Release.
 * Press picks the objects that get the press, the click and the drag by walking up from the
 * touched object; later events go to these stored targets, even if the finger is elsewhere by
 * then. The pointers and the selected object live in one shared state that handlers may change
 * during a call, so targets are stored or cleared before handlers are told.
 */
#include "engine/ui/Pointers.h"

#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerAct.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/ScrollView.h"

namespace engine {

namespace {

// How far a finger must move before a press becomes a drag, in units of a screen as wide as the canvas.
constexpr float DragThreshold = 10;

using Objects = std::vector<Ref<SceneObject>>;

// A finger and the objects that it affects. Kept for a while after the release, to detect double clicks.
struct Pointer : PointerEvent {
    // Cleared when the drag of another object begins, so that the release doesn't count as a
    // click.
    Ref<SceneObject> ClickTarget;
    Objects Hovered; // the innermost first
    bool IsOverUi = false;
};

// A finger number keeps its record after the release, so IsOverUi can still answer for its last
// touch.
struct State {
    std::vector<std::shared_ptr<Pointer>> Pointers; // shared, because handlers may press other objects
    Ref<SceneObject> Selected;
};
Static<State> s_State;

bool Hears(Ref<SceneObject> object, PointerAct act) {
    for (const Ref<Component>& component : object->Components())
        if (Hears(*component, act)) return true;
    return false;
}

// Returns the object, or the nearest one above it, that handles this act.
Ref<SceneObject> FindHearer(Ref<SceneObject> object, PointerAct act) {
    // An icon that doesn't hear the click passes it to the button above it. Without a hearer up to
    // the root, or with a null object, the result is null.
    while (object && !Hears(object, act)) {
        const Ref<Transform> parent = object->GetTransform()->Parent();
        object = parent ? parent->GetSceneObject() : nullptr;
    }
    return object;
}

void Tell(Ref<SceneObject> object, PointerAct act, PointerEvent& event) {
    if (!object) return;
    // Asks again before telling a component, because the handler of an earlier one may have
    // switched it off.
    for (const Ref<Component>& component : object->Components())
        if (component && Hears(*component, act)) Tell(*component, act, event);
}

// True if the finger is over a canvas.
bool LookBelow(Pointer& pointer) {
    // Cleared first, so that a point over nothing doesn't keep the object or camera of the
    // previous event.
    pointer.Over = nullptr;
    pointer.EventCamera = nullptr;
    if (const Ref<Graphic> hit = Canvas::Hit(pointer.Position)) {
        pointer.Over = hit->GetSceneObject();
        pointer.EventCamera = hit->GetCanvas()->Root()->GetCamera();
        return true;
    }
    // The scene is searched only if no graphic is hit, so the canvas hides the objects behind it.
    if (Pointers::s_FindInScene) pointer.Over = Pointers::s_FindInScene(pointer.Position, pointer.EventCamera);
    return false;
}

// Tells the objects that the finger has left or entered.
void Hover(Pointer& pointer, Ref<SceneObject> over) {
    Objects now;
    for (Ref<SceneObject> object = FindHearer(over, PointerAct::Enter); object;) {
        now.push_back(object);
        const Ref<Transform> parent = object->GetTransform()->Parent();
        object = parent ? FindHearer(parent->GetSceneObject(), PointerAct::Enter) : nullptr;
    }
    // Going from an icon in a panel to a button in the same panel, the icon gets Exit and the
    // button Enter, but the panel gets neither. With a null object the new list is empty, and the
    // whole old list gets Exit.
    const Objects before = std::exchange(pointer.Hovered, now);
    const auto tellThoseWithout = [&](const Objects& objects, const Objects& others, PointerAct act) {
        for (const Ref<SceneObject>& object : objects)
            if (std::find(others.begin(), others.end(), object) == others.end()) Tell(object, act, pointer);
    };
    tellThoseWithout(before, now, PointerAct::Exit);
    tellThoseWithout(now, before, PointerAct::Enter);
}

void Press(Pointer& pointer) {
    pointer.IsOverUi = LookBelow(pointer);
    const Ref<SceneObject> selected = Pointers::Selected(), over = pointer.Over;
    // Deselects before the handlers run, so an object that selects itself in its Down handler
    // stays selected.
    if (selected && !(over && over->GetTransform()->IsChildOf(*selected->GetTransform()))) Pointers::Select(nullptr);
    Hover(pointer, over);
    // These may be different objects: a button in a list takes the press and the click, the list
    // takes the drag.
    pointer.ClickTarget = FindHearer(over, PointerAct::Click);
    pointer.DragTarget = FindHearer(over, PointerAct::Drag);
    pointer.Pressed = FindHearer(over, PointerAct::Down);
    Tell(pointer.Pressed, PointerAct::Down, pointer);
    Tell(pointer.DragTarget, PointerAct::PotentialDrag, pointer);
}

// Empties Pressed before telling, so Up is sent once per press. After a drag has taken the press
// away, the call in Release does nothing.
void LetGo(Pointer& pointer) { Tell(std::exchange(pointer.Pressed, nullptr), PointerAct::Up, pointer); }

void Move(Pointer& pointer) {
    // The result is ignored, so IsOverUi keeps the answer from the press.
    LookBelow(pointer);
    Hover(pointer, pointer.Over);
    for (const Ref<SceneObject>& object : Objects(pointer.Hovered)) Tell(object, PointerAct::Move, pointer);

    // On a screen with twice as many pixels across as Canvas::ScreenWidth, the finger must move 20
    // pixels.
    const float threshold = DragThreshold * static_cast<float>(Screen::Get().Width) / Canvas::ScreenWidth;
    if (!pointer.DragTarget) return;
    if (!pointer.IsDragging) {
        // Measured from the press, so that slow movement adds up over several events.
        if (Distance(pointer.Position, pointer.PressPosition) < threshold) return;
        pointer.IsDragging = true;
        // Dragging a list by one of its buttons must not press the button.
        if (pointer.Pressed != pointer.DragTarget) {
            LetGo(pointer);
            pointer.ClickTarget = nullptr;
        }
        Tell(pointer.DragTarget, PointerAct::BeginDrag, pointer);
    }
    // Also sent for the move that began the drag. If the BeginDrag handler has cleared the target,
    // Tell does nothing.
    Tell(pointer.DragTarget, PointerAct::Drag, pointer);
}

// The order is Up, Click, EndDrag, Exit. A cancelled touch skips just the click.
void Release(Pointer& pointer, bool isCancelled) {
    LookBelow(pointer);
    LetGo(pointer);
    const Ref<SceneObject> target = std::exchange(pointer.ClickTarget, nullptr);
    // Compares the hearers, not the touched objects: a press on a button's icon and a release on
    // its label still click the button.
    if (!isCancelled && target && FindHearer(pointer.Over, PointerAct::Click) == target) {
        pointer.ClickTime = Time::UnscaledSeconds();
        Tell(target, PointerAct::Click, pointer);
    }
    if (pointer.IsDragging) Tell(pointer.DragTarget, PointerAct::EndDrag, pointer);
    pointer.IsDragging = false;
    pointer.DragTarget = nullptr;
    Hover(pointer, nullptr);
}

std::shared_ptr<Pointer> PointerOf(int finger) {
    for (const std::shared_ptr<Pointer>& pointer : s_State.Pointers)
        if (pointer->Finger == finger) return pointer;
    const auto pointer = std::make_shared<Pointer>();
    pointer->Finger = finger;
    s_State.Pointers.push_back(pointer);
    return pointer;
}

void Take(const Touch& touch) {
    const std::shared_ptr<Pointer> pointer = PointerOf(touch.Finger);
    const bool begins = touch.Phase == TouchPhase::Began;
    // The old position dates from the finger's previous touch, and would give a large false
    // movement.
    if (begins) pointer->Position = pointer->PressPosition = touch.Position;
    pointer->Movement = touch.Position - pointer->Position;
    pointer->Position = touch.Position;
    if (begins) return Press(*pointer);
    // A touch that moves and ends in the same frame is moved first, so a quick swipe can still
    // begin its drag before the release ends it.
    if (pointer->Movement != Vector2()) Move(*pointer);
    if (!touch.IsDown()) Release(*pointer, touch.Phase == TouchPhase::Canceled);
}

// The initializer registers Step with Lifecycle; the value itself doesn't matter.
const bool s_HandsOut = [] {
    Lifecycle::s_HandOutPointers = &Pointers::Step;
    return true;
}();

} // namespace

void Pointers::Step() {
    for (const Touch& touch : Input::Touches()) Take(touch);
    if (Input::WheelTurn() == 0) return;
    const Ref<Graphic> below = Canvas::Hit(Input::WheelPlace());
    for (const Ref<ScrollView>& view :
         below ? below->GetSceneObject()->GetComponents<ScrollView>(Search::Above) : List<Ref<ScrollView>>()) {
        // A view that is off lets the wheel through to the next one.
        if (!view->IsOn()) continue;
        view->TurnWheel(Input::WheelTurn());
        break;
    }
}

Ref<SceneObject> Pointers::Selected() {
    const Ref<SceneObject>& selected = s_State.Selected;
    // An inactive object counts as not selected but stays stored, so it is selected again once it
    // is active.
    return selected && selected->IsActiveInHierarchy() ? selected : nullptr;
}

void Pointers::Select(Ref<SceneObject> object) {
    const Ref<SceneObject> before = s_State.Selected;
    if (before == object) return;
    // Stored before the calls, so OnDeselect already sees the new selection.
    s_State.Selected = object;
    const auto each = [](Ref<SceneObject> one, void (SelectHandler::*method)()) {
        if (!one) return;
        for (const Ref<SelectHandler>& handler : one->GetComponents<SelectHandler>())
            if (handler) ((*handler).*method)();
    };
    each(before, &SelectHandler::OnDeselect);
    each(object, &SelectHandler::OnSelect);
}

Vector2 PointerEvent::PositionIn(Ref<Transform> rect) const {
    const Ref<Canvas> canvas = rect->GetSceneObject()->GetComponent<Canvas>(Search::Above);
    return canvas ? canvas->FromScreen(Position, rect) : Position;
}

Ref<SceneObject> PointerEvent::Selected() const { return Pointers::Selected(); }

bool Pointers::IsOverUi(int finger) {
    for (const std::shared_ptr<Pointer>& pointer : s_State.Pointers)
        if (pointer->Finger == finger) return pointer->IsOverUi;
    return false;
}

void Pointers::CancelDrags() {
    // IsDragging stays set until the release, but Move stops at the null target. The finger can't
    // drag again before its next press.
    for (const std::shared_ptr<Pointer>& pointer : s_State.Pointers) pointer->DragTarget = nullptr;
}

} // namespace engine
