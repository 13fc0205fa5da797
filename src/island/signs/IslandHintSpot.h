#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// The home of somebody whom the player may win. Before that, a sign shows that somebody is missing there, and a tap on
// it gives a hint. Derived classes know who lives there, and create them.
class IslandHintSpot : public Component {
public:
    ENUM(EnumState, int32_t, None, HintIcon, FlavorText, Home);

    EnumState State = EnumState::None;

    void Setup(); // shows the place as the save has it, or that of the visited friend
    void OnClickHint();

    void OnUpdate() override;

protected:
    virtual bool IsKnown() const { return false; } // whether this version of the game knows them
    virtual bool IsOwned() const { return false; } // whether the player has them, or the visited friend
    virtual void Come() {}                         // creates them, unless they are there already
    virtual void Go() {}

private:
    void ShowHint();

    Text FlavorTextWordingKey;
    Text HintDispProgressKey, HintObjectDispProgressKey; // the steps from which on there are hints
    Ref<SceneObject> HintIcon;
    Ref<SceneObject> HintObject, HintHideObject; // signs of them; HintHideObject disappears when they come

    Text m_Owner = "";       // id of the visited friend whose island it was set up for; empty for the player's own
    float m_HintSeconds = 0; // how long the hint still shows
    DESCRIBED(IslandHintSpot);
};
