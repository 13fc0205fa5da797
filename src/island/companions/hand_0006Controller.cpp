/*
 * Shows one state of the skewer at a time: each bite activates the next piece and deactivates the
 * others, and the last leaves none.
 */
#include "island/companions/hand_0006Controller.h"

COMPONENT(hand_0006Controller, FIELD(Meat01), FIELD(Meat02), FIELD(Meat03), OPERATION(ChangeMeat01),
          OPERATION(ChangeMeat02), OPERATION(ChangeMeat03));

void hand_0006Controller::Show(const Ref<SceneObject>& left) {
    for (const Ref<SceneObject>& meat : {Meat01, Meat02, Meat03})
        if (meat) meat->SetActive(meat == left);
}
