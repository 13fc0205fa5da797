/*
 * Passes the calls of a view on to its animator and translates between the ids of states and their
 * listed names. An animator must have been set before, since none of these methods tests for it.
 */
#include "assets/AnimatorParameter.h"

#include "engine/anim/Animator.h"

namespace AnimatorParameter {

// The time counts whole passes, so a looping state at 2.5 is in its third pass and still counts as
// finished.
bool Base::IsPlayFinish(int32_t layer) const { return m_Animator->CurrentState(layer).NormalizedTime >= 1; }
void Base::Play(AnimationId state) const { m_Animator->Play(state); }
void Base::Play(AnimationId state, int32_t layer, float normalizedTime) const {
    m_Animator->Play(state, layer, normalizedTime);
}

int32_t Base::Integer(int32_t parameter) const { return m_Animator->GetInteger(parameter); }
void Base::SetInteger(int32_t parameter, int32_t value) const { m_Animator->SetInteger(parameter, value); }

int32_t Base::FindCurrentState(const EnumInfo& states, int32_t layer) const {
    const int32_t state = m_Animator->CurrentState(layer).FullId;
    // An empty name means that no entry has this id, so callers can convert the result to their
    // enum.
    if (FindFullName(states, state).IsEmpty())
        ThrowError(ErrorKind::Argument, "the animator plays a state that is not listed: " + std::to_string(state));
    return state;
}

Text Base::FindFullName(const EnumInfo& states, int32_t state) {
    const EnumEntry* entry = states.Entries().Find([&](const EnumEntry& each) { return each.Value == state; });
    // The prefix is fixed, whichever layer the state was read from.
    return entry ? "Base Layer." + entry->Name : Text("");
}

} // namespace AnimatorParameter
