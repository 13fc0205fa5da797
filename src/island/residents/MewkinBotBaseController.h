#pragma once

#include "engine/async/Routine.h"
#include "island/residents/MewkinBotTargetPos.h"

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;

// Leads a cat on an endless round. A derived class says what is special about a visit:
//     Routine FisherBot::UniqueAction(Target point) { co_await FacilityMoves::Play(BotMewkin, "fish"); }
// After it was disabled, it goes on with the next place.
class MewkinBotBaseController : public Component {
public:
    using Target = Ref<MewkinBotTargetPos>;

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    virtual void Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent);
    void Clear(); // called when the cat goes

    List<Target> MovePosList = List<Target>::Empty(); // the round begins with the first one
    Ref<MewkinBaseController> BotMewkin;
    Ref<NavigationAgent> BotMewkinAgent;

protected:
    virtual void Begin(); // also goes on with a round
    // One visit: the way there, and what it does.
    virtual Routine ActionRoutine(Target point);
    virtual Routine MoveTargetRoutine(Target point, float speed);
    virtual Routine UniqueAction(Target point); // for places with IsUniqueAction

    Routine DoActions(Target point); // plays what the place asks for, from its first to its last animation
    Routine WaitAt(Target point);
    Routine PlayAnimationSets(MewkinBotTargetPos::AnimationSets sets);
    Routine PlayAnimationSetAll(MewkinBotTargetPos::AnimationSets sets);
    // Lets code move the cat, until ReturnToGround() is called.
    void LeaveGround() const;
    void ReturnToGround() const;

    Routine m_Round;

private:
    Routine GoAround(Target point);

    Target m_Next;
    DESCRIBED(MewkinBotBaseController);
};
