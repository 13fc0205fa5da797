#pragma once

#include "guide/stories/Story3DCharacterBase.h"

namespace engine {
class RawImage;
}
class TalkArea;

// A character beside the speech balloon. It moves by itself while it speaks, and steps back a little while others do.
// An animation that the script asks for goes first; one that loops lasts until the next.
class StoryActor : public Story3DCharacterBase {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    bool Speaks() const;
    void StayInWindow();
    void Move(const Text& state);

    Ref<RawImage> m_Picture;
    Text m_Rest = "idle01";
    List<Text> m_Talks = {"talk", "tell"};
    Ref<TalkArea> m_Area;
    Nullable<Vector3> m_Place; // as the script has it
    Text m_Playing = "";       // of its own accord
    float m_Light = 1;
    DESCRIBED(StoryActor);
};
