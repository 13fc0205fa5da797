#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Toggle;

// Checking one of its visible toggles unchecks the others, and raises the events of both. A toggle that is already
// checked when it is shown or joins the group leaves the others as they are.
class ToggleGroup : public Component {
public:
    // Whether the checked toggle can be switched off.
    bool AllowsNone() const { return m_AllowsNone; }
    void SetAllowsNone(bool allows) { m_AllowsNone = allows; }

    bool AnyChecked(Ref<Toggle> except = {}) const;
    void UncheckOthers(Ref<Toggle> chosen);

    // Called by toggles when they join the group or are enabled.
    void Meet(Ref<Toggle> toggle);

private:
    List<Ref<Toggle>> Toggles() const;

    List<Ref<Toggle>> m_Met;
    bool m_AllowsNone = false;

    DESCRIBED(ToggleGroup);
};

} // namespace engine
