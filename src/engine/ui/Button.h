#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Button : public Selectable {
public:
    UiEvent<> OnClick;

    // What a press and a release on it do, while it can be used.
    virtual void Click();

    DESCRIBED(Button);
};

} // namespace engine
