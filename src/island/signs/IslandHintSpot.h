#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// A place of the island where somebody lives as soon as the player owns them. Until then a sign tells that somebody is
// missing there, and a tap on it gives a hint. Who it is and how they come is up to the classes that derive from it.
class IslandHintSpot : public Component {
public:
    ENUM(EnumState, int32_t, None, HintIcon, FlavorText, Home);

    EnumState State = EnumState::None;

    void Setup(); // as the save has it, or that of a friend
    void OnClickHint();

    void OnUpdate() override;

protected:
    virtual bool IsKnown() const { return false; } // to this version of the game
    virtual bool IsOwned() const { return false; } // by the player, or by the friend who is visited
    virtual void Come() {}                         // unless they are there already
    virtual void Go() {}

private:
    void ShowHint();

    Text FlavorTextWordingKey;
    Text HintDispProgressKey, HintObjectDispProgressKey; // the steps from which on there are hints
    Ref<SceneObject> HintIcon;
    Ref<SceneObject> HintObject, HintHideObject; // signs of them, of which the second go when they come

    Text m_Owner = "";       // whose they are; the player's own are those of nobody else
    float m_HintSeconds = 0; // that the hint still shows
    DESCRIBED(IslandHintSpot);
};
