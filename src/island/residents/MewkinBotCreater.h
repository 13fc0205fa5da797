#pragma once

#include "island/residents/BotHolder.h"

class MewkinBotBaseController;

// A cat that belongs to a part of the island and goes its rounds there. It comes with the steps of its section.
class MewkinBotCreater : public Component, public BotHolder {
public:
    void OnDestroy() override { ClearData(); }

    void Setup(); // it comes, unless it is there already
    void ClearData();

    int32_t CreateMewkinId = 0, AreaGroupId = 0;
    Ref<::MewkinBotBaseController> MewkinBotBaseController; // what it does

private:
    bool IsClearBotData = false; // it was seen on the island of a friend
    DESCRIBED(MewkinBotCreater);
};
