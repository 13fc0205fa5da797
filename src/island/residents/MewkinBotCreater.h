#pragma once

#include "engine/objects/Component.h"

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;
class MewkinBotBaseController;

// A cat that belongs to a part of the island and goes its rounds there. It comes with the steps of its section.
class MewkinBotCreater : public Component {
public:
    void OnDestroy() override { ClearData(); }

    void Setup(); // it comes, unless it is there already
    void ClearData();

    int32_t CreateMewkinId = 0, AreaGroupId = 0;
    Ref<MewkinBaseController> BotMewkin;
    Ref<::MewkinBotBaseController> MewkinBotBaseController; // what it does

private:
    int32_t m_Number = 0; // of the last one that was wanted
    bool IsLoading = false;
    bool IsClearBotData = false; // it was seen on the island of a friend
    DESCRIBED(MewkinBotCreater);
};
