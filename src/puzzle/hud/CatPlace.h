#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"

// The area beside the board for the player's cat and its gauge. The cat itself is drawn on a canvas of the UIRoot,
// which this component keeps in the same place.
class CatPlace : public Component {
public:
    void OnLateUpdate() override;

private:
    Rect m_Taken;
    DESCRIBED(CatPlace);
};
