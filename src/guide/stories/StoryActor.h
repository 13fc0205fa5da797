#pragma once

#include "guide/stories/Story3DCharacterBase.h"

namespace engine {
class RawImage;
}
class TalkArea;

// A character beside the speech balloon, which gets a little darker while others speak.
class StoryActor : public Story3DCharacterBase {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    bool Speaks() const;
    void StayInWindow();
    bool IsInTrouble() const;

    Ref<RawImage> m_Picture;
    Ref<SceneObject> m_Mud; // mud in the fur of a cat that the player has not helped yet
    Ref<TalkArea> m_Area;
    Nullable<Vector3> m_Place; // the position set by the script
    float m_Light = 1;
    DESCRIBED(StoryActor);
};
