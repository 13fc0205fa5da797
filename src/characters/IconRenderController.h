#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace Data::User {
struct DressUpItems;
}

// Takes a still portrait of a dressed cat for an icon, which costs nothing afterwards. It stands beside an
// AvatarPicture, in the template AvatarIcon.
//     m_Portrait->Setup(*save->mDressUp, "pose_icon", {this, &Header::ShowIcon});
class IconRenderController : public Component {
public:
    // Renders the outfit in this pose and then calls ready, also if no cat can be loaded. A newer call replaces this
    // one.
    void Setup(const Data::User::DressUpItems& outfit, const Text& pose = "pose_icon", const Callback<>& ready = {});
    bool IsRenderReady() const { return m_IsReady; }

    void OnEnable() override;

private:
    Routine CaptureRoutine();

    Ref<SceneObject> Eye;
    Text m_Pose = "";
    Callback<> m_Ready;
    Routine m_Capture;
    bool m_IsReady = false, m_IsDressed = false;
    DESCRIBED(IconRenderController);
};
