#pragma once

#include "island/residents/BotHolder.h"
#include "island/signs/IslandHintSpot.h"

class ResidentMewkinBotBaseController;

// Where a companion that the player may win lives.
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
    Ref<::ResidentMewkinBotBaseController> ResidentMewkinBotBaseController; // what it does
    Ref<Transform> MewkinPosObject;
    bool IsUseNavMesh = true;
    DESCRIBED(ResidentMewkinBotCreator);
};
