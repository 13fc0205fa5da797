#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"

// The room beside the board that belongs to the player's cat, with its gauge at the feet. The cat itself lies on a
// canvas of the UIRoot, which follows the window here.
class CatPlace : public Component {
public:
    void OnLateUpdate() override;

private:
    Rect m_Taken;
    DESCRIBED(CatPlace);
};
