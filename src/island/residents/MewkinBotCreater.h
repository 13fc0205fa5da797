#pragma once

#include "island/residents/BotHolder.h"

class MewkinBotBaseController;

// Creates a cat that belongs to a part of the island and goes its rounds there. It comes with the steps of its section.
class MewkinBotCreater : public Component, public BotHolder {
public:
    void OnDestroy() override { ClearData(); }

    void Setup(); // loads the cat, unless it is there already
    void ClearData();

    int32_t CreateMewkinId = 0, AreaGroupId = 0;
    Ref<::MewkinBotBaseController> MewkinBotBaseController; // leads the cat

private:
    bool IsClearBotData = false; // the cat was loaded on a friend's island, and has to be replaced
    DESCRIBED(MewkinBotCreater);
};
