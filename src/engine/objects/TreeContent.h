#pragma once

#include "engine/assets/AssetReader.h"
#include "engine/describe/JsonValue.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Trees of objects as content writes them: a list of roots. Beside its name, flags and children an object has its
// components by class, several of one class as a list, each with its described fields:
//     [{"Name": "Shop", "Layer": "UI", "Active": false, "RectTransform": {"SizeDelta": [800, 600]}, "ShopPopup": {},
//       "Children": [{"Name": "Close", "RectTransform": {}, "Image": {"Sprite": "Common/Cross"},
//                     "Button": {"OnClick": [{"Target": "Shop:ShopPopup", "Operation": "Close"}]}}]}]
// An asset is named by its address. An object is named by its path from a root, or from the object itself when that
// begins with "." or ".."; a class may follow behind a colon. "@Shop/Cell" is the root of that template.
// An object may be like a template: a copy that has other values where they are given. Children whose names the copy
// has change those, others are added:
//     {"Like": "Common/Panel", "Name": "Shop", "RectTransform": {"SizeDelta": [900, 700]},
//      "Children": [{"Name": "Title", "Label": {"Text": "Shop"}}]}
class TreeContent {
public:
    TreeContent() = default;
    // Throws for text that is no JSON.
    explicit TreeContent(std::string_view text);

    // The addresses of all assets that it names.
    List<Text> References() const;

    // Makes the objects in a dormant scene and gives the roots. What does not fit is logged and left out.
    List<Ref<SceneObject>> Build(Ref<Scene> scene, const AssetLinks& links) const;

private:
    JsonValue m_Roots;
};

} // namespace engine
