#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Color.h"

namespace engine {

class Graphic;

ENUM(SelectableState, int32_t, Normal = 0, Pressed, Disabled);

// What the graphic of a widget is tinted with in each state.
struct StateColors {
    Color Normal = Color::White;
    Color Pressed{0.78f, 0.78f, 0.78f, 1};
    Color Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float FadeSeconds = 0.1f;

    friend bool operator==(const StateColors& a, const StateColors& b) = default;
    DESCRIBED(StateColors);
};

// Base of all that the player can press.
class Selectable : public Component, public PressHandler, public HoverHandler {
public:
    // Its own flag.
    bool Interactable() const { return m_Interactable; }
    void SetInteractable(bool interactable);
    // Its own flag and those of all groups above, while it is on.
    bool CanInteract() const;

    const StateColors& Colors() const { return m_Colors; }
    void SetColors(const StateColors& colors);
    // The graphic that shows the state; the one on its object until another is set.
    Ref<Graphic> StateGraphic() const;
    void SetStateGraphic(Ref<Graphic> graphic);

    // Whether a tap at this point of the screen, within its graphics, is meant for it. The camera is none on a canvas
    // that lies over everything.
    virtual bool IsRaycastLocationValid(Vector2 /*screenPoint*/, Ref<Camera> /*eventCamera*/) const { return true; }

    // Where its graphic is smaller than that, in its own units, taps beside it are meant for it too.
    virtual float LeastSide() const { return 0; }

    // It takes no taps for a moment, because it or another one was just tapped.
    virtual bool IsResting() const { return false; }

    // A press selects it while it can be used.
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnEnable() override;
    void OnDisable() override;

    // Brings its look in line with what it is now.
    void ShowState(bool atOnce = false);

protected:
    // Tints the graphic for a state, at once or with the fade.
    void ShowState(SelectableState state, bool atOnce);
    // When it is switched off: it must not come back pressed.
    virtual void InstantClearState();

private:
    bool m_Interactable = true;
    bool m_IsPressed = false;
    bool m_IsInside = false; // the finger that pressed it is still over it
    StateColors m_Colors;
    Ref<Graphic> m_StateGraphic;
    Color m_Tint = Color::White;

    DESCRIBED(Selectable);
};

} // namespace engine
