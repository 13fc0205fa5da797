#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

namespace engine {
class Label;
}

// Shows a member of the team: the name and the tokens.
class CoopMonsterBattlePlayer : public Component {
public:
    using Member = Data::User::EventCoopMonsterBattleESSave::UserData;

    void Setup(const Member& member, int32_t tokens);
    void Count(int32_t tokens); // counts up from the number shown

private:
    Ref<Label> MewkinNameText, CurrentTokenText;
    Ref<SceneObject> TokenIcon, Mine, Heart, Empty; // Empty is visible if the place is free
    int32_t m_Tokens = 0;
    DESCRIBED(CoopMonsterBattlePlayer);
};
