/*
 * Maps the campaign's fields to their stored names, some of which differ from the members, such as
 * InvalidAt for InValidAt; the members can be renamed without touching those names.
 */
#include "save/events/EventCollaboCodeSave.h"

#include "core/define/Schedule.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventCollaboCodeSave, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(Type),
         FIELD_AS(_Flags, "Flags"), FIELD(ValidAt, Anytime), FIELD_AS(InValidAt, "InvalidAt", Anytime),
         FIELD(BufferedAt, Anytime), FIELD_AS(selectedPlatformId, "SelectedPlatform"),
         FIELD_AS(selectedRegion, "SelectedRegion"), FIELD_AS(selectedCountry, "SelectedCountry"));

} // namespace Data::User
