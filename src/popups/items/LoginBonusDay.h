#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
namespace tavro_App_API {
struct LoginBonusItem;
}
class RewardUnit;

// A day in the calendar of a log-in bonus, with what the player gets on it.
class LoginBonusDay : public Component {
public:
    void Show(const Text& title, const List<tavro_App_API::LoginBonusItem>& items);
    void SetHighlight(bool isHighlighted) const;
    void SetReceived(bool isReceived) const;
    Routine Stamp(); // the player receives it now

private:
    Ref<Label> Title;
    Ref<Transform> Items;
    Ref<RewardUnit> Item; // one of them
    Ref<SceneObject> Highlight, Cover, CheckMark;
    List<Ref<RewardUnit>> m_Units;
    DESCRIBED(LoginBonusDay);
};
