#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Label;
}

// On a group of buttons: a text that has to be smaller than it was drawn takes the others of its size along.
class EvenTexts : public Component {
public:
    void OnLateUpdate() override;

private:
    struct Seen {
        Ref<Label> Of;
        Text Shown;
        Vector2 Room;
        float Drawn = 0; // the size in the template
    };
    bool HasChanged(const List<Ref<Label>>& labels) const;

    List<Seen> m_Seen;
    DESCRIBED(EvenTexts);
};
