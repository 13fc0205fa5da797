#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Color.h"

namespace engine {

class Graphic;

ENUM(SelectableState, int32_t, Normal = 0, Pressed, Disabled);

// The tints of a widget's graphic in each state.
struct StateColors {
    Color Normal = Color::White;
    Color Pressed{0.78f, 0.78f, 0.78f, 1};
    Color Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float FadeSeconds = 0.1f;

    friend bool operator==(const StateColors& a, const StateColors& b) = default;
    DESCRIBED(StateColors);
};

// The base class of all widgets that the player can press.
class Selectable : public Component, public PressHandler, public HoverHandler {
public:
    // The widget's own setting, without the groups above.
    bool Interactable() const { return m_Interactable; }
    void SetInteractable(bool interactable);
    // True if the widget is enabled, and neither its own setting nor a group above forbids its use.
    bool CanInteract() const;

    const StateColors& Colors() const { return m_Colors; }
    void SetColors(const StateColors& colors);
    // The graphic that shows the state. By default the one on the widget's object.
    Ref<Graphic> StateGraphic() const;
    void SetStateGraphic(Ref<Graphic> graphic);

    // Whether a tap at this point of the screen, within its graphics, hits the widget. The camera is null for an
    // overlay.
    virtual bool IsRaycastLocationValid(Vector2 /*screenPoint*/, Ref<Camera> /*eventCamera*/) const { return true; }

    // The smallest width and height of the touch area, in the widget's units. If its graphic is smaller, taps beside it
    // count, too.
    virtual float LeastSide() const { return 0; }

    // True while the widget ignores taps, because it or another one was just tapped.
    virtual bool IsResting() const { return false; }

    // Selects the widget, if it can be used.
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnEnable() override;
    void OnDisable() override;

    // Updates the look to the current state.
    void ShowState(bool atOnce = false);

protected:
    // Fades the graphic to the tint of a state, or sets it at once.
    void ShowState(SelectableState state, bool atOnce);
    // Called when the widget is disabled, so that it isn't shown as pressed when it is enabled again.
    virtual void InstantClearState();

private:
    bool m_Interactable = true;
    bool m_IsPressed = false;
    bool m_IsInside = false; // whether the finger that pressed the widget is still over it
    StateColors m_Colors;
    Ref<Graphic> m_StateGraphic;
    Color m_Tint = Color::White;

    DESCRIBED(Selectable);
};

} // namespace engine
