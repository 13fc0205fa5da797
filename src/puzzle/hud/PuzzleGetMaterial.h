#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Image;
class Label;
} // namespace engine
class UnitCampaignTwice;

// Counts a material for the island that can be found on the board. It slides in when the player collects some, and out
// again after a while.
class PuzzleGetMaterial : public Component {
public:
    void Init();
    void SetIcon(int32_t itemId);
    void SetValue(int32_t num);
    int32_t Value() const { return mNum; }
    int32_t ItemId() const { return m_ItemId; }                            // 0 for none
    const Ref<SceneObject>& GetIconGameObject() const { return m_IconGO; } // the destination of collected pieces
    void RequestOpen();

    void OnUpdate() override;

private:
    Ref<Animator> m_AnimatorBase, m_AnimatorEf;
    Ref<Image> m_ImageIcon, m_ImageIconEf;
    Ref<Label> m_NumText;
    Ref<SceneObject> m_IconGO;
    Ref<UnitCampaignTwice> m_UnitCampaignTwice;
    int32_t m_ItemId = 0;
    int32_t mNum = 0;
    float mWaitTime = 0; // seconds until the counter slides out; 0 while it is hidden
    DESCRIBED(PuzzleGetMaterial);
};
