#pragma once

#include "engine/assets/AssetReader.h"
#include "engine/describe/JsonValue.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Trees of objects in JSON: a list of roots. An object has a name, flags, children, and its components by class name
// with their fields; several components of one class are a list:
//     [{"Name": "Shop", "Layer": "UI", "Active": false, "RectTransform": {"SizeDelta": [800, 600]}, "ShopPopup": {},
//       "Children": [{"Name": "Close", "RectTransform": {}, "Image": {"Sprite": "Common/Cross"},
//                     "Button": {"OnClick": [{"Target": "Shop:ShopPopup", "Operation": "Close"}]}}]}]
// An asset is named by its address. An object is named by its path from a root, or relative to the object itself if the
// path begins with "." or ".."; a class may follow after a colon. "@Shop/Cell" is the root of that template. An object
// can be "Like" a template: a copy in which the given values are changed. Children with the same names as those of the
// copy change them, others are added:
//     {"Like": "Common/Panel", "Name": "Shop", "RectTransform": {"SizeDelta": [900, 700]},
//      "Children": [{"Name": "Title", "Label": {"Text": "Shop"}}]}
class TreeContent {
public:
    TreeContent() = default;
    // Throws if the text isn't valid JSON.
    explicit TreeContent(std::string_view text);

    // Returns the addresses of all assets that the content refers to.
    List<Text> References() const;

    // Creates the objects in a dormant scene and returns the roots. Values that don't fit are logged and skipped.
    List<Ref<SceneObject>> Build(Ref<Scene> scene, const AssetLinks& links) const;

private:
    JsonValue m_Roots;
};

} // namespace engine
