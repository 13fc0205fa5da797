/*
 * Completes the states of a controller after reading and answers lookups about it. AfterRead turns
 * the JSON inside a state into a clip and behaviours. Searches by number use a plan that is made
 * from the whole controller at the first request and then kept, so layers and states must be
 * complete by then.
 */
#include "engine/anim/AnimatorController.h"

#include "engine/anim/ControllerPlan.h"
#include "engine/assets/DataAsset.h"

namespace engine {

DESCRIBE(ControllerParameter, FIELD(Name), FIELD(Kind), FIELD(Start));
DESCRIBE(TransitionCondition, FIELD(Parameter), FIELD(Test), FIELD(Value));
DESCRIBE(ControllerTransition, FIELD(To), FIELD(Conditions), FIELD(After), FIELD(Fade));
DESCRIBE(ControllerState, FIELD(Name), FIELD(Clip), FIELD(Motion), FIELD(Loops), FIELD(Speed), FIELD(Transitions),
         FIELD(OwnClip), FIELD_AS(BehaviourContent, "Behaviours"));
DESCRIBE(ControllerLayer, FIELD(Name), FIELD(States), FIELD(FromAny));
DESCRIBE(AnimatorController, FIELD(Parameters), FIELD(Layers));
DATA_ASSET(AnimatorController);

void ControllerState::AfterRead() {
    // Replaces any clip that was read by address. The motion comes after OwnClip, so it supplies
    // the length only if OwnClip has none: a length of 2 seconds there remains 2.
    if (!OwnClip.IsNull() || Motion) {
        Clip = New<AnimationClip>();
        if (!OwnClip.IsNull()) Json::Read(TypeOf<AnimationClip>, Clip.Get(), OwnClip);
        if (Motion) Clip->SetMotion(Motion);
        Clip->SetName(Name);
    }
    for (const JsonValue& content : BehaviourContent) {
        const Text name = content["Class"].ToText();
        const BehaviourClass* type = BehaviourClass::Find(name);
        if (!type) throw Error(ErrorKind::Format, "no state behaviour is named \"" + name.Str() + "\"");
        Behaviours.Add(type->Make());
        Json::Read(*type->Type, type->ToRecord(Behaviours.Last().Authored()), content);
    }
    OwnClip = nullptr;
    BehaviourContent = nullptr;
}

List<Shared<AnimationClip>> AnimatorController::Clips() const {
    List<Shared<AnimationClip>> clips = List<Shared<AnimationClip>>::Empty();
    for (const ControllerLayer& layer : Layers)
        for (const ControllerState& state : layer.States)
            if (state.Clip && !clips.Contains(state.Clip)) clips.Add(state.Clip);
    return clips;
}

Text AnimatorController::StateName(AnimationId id) const {
    // If several layers have a state with this number, the first layer decides.
    for (const ControllerPlan::Layer& layer : Plan().Layers)
        if (const int state = layer.Find(id.Value); state >= 0) return layer.States[state].Source->Name;
    return nullptr;
}

const ControllerPlan& AnimatorController::Plan() const {
    if (!m_Plan) m_Plan = std::make_shared<ControllerPlan>(*this);
    return *m_Plan;
}

} // namespace engine
