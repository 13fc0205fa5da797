#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

//     m_ButtonClose->OnClick.Append(this, &Dialog::Close);
class Button : public Selectable, public ClickHandler {
public:
    UiEvent<> OnClick;

    // Raises the event, if the button can be used.
    void Click();

    void OnPointerClick(PointerEvent& event) override;

    DESCRIBED(Button);
};

} // namespace engine
