#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SkinnedMeshRenderer;
}

// Puts a companion or creature into the studio of the BodyPicture beside it.
//     CompanionPicture::ShowMewkin(m_Prize, info->mewkinid, info->chanceresultanimation);
class CompanionPicture : public Component {
public:
    // Shows a companion on an object of a canvas, whose flat image is hidden once the model is loaded. The newest call
    // counts.
    static void ShowMewkin(const Ref<SceneObject>& view, int32_t mewkinId, const Text& animation);
    static void ShowEnvironmentBiology(const Ref<SceneObject>& view, int32_t id, const Text& animation);

    void Turn(float pixels); // turns the model, as a drag of this length does
    bool HasArrived() const { return static_cast<bool>(m_Companion); }

    void OnEnable() override { Play(); }

private:
    static void ShowBody(const Ref<SceneObject>& view, const Text& address, const Text& animation);
    void Play();
    void Show(const Text& address, const Text& animation);
    void Refine(const Ref<engine::SkinnedMeshRenderer>& body) const;
    void HidePicture(bool isHidden) const; // the flat image, which shows until the model is loaded

    Ref<Transform> Stand;
    Text m_Shown = ""; // address of the model
    Ref<SceneObject> m_Companion;
    Text m_Animation = "";
    DESCRIBED(CompanionPicture);
};
