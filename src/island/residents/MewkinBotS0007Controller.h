#pragma once

#include "island/residents/MewkinBotBaseController.h"

class Facility0007Controller;

// A bot that carries letters to the airship of the post office, and flies with them. After it was disabled, it goes on
// with what it was doing.
class MewkinBotS0007Controller : public MewkinBotBaseController {
protected:
    void Begin() override;
    Routine ActionRoutine(Target point) override;
    Routine UniqueAction(Target point) override;

private:
    Routine StepTo(Vector3 place) const;
    void HoldLetter(bool holds) const;

    Ref<Transform> ShipPoint; // on board
    Ref<Facility0007Controller> FacilityController;
    Ref<MewkinBotTargetPos> AirShipPos; // the cat carries a letter to this place
    DESCRIBED(MewkinBotS0007Controller);
};
