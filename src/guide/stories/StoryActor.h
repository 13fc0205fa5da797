#pragma once

#include "guide/stories/Story3DCharacterBase.h"

namespace engine {
class RawImage;
}
class TalkArea;

// A character beside the speech balloon, which steps back a little while others speak.
class StoryActor : public Story3DCharacterBase {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    bool Speaks() const;
    void StayInWindow();
    bool IsInTrouble() const;

    Ref<RawImage> m_Picture;
    Ref<SceneObject> m_Mud; // in the fur of a cat that still waits for the player's help
    Ref<TalkArea> m_Area;
    Nullable<Vector3> m_Place; // as the script has it
    float m_Light = 1;
    DESCRIBED(StoryActor);
};
