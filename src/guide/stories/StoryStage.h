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

// Where stories play on the island. Each section has an object with its number here, and in it places and cameras with
// the names that scripts use. The first two words of a line are the section and who it is about.
class StoryStage : public Component {
public:
    static Ref<StoryStage> Find(); // none without an island
    static Ref<AvatarLife> Avatar();

    // None where there is none, like all others.
    Ref<Transform> Place(const StoryLine& line, int word) const;
    Ref<VirtualCamera> View(const StoryLine& line) const;
    Ref<Story3DCharacterBase> Get3DCharacter(const StoryLine& line, int word = 1) const;

    Ref<Transform> Section(const StoryLine& line) const;
    void Enter(const StoryLine& line, const Ref<Story3DCharacterBase>& who); // in place of an old one
    void Leave(const StoryLine& line);
    void Speak(const StoryLine& line, const Ref<TypeText>& words); // and nobody else

    void Focus(const Ref<VirtualCamera>& view, bool isOn, float blendSeconds);
    float FocalLength() const { return m_FocalLength; }
    void SetFocalLength(float length); // the longer, the softer is what lies around the scene; 0 for all sharp
    void HideOthers(bool areHidden);   // who lives there, and visitors

    // Gives the island back. Scripts do that themselves, but a story may break off anywhere.
    // Who has skipped the story is back at once, and sees nobody come before its camera.
    void Restore(bool wasSkipped);

    Ref<VirtualCamera> StoryMewkinFocusCamera; // near one of the characters

private:
    static Text KeyOf(const StoryLine& line, int word = 1);

    Dict<Text, Ref<Story3DCharacterBase>> mStory3DCaharDict = Dict<Text, Ref<Story3DCharacterBase>>::Empty();
    List<Ref<VirtualCamera>> m_Views = List<Ref<VirtualCamera>>::Empty(); // that have been used
    std::unique_ptr<HiddenCompanions> m_Hidden;
    float m_FocalLength = 0;
    DESCRIBED(StoryStage);
};
