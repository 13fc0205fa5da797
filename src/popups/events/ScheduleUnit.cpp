/*
 * Fills the two labels of a row with the texts given.
 */
#include "popups/events/ScheduleUnit.h"

#include "engine/ui/Label.h"

COMPONENT(ScheduleUnit, FIELD(Name), FIELD(Period));

void ScheduleUnit::Show(const Text& name, const Text& period) {
    Name->SetText(name);
    Period->SetText(period);
}
