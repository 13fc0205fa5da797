#pragma once

#include "engine/objects/Component.h"

namespace engine {

// Generates missing widgets, so that code works before its dialog has been designed. Every reference and every
// operation OnClick_… of the components on its object that has no widget of its name gets one, in a grid.
//     [{"Name": "ShopPopup", "RectTransform": {}, "ShopPopup": {}, "MadeUp": {}}]
class MadeUp : public Component {
    void AfterRead();
    DESCRIBED(MadeUp);
};

// Declares a widget that code finds by its path, without a field:
//     static const MadeUpPart s_Badge("ShopPopup", "Tabs/Badge", "Image");
struct MadeUpPart {
    MadeUpPart(const char* component, const char* path, const char* widget);

    const char* const Component;
    const char* const Path;
    const char* const Widget;
    const MadeUpPart* const Next;
};

// Declares how many entries a generated list has. The default is one.
//     static const MadeUpCount s_Tabs("ShopPopup", "m_Tabs", 4);
struct MadeUpCount {
    MadeUpCount(const char* component, const char* field, int count);

    const char* const Component;
    const char* const Field;
    const int Count;
    const MadeUpCount* const Next;
};

} // namespace engine
