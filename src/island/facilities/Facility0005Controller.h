#pragma once

#include "island/facilities/GiftFacilityController.h"

// A flower shop with a booklet for each visitor. They get it at the counter. Others only ask beside it, and some of
// these go on to the counter. When the queue is long, a visitor may take a booklet from the shelf.
class Facility0005Controller : public GiftFacilityController {
public:
    void Init() override;
    void ChangeTarget(Tourist tourist) override;

protected:
    Script Draw() const override;
    Host FindHost(int32_t index) const override;
    bool CheckExecutePositionReserved(const Tourist& tourist, int32_t index) const override;
    int32_t CheckExecutePosition(const Tourist& tourist) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    enum Place { Main, Side, Shelf };
    bool IsFreeFor(const Tourist& tourist, int32_t index) const;
    Routine AskAtSide(Tourist tourist, Host helper, std::shared_ptr<bool> isDone);
    Routine TakeFromShelf(Tourist tourist);

    static constexpr int32_t HostMewkinId = 21, HelperMewkinId = 22;
    Tourist ReserveExecPos0;       // the visitor who goes on to the counter
    Tourist ReserveExecPos2Mewkin; // the visitor who may use the shelf
    DESCRIBED(Facility0005Controller);
};
