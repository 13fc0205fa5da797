#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Toggle;

// Of its toggles that are shown one is checked. Checking another one raises the event of both.
class ToggleGroup : public Component {
public:
    // Whether the checked one can be switched off too.
    bool AllowsNone() const { return m_AllowsNone; }
    void SetAllowsNone(bool allows) { m_AllowsNone = allows; }

    bool AnyChecked(Ref<Toggle> except = {}) const;
    void UncheckOthers(Ref<Toggle> chosen);

    // For toggles: it belongs to the group, or did.
    void Meet(Ref<Toggle> toggle);

private:
    List<Ref<Toggle>> Toggles() const;

    List<Ref<Toggle>> m_Met;
    bool m_AllowsNone = false;

    DESCRIBED(ToggleGroup);
};

} // namespace engine
