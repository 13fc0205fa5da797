#pragma once

#include "island/facilities/GiftFacilityController.h"
#include "island/sections/TemplatePlacer.h"

class IslandSection0007Controller;
class MewkinBaseController;

// The counter of the post office. Each visitor puts a letter there, and the owner takes it.
class Facility0007Controller : public GiftFacilityController {
public:
    static constexpr int32_t MailBox = 140026; // the item for a letter in a paw

    void Init() override;

    // Lets a cat that stands in the airship fly away with it and come back.
    Routine MewkinBotRideOnAirShip(Ref<MewkinBaseController> bot);
    const Ref<IslandSection0007Controller>& Section() const { return SectionController; }

protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    void SetMailBoxActive(bool active);
    Routine Put(Tourist tourist);
    Routine Serve(Tourist tourist, Host host, std::shared_ptr<bool> isTaken);

    Ref<IslandSection0007Controller> SectionController;
    Ref<Transform> MailBoxTransformOnTable;
    Ref<SceneObject> MailBoxOnTable;
    float PutMailBoxTime = 0.2f, ReceiptMailBoxTime = 0.2f, GoneShipTime = 1;
    TemplatePlacer m_Placer;
    DESCRIBED(Facility0007Controller);
};
