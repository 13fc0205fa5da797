#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// A counter in the header that shows how many of an item the player has. The number runs to its new value, and the icon
// bounces when it grows.
class HeaderCounter : public Component {
public:
    ENUM(Kind, int32_t, Jewel, Acorn, Item);

    void ShowItem(int32_t itemId, bool showName);
    void ShowNumber(int32_t number); // shows a number that the caller updates
    Ref<Transform> IconTransform() const;
    void OnEnable() override;
    void OnUpdate() override;

private:
    int32_t Count() const;
    void Write(int32_t number);

    Kind Counts = Kind::Jewel;
    Ref<Label> Number, TextName;
    Ref<Image> Icon;
    int32_t m_Item = 0, m_Number = 0;
    int32_t m_From = 0, m_To = -1, m_Shown = -1;
    float m_Seconds = 0; // since the number has started running
    DESCRIBED(HeaderCounter);
};
