#include "save/events/EventCollaboCodeSave.h"

#include "core/define/Schedule.h"

namespace Data::User {

DESCRIBE(EventCollaboCodeSave, FIELD(version), FIELD(SaveTimeStamp), FIELD(ID), FIELD(Type), FIELD_AS(_Flags, "Flags"),
         FIELD(ValidAt), FIELD_AS(InValidAt, "InvalidAt"), FIELD(BufferedAt),
         FIELD_AS(selectedPlatformId, "SelectedPlatform"), FIELD_AS(selectedRegion, "SelectedRegion"),
         FIELD_AS(selectedCountry, "SelectedCountry"));

} // namespace Data::User
