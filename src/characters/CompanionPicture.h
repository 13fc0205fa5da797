#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Stands beside a BodyPicture and puts a companion into its studio.
//     CompanionPicture::ShowMewkin(m_Prize, info->mewkinid, info->chanceresultanimation);
class CompanionPicture : public Component {
public:
    // On any object of a canvas, in the place of a picture that it has. The newest call counts.
    static void ShowMewkin(const Ref<SceneObject>& view, int32_t mewkinId, const Text& animation);

    void Turn(float pixels); // as a finger moves over it

    void OnEnable() override { Play(); }

private:
    void Play();
    void Show(int32_t mewkinId, const Text& animation);

    Ref<Transform> Stand;
    int32_t m_Shown = -1;
    Ref<SceneObject> m_Companion;
    Text m_Animation = "";
    DESCRIBED(CompanionPicture);
};
