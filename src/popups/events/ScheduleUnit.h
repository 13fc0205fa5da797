#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A row of SchedulePopup: an upcoming event.
class ScheduleUnit : public Component {
public:
    void Show(const Text& name, const Text& period);

private:
    Ref<Label> Name, Period;
    DESCRIBED(ScheduleUnit);
};
