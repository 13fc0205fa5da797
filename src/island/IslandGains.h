#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
}
class UserDataManager;

// Lets items that the player has just received on the island fly to their counter in the header, which goes up when
// they arrive.
namespace IslandGains {

// The counter leaves the items out until they arrive, and includes them afterwards in any case. Does nothing for items
// without a counter.
void Fly(int32_t itemId, int32_t num, const Ref<SceneObject>& from);

// Makes the counter leave items out for as long as this object exists. Several may overlap. Does nothing for items
// without a counter.
class OnItsWay {
public:
    OnItsWay(int32_t itemId, int32_t num);
    ~OnItsWay();
    OnItsWay(const OnItsWay&) = delete;

private:
    const Ref<UserDataManager> m_Gains;
    int32_t UserDataManager::*const m_Remain; // null for items without a counter
    const int32_t m_Num;
};

} // namespace IslandGains
