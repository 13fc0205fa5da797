#include "engine/input/Input.h"

#include "engine/frame/FrameLoop.h"
#include "engine/input/InputAction.h"

namespace engine {

namespace {

struct State {
    List<Touch> Touches;
    List<KeyPress> Keys;
    float Wheel = 0;
    Vector2 WheelPlace;
    Text Composition;
    Rect TextArea;
    bool IsWriting = false; // whether a text field had the focus when the frame began

    // Events since the last frame.
    List<Touch> NewTouches;
    List<KeyPress> NewKeys;
    int KeysBeforeTap = 0; // how many of these were typed before a tap
    float NewWheel = 0;
    uint32_t HeldKeys = 0; // a bit for each key
};
Static<State> s_State;

// Applies an event. Returns false if it must wait for a later frame, because it would hide another event of the same
// finger.
bool Take(const Touch& news) {
    Touch* touch = s_State.Touches.Find([&](const Touch& one) { return one.Finger == news.Finger; });
    if (news.Phase == TouchPhase::Began) {
        if (touch) return touch->IsDown();
        s_State.Touches.Add(news);
    } else {
        if (!touch || !touch->IsDown()) return true;
        if (news.Phase == TouchPhase::Moved && news.Position == touch->Position) return true;
        if (touch->Phase == TouchPhase::Began) return false; // a quick swipe starts where the finger touched down
        if (news.Phase == TouchPhase::Moved) touch->Position = news.Position;
        touch->Phase = news.Phase;
    }
    InputAction::Tell(news.Finger, news.Phase, Input::FindTouch(news.Finger)->Position);
    return true;
}

void Step() {
    s_State.IsWriting = s_State.TextArea.width > 0;
    s_State.Wheel = std::exchange(s_State.NewWheel, 0);
    // Text that was typed before a tap belongs to the field that the tap leaves. So the tap, and everything after it,
    // waits a frame.
    const int typed = std::exchange(s_State.KeysBeforeTap, 0);
    const bool tapWaits = s_State.IsWriting && typed > 0;
    s_State.Keys = std::exchange(s_State.NewKeys, {});
    while (tapWaits && s_State.Keys.Count() > typed) {
        s_State.NewKeys.Insert(0, s_State.Keys.Last());
        s_State.Keys.RemoveAt(s_State.Keys.Count() - 1);
    }

    s_State.Touches.RemoveIf([](const Touch& touch) { return !touch.IsDown(); });
    for (Touch& touch : s_State.Touches) touch.Phase = TouchPhase::Stationary;
    if (tapWaits) return;
    List<Touch> waiting;
    for (const Touch& news : std::exchange(s_State.NewTouches, {})) {
        // A player who taps during a standstill hasn't seen the effect of the first tap, so only one more tap waits:
        // the last one, whose finger may still be down.
        if (news.Phase == TouchPhase::Began) {
            bool hasBegun = false;
            waiting.RemoveIf([&](const Touch& one) {
                if (one.Finger != news.Finger) return false;
                hasBegun = hasBegun || one.Phase == TouchPhase::Began;
                return hasBegun;
            });
        }
        const bool isHeld = waiting.Find([&](const Touch& one) { return one.Finger == news.Finger; });
        if (isHeld || !Take(news)) waiting.Add(news);
    }
    waiting.AddAll(s_State.NewTouches);
    s_State.NewTouches = std::move(waiting);
}
const FrameHook s_Step(FrameStep::Answers, &Step);

uint32_t BitOf(Key key) { return 1u << static_cast<int>(key); }

void AddTouch(int finger, Vector2 at, TouchPhase phase) { s_State.NewTouches.Add({finger, at, phase}); }

} // namespace

const List<Touch>& Input::Touches() { return s_State.Touches; }
const Touch* Input::FindTouch(int finger) {
    return s_State.Touches.Find([&](const Touch& touch) { return touch.Finger == finger; });
}

bool Input::WasPressed(Key key) {
    return s_State.Keys.Find([&](const KeyPress& press) { return press.Pressed == key; });
}
bool Input::IsHeld(Key key) { return s_State.HeldKeys & BitOf(key); }
bool Input::BackPressed() { return WasPressed(Key::Back) && !s_State.IsWriting; }
const List<KeyPress>& Input::Keys() { return s_State.Keys; }
float Input::WheelTurn() { return s_State.Wheel; }
Vector2 Input::WheelPlace() { return s_State.WheelPlace; }

void Input::SetTextArea(const Rect& area) { s_State.TextArea = area; }
const Rect& Input::TextArea() { return s_State.TextArea; }
const Text& Input::Composition() { return s_State.Composition; }

void Input::Press(int finger, Vector2 at) {
    if (s_State.KeysBeforeTap == 0) s_State.KeysBeforeTap = s_State.NewKeys.Count();
    AddTouch(finger, at, TouchPhase::Began);
}
void Input::Move(int finger, Vector2 at) { AddTouch(finger, at, TouchPhase::Moved); }
void Input::Release(int finger) { AddTouch(finger, {}, TouchPhase::Ended); }
void Input::Cancel(int finger) { AddTouch(finger, {}, TouchPhase::Canceled); }
void Input::CancelAll() {
    for (const List<Touch>& touches : {s_State.Touches, s_State.NewTouches})
        for (const Touch& touch : touches) Cancel(touch.Finger);
    s_State.HeldKeys = 0;
}

void Input::PressKey(Key key, bool withShift) {
    s_State.NewKeys.Add({key, withShift, {}, IsHeld(key)});
    s_State.HeldKeys |= BitOf(key);
}
void Input::ReleaseKey(Key key) { s_State.HeldKeys &= ~BitOf(key); }
void Input::Type(Text text) { s_State.NewKeys.Add({Key::Text, false, std::move(text)}); }
void Input::Compose(Text text) { s_State.Composition = std::move(text); }
void Input::TurnWheel(float steps, Vector2 at) {
    s_State.NewWheel += steps;
    s_State.WheelPlace = at;
}

} // namespace engine
