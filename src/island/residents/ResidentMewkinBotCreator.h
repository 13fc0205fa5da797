#pragma once

#include "island/residents/BotHolder.h"
#include "island/signs/IslandHintSpot.h"

class ResidentMewkinBotBaseController;

// The home of a companion that the player may win.
class ResidentMewkinBotCreator : public IslandHintSpot, public BotHolder {
public:
    int32_t CreateMewkinId = 0, AreaGroupId = 0;

    void OnDestroy() override { Go(); }

protected:
    bool IsKnown() const override;
    bool IsOwned() const override;
    void Come() override;
    void Go() override;

private:
    Ref<::ResidentMewkinBotBaseController> ResidentMewkinBotBaseController; // leads the companion
    Ref<Transform> MewkinPosObject;
    bool IsUseNavMesh = true;
    DESCRIBED(ResidentMewkinBotCreator);
};
