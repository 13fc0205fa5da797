#pragma once

#include "engine/objects/Component.h"

#include <functional>

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;

// Owns a cat that comes and goes. If it is sent away while it loads, it is dropped.
class BotHolder {
public:
    Ref<MewkinBaseController> BotMewkin;

protected:
    using Arrived = std::function<void(const Ref<engine::NavigationAgent>&)>;

    bool HasBot() const { return m_IsLoading || BotMewkin; } // also true while it loads
    void LoadBot(const Ref<Component>& owner, int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place,
                 const Arrived& arrived);
    void DropBot();

private:
    int32_t m_Number = 0; // counts the cats that were sent away
    bool m_IsLoading = false;
};
