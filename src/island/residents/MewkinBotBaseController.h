#pragma once

#include "engine/async/Routine.h"
#include "island/residents/MewkinBotTargetPos.h"

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;

// Leads a cat on its round, without end. Who derives from it says what is special about a visit:
//     Routine FisherBot::UniqueAction(Target point) { co_await FacilityMoves::Play(BotMewkin, "fish"); }
// Switched off and on again it goes to the next place.
class MewkinBotBaseController : public Component {
public:
    using Target = Ref<MewkinBotTargetPos>;

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    virtual void Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent);
    void Clear(); // the cat has gone

    List<Target> MovePosList = List<Target>::Empty(); // it begins with the first one
    Ref<MewkinBaseController> BotMewkin;
    Ref<NavigationAgent> BotMewkinAgent;

protected:
    virtual void Begin(); // or goes on
    // One visit: the way there, and what it does.
    virtual Routine ActionRoutine(Target point);
    virtual Routine MoveTargetRoutine(Target point, float speed);
    virtual Routine UniqueAction(Target point); // where the place asks for it

    Routine DoActions(Target point); // in, wait and out
    Routine WaitAt(Target point);
    Routine PlayAnimationSets(MewkinBotTargetPos::AnimationSets sets);
    Routine PlayAnimationSetAll(MewkinBotTargetPos::AnimationSets sets);
    // It is moved by hand until it walks again.
    void LeaveGround() const;
    void ReturnToGround() const;

    Routine m_Round;

private:
    Routine GoAround(Target point);

    Target m_Next;
    DESCRIBED(MewkinBotBaseController);
};
