#pragma once

#include "engine/objects/Component.h"

#include <functional>

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;

// Somebody who lets a cat come and go. One that arrives after it was sent away is dropped.
class BotHolder {
public:
    Ref<MewkinBaseController> BotMewkin;

protected:
    using Arrived = std::function<void(const Ref<engine::NavigationAgent>&)>;

    bool HasBot() const { return m_IsLoading || BotMewkin; } // or one is on its way
    void LoadBot(const Ref<Component>& owner, int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place,
                 const Arrived& arrived);
    void DropBot();

private:
    int32_t m_Number = 0; // of the last one that was wanted
    bool m_IsLoading = false;
};
