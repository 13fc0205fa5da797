#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Label;
}

// Gives the labels of a group of buttons the same font size: if one has to shrink to fit, all others with the same
// original size shrink as well.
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
