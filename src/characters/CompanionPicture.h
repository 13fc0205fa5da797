#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class SkinnedMeshRenderer;
}

// Stands beside a BodyPicture and puts a companion or creature into its studio.
//     CompanionPicture::ShowMewkin(m_Prize, info->mewkinid, info->chanceresultanimation);
class CompanionPicture : public Component {
public:
    // On any object of a canvas, in the place of a picture that it has. The newest call counts.
    static void ShowMewkin(const Ref<SceneObject>& view, int32_t mewkinId, const Text& animation);
    static void ShowEnvironmentBiology(const Ref<SceneObject>& view, int32_t id, const Text& animation);

    void Turn(float pixels); // as a finger moves over it
    bool HasArrived() const { return static_cast<bool>(m_Companion); }

    void OnEnable() override { Play(); }

private:
    static void ShowBody(const Ref<SceneObject>& view, const Text& address, const Text& animation);
    void Play();
    void Show(const Text& address, const Text& animation);
    void Refine(const Ref<engine::SkinnedMeshRenderer>& body) const;
    void HidePicture(bool isHidden) const; // which is there until the body comes

    Ref<Transform> Stand;
    Text m_Shown = ""; // its address
    Ref<SceneObject> m_Companion;
    Text m_Animation = "";
    DESCRIBED(CompanionPicture);
};
