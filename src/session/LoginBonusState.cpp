/*
 * Keeps the one LoginBonusState that the callers of GetLoginBonus share.
 */
#include "session/LoginBonusState.h"

#include "engine/values/Static.h"

LoginBonusState& GetLoginBonus() {
    static Static<LoginBonusState> s_State;
    return s_State;
}
