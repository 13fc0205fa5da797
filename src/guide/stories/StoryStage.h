#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"
#include "island/companions/HiddenCompanions.h"

namespace engine {
class VirtualCamera;
}
class AvatarLife;
class Story3DCharacterBase;
class StoryLine;
class TypeText;

// The places of stories on the island. Each section has a child object here, named by its id, with places and cameras
// for the scripts. The first two parameters of a script line are the section and the character or place.
class StoryStage : public Component {
public:
    static Ref<StoryStage> Find(); // null without an island
    static Ref<AvatarLife> Avatar();

    // Returns the place that this word of the line names, or null. The next three may return null, too.
    Ref<Transform> Place(const StoryLine& line, int word) const;
    Ref<VirtualCamera> View(const StoryLine& line) const;
    Ref<Story3DCharacterBase> Get3DCharacter(const StoryLine& line, int word = 1) const;

    Ref<Transform> Section(const StoryLine& line) const;
    // Replaces the previous character of this name.
    void Enter(const StoryLine& line, const Ref<Story3DCharacterBase>& who);
    void Leave(const StoryLine& line);
    void Speak(const StoryLine& line, const Ref<TypeText>& words); // only this character speaks

    void Focus(const Ref<VirtualCamera>& view, bool isOn, float blendSeconds);
    float FocalLength() const { return m_FocalLength; }
    void SetFocalLength(float length); // the larger, the more blurred are the surroundings; 0 for no blur
    void HideOthers(bool areHidden);   // residents and visitors

    // Restores the island. Scripts do so themselves, but a story may be aborted anywhere. If the player has skipped the
    // story, the camera cuts back at once, so that nobody appears in front of it.
    void Restore(bool wasSkipped);

    Ref<VirtualCamera> StoryMewkinFocusCamera; // for close-ups of a character

private:
    static Text KeyOf(const StoryLine& line, int word = 1);

    Dict<Text, Ref<Story3DCharacterBase>> mStory3DCaharDict = Dict<Text, Ref<Story3DCharacterBase>>::Empty();
    List<Ref<VirtualCamera>> m_Views = List<Ref<VirtualCamera>>::Empty(); // the cameras used so far
    std::unique_ptr<HiddenCompanions> m_Hidden;
    float m_FocalLength = 0;
    DESCRIBED(StoryStage);
};
