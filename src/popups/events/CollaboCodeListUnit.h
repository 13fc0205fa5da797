#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A row of CollaboCodeListPopup: a campaign, or a choice for its code.
class CollaboCodeListUnit : public Component {
public:
    void Setup(const Text& name, bool isNew, const Callback<>& tapped);

private:
    void OnClick_CollaboCode() { m_Tapped(); }

    Ref<Label> Text;
    Ref<SceneObject> Notice;
    Callback<> m_Tapped;
    DESCRIBED(CollaboCodeListUnit);
};
