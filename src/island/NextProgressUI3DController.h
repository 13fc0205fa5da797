#pragma once

#include "core/Prelude.h"
#include "design/island/IslandData.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The mark over something that can be rebuilt next. A tap opens it: then it tells what is to be done and what that
// costs, and has the button for it.
class NextProgressUI3DController : public Component {
public:
    int32_t ProgressID = -1;
    Ref<Transform> Target; // what it floats over

    void InitProgressUI(int32_t progressId, Ref<Transform> target);
    bool IsOpen() const { return isOpen; }
    void ToOpen() { SetOpen(true); }
    void ToClose() { SetOpen(false); }
    void PointOut(); // shows an arrow at what the player should tap, until the mark closes
    bool IsSeen() const { return BlockPosition && BlockPosition->IsActiveInHierarchy(); }

    void OnLateUpdate() override;

private:
    void OnClick_Open();
    void OnClick_MakeProgress();
    void SetOpen(bool open);
    void ShowFree(const Text& invitationKey);
    void ShowIcon(const IslandData::ProgressData& step);

    Ref<SceneObject> BlockPosition; // parent of all visible parts
    Ref<Image> IconProgress;
    Ref<Label> TextProgress, TextPrice;
    Ref<SceneObject> Button, ArrowOnClose, ArrowOnOpen, Acorn;
    Vector3 PosOffset{0, 1.2f, 0}; // from the target, in units of the scene
    bool isOpen = false, m_ArrowsHop = false;
    DESCRIBED(NextProgressUI3DController);
};
