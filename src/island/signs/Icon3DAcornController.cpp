/*
 * Switches between two icons, so that one goes off whenever the other comes on.
 */
#include "island/signs/Icon3DAcornController.h"

COMPONENT(Icon3DAcornController, FIELD(Icon3D_Charge), FIELD(Icon3D_Max));

void Icon3DAcornController::Show(bool isFull) {
    Icon3D_Charge->SetActive(!isFull);
    Icon3D_Max->SetActive(isFull);
}
