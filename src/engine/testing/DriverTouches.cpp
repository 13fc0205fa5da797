/*
 * Turns presses, drags and typing into input at a place that a player could reach. A path is
 * resolved to objects, and PointOn then finds a point on one of them or throws an error that says
 * what prevents it. The point goes to Input, and a frame runs after each press, move and release,
 * so the game sees them one by one. TouchMove and TouchUp rely on a finger that was put down
 * before.
 */
#include "engine/assets/Resources.h"
#include "engine/colliders/Collider.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/platform/Screen.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerAct.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/TextField.h"

namespace engine {

namespace {

[[noreturn]] void Refuse(Ref<SceneObject> object, const Text& why) {
    ThrowError(ErrorKind::State, "no player could press " + object->Path() + ": " + why);
}

// The suffix of a copy is ignored unless the path asks for it: "Shop(Clone)" is found as "Shop"
// and as "Shop(Clone)", but "Shop" is not found as "Shop(Clone)".
bool IsNamed(const SceneObject& object, std::string_view name) {
    std::string_view own = object.Name();
    if (own.ends_with("(Clone)") && !name.ends_with("(Clone)")) own.remove_suffix(7);
    return own == name;
}

// The last name must be the object's own; the others must belong to objects above it, in this order.
bool Matches(Ref<SceneObject> object, std::string_view path) {
    // Uses up the path from its end while walking up the hierarchy. For "ShopPopup/ButtonBuy", the
    // object itself must be named ButtonBuy; parents with other names are then skipped until one
    // is named ShopPopup. Reaching the root with names left over means no match.
    for (bool isItself = true; object; isItself = false) {
        const size_t slash = path.rfind('/');
        if (IsNamed(*object, slash == std::string_view::npos ? path : path.substr(slash + 1))) {
            if (slash == std::string_view::npos) return true;
            path = path.substr(0, slash);
        } else if (isItself) {
            return false;
        }
        const Ref<Transform> parent = object->GetTransform()->Parent();
        object = parent ? parent->GetSceneObject() : nullptr;
    }
    return false;
}

// Returns all matches, active ones first.
List<Ref<SceneObject>> FindAll(std::string_view path) {
    List<Ref<SceneObject>> found;
    for (const Ref<Transform>& place : Scenes::FindAll<Transform>())
        if (Matches(place->GetSceneObject(), path)) found.Add(place->GetSceneObject());
    if (found.IsEmpty()) ThrowError(ErrorKind::Key, "there is no object " + Text(path));
    // FindObject takes the first entry and Press tries them in this order, so an active object
    // wins over a hidden one of the same name.
    found.Sort([](const Ref<SceneObject>& a, const Ref<SceneObject>& b) {
        return a->IsActiveInHierarchy() && !b->IsActiveInHierarchy();
    });
    return found;
}

Rect ScreenArea() {
    const Screen& screen = Screen::Get();
    return {0, 0, static_cast<float>(screen.Width), static_cast<float>(screen.Height)};
}

void CheckVisible(Ref<SceneObject> object) {
    // Checks each level by itself instead of the state in the hierarchy, so that the error can
    // name the object that is switched off.
    for (Ref<Transform> place = object->GetTransform(); place; place = place->Parent())
        if (!place->GetSceneObject()->IsActive()) Refuse(object, place->GetSceneObject()->Path() + " is not active");
    for (const Ref<CanvasGroup>& group : object->GetComponents<CanvasGroup>(Search::Above)) {
        if (group->IsOn() && group->Alpha() <= 0) Refuse(object, group->GetSceneObject()->Path() + " is transparent");
        // Groups further along the search don't affect the object after this one, but its own
        // alpha has been checked already.
        if (group->IgnoresParents()) break;
    }
}

void CheckUsable(Ref<SceneObject> object) {
    const Ref<Selectable> widget = object->GetComponent<Selectable>();
    if (!widget || widget->CanInteract()) return;
    Refuse(object, widget->IsOn() ? "it is not interactable" : "its " + Text(widget->Class().Name) + " is disabled");
}

// Returns where a collider in the 3D scene can be touched.
Vector2 PointOn(const Collider& collider) {
    const Ref<SceneObject> object = collider.GetSceneObject();
    for (const Ref<Camera>& camera : Camera::InOrder()) {
        const Vector3 seen = camera->WorldToScreen(collider.Middle());
        const Vector2 point(seen);
        // A camera is passed over if it draws into a target, if the collider lies behind it, or if
        // the collider's middle falls outside the screen. Another camera may still show it.
        if (camera->Target() || seen.z < 0 || !ScreenArea().Contains(point)) continue;
        // The user interface is asked before the scene, so a graphic at this point blocks the
        // collider.
        if (const Ref<Graphic> cover = Canvas::Hit(point))
            Refuse(object, "it is covered by " + cover->GetSceneObject()->Path());
        Ref<Camera> seenBy;
        const Ref<SceneObject> hit = Pointers::s_FindInScene(point, seenBy);
        if (hit == object) return point;
        if (hit) Refuse(object, "it is covered by " + hit->Path());
    }
    Refuse(object, "no camera shows it on the screen");
}

// Returns where a player would touch the object: in the middle, or at a point that isn't covered.
Vector2 PointOn(Ref<SceneObject> object) {
    CheckVisible(object);
    // The points below are computed from the rectangle, so the layout has to be up to date first.
    Layout::Run();
    const Ref<Canvas> canvas = object->GetComponent<Canvas>(Search::Above);
    const Ref<RectTransform> rect = object->GetRect();
    if (!canvas || !rect) {
        if (const Ref<Collider> collider = object->GetComponent<Collider>(Search::Below)) return PointOn(*collider);
        Refuse(object, "it lies on no canvas and has no collider");
    }

    const Rect window = ScreenArea();
    // An object without a handler for presses is pressed together with the one below it.
    bool hears = false;
    for (const Ref<Component>& component : object->Components())
        hears |= Hears(*component, PointerAct::Down) || Hears(*component, PointerAct::Click) ||
                 Hears(*component, PointerAct::Drag);
    // Remembers the first obstacle for the error message. It matters only if no point can be used.
    Ref<Graphic> cover;
    bool isOnScreen = false;
    const Rect area = rect->GetRect();
    // Tries nine points, the middle first. On an area of 100 by 50 units that starts at 0, these
    // are (50, 25), (20, 25), (80, 25), then (50, 10) and so on. A partly covered object can
    // therefore still be pressed.
    for (const float y : {0.5f, 0.2f, 0.8f})
        for (const float x : {0.5f, 0.2f, 0.8f}) {
            const Vector2 point = canvas->ToScreen(rect->ToWorld(area.Min() + area.Size() * Vector2(x, y)));
            if (!window.Contains(point)) continue;
            isOnScreen = true;
            const Ref<Graphic> hit = Canvas::Hit(point);
            if (!hit) continue;
            const Ref<Transform> place = hit->GetTransform();
            // A hit on a child counts, such as the label of a button. A hit on something above the
            // object counts only if the object has no handler of its own.
            if (place->IsChildOf(*rect) || (!hears && rect->IsChildOf(*place))) return point;
            if (!cover) cover = hit;
        }
    if (!isOnScreen) Refuse(object, "it lies outside the screen");
    if (cover) Refuse(object, "it is covered by " + cover->GetSceneObject()->Path());
    Refuse(object, "nothing on it takes taps");
}

// Waits while buttons ignore taps, as they do after a tap or while a dialog opens. A player would wait, too.
void AwaitRest(Driver& driver, Ref<SceneObject> object) {
    constexpr int MostFrames = 60;
    for (int i = 0;; ++i) {
        // Looked up anew in each round, because the frame in between may have removed the object
        // or its widget.
        const Ref<Selectable> widget = object ? object->GetComponent<Selectable>() : nullptr;
        if (!widget || (widget->IsOn() && !widget->IsResting())) return;
        if (i == MostFrames) {
            // Gives the more precise reason if the widget is disabled or not interactable. The
            // general one below remains for a widget that is still resting after 60 frames.
            CheckUsable(object);
            Refuse(object, "it takes no taps");
        }
        driver.Frames();
    }
}

// Both axes use the ratio of the widths. On a screen with twice as many pixels as
// Canvas::ScreenWidth, (10, 5) units become (20, 10) pixels.
Vector2 ToPixels(Vector2 units) { return units * static_cast<float>(Screen::Get().Width) / Canvas::ScreenWidth; }

} // namespace

Ref<SceneObject> Driver::Open(const Text& path) {
    const Shared<Template> layout = Resources::Load<Template>(path);
    if (!layout) ThrowError(ErrorKind::Key, "there is no template " + path);
    // Later calls share this canvas as long as the reference is set.
    if (!m_Canvas) m_Canvas = SceneObject::CreateRect("Canvas")->AddComponent<Canvas>()->GetSceneObject();
    return Instantiate(layout->Root(), m_Canvas->GetTransform());
}

Ref<SceneObject> Driver::FindObject(std::string_view path) { return FindAll(path).First(); }

void Driver::Press(std::string_view path) {
    // If several objects have this name, presses the first one that a player can reach.
    std::exception_ptr refused;
    for (const Ref<SceneObject>& object : FindAll(path)) {
        try {
            // Refuses an unreachable object at once, before any frames are spent on waiting. The
            // point is computed again for the press, since the object may have moved or been
            // covered in the meantime.
            PointOn(object);
            AwaitRest(*this, object);
            CheckUsable(object);
            Input::Press(0, PointOn(object));
        } catch (const Error&) {
            // Keeps the first refusal, which belongs to the preferred match, and goes on to the
            // next object.
            if (!refused) refused = std::current_exception();
            continue;
        }
        // Outside of the try block, so an error from these frames reaches the test and doesn't
        // lead to a press on another object.
        Frames();
        return TouchUp();
    }
    // An error is certain to be stored here, because FindAll throws instead of returning an empty
    // list.
    std::rethrow_exception(refused);
}

void Driver::Drag(std::string_view path, Vector2 by) {
    constexpr int Steps = 5;
    TouchDown(path);
    // Each step takes a frame, so the game sees a movement and not a jump: 50 units become five
    // moves of 10.
    for (int i = 0; i < Steps; ++i) TouchMove(by / Steps);
    TouchUp();
}

void Driver::Type(std::string_view path, Text text) {
    Press(path);
    const Ref<SceneObject> selected = Pointers::Selected();
    if (!selected || !selected->GetComponent<TextField>())
        ThrowError(ErrorKind::State, "no player could write into " + Text(path) + ": it is no text field");
    // With everything selected, the typed text replaces the old one instead of being added to it.
    Input::PressKey(Key::SelectAll);
    Input::Type(std::move(text));
    Frames();
}

void Driver::PressBack() {
    Input::PressKey(Key::Back);
    Frames();
}

// Takes the first match only. Unlike Press, it neither waits for a resting widget nor tries other
// objects of the same name.
void Driver::TouchDown(std::string_view path, int finger) {
    Input::Press(finger, PointOn(FindObject(path)));
    Frames();
}

void Driver::TouchMove(Vector2 by, int finger) {
    const Touch* touch = Input::FindTouch(finger);
    if (!touch) ThrowError(ErrorKind::State, "the finger does not touch the screen");
    Input::Move(finger, touch->Position + ToPixels(by));
    Frames();
}

void Driver::TouchUp(int finger) {
    Input::Release(finger);
    Frames();
}

} // namespace engine
