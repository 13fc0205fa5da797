#pragma once

#include "engine/objects/Component.h"

namespace engine {

// Makes up what a layout lacks, so that the code behind it works before anybody has drawn it. What the components on
// its object refer to and nothing below has the name of, and what their operations belong to, becomes a widget in a
// grid.
//     [{"Name": "ShopPopup", "RectTransform": {}, "ShopPopup": {}, "MadeUp": {}}]
class MadeUp : public Component {
    void AfterRead();
    DESCRIBED(MadeUp);
};

// Something that code looks for by its path without a field for it:
//     static const MadeUpPart s_Badge("ShopPopup", "Tabs/Badge", "Image");
struct MadeUpPart {
    MadeUpPart(const char* component, const char* path, const char* widget);

    const char* const Component;
    const char* const Path;
    const char* const Widget;
    const MadeUpPart* const Next;
};

// How many entries a made-up list has; others have one.
//     static const MadeUpCount s_Tabs("ShopPopup", "m_Tabs", 4);
struct MadeUpCount {
    MadeUpCount(const char* component, const char* field, int count);

    const char* const Component;
    const char* const Field;
    const int Count;
    const MadeUpCount* const Next;
};

} // namespace engine
