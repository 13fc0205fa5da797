/*
 * Ties the members of the campaign's save to the names under which they are stored;
 * mCodeStockCheckTime has no entry here and is therefore not kept.
 */
#include "save/EventCollaboCodeSave.h"

namespace Data::User {

// The quoted names belong to the stored form, so members can be renamed as long as these stay the
// same.
DESCRIBE(EventCollaboCodeSave, FIELD(version), FIELD_AS(mSaveTimeStamp, "SaveTimeStamp"), FIELD_AS(mID, "ID"),
         FIELD_AS(mType, "Type"), FIELD_AS(_mFlags, "Flags"), FIELD_AS(mValidAt, "ValidAt"),
         FIELD_AS(mInvalidAt, "InvalidAt"), FIELD_AS(mBufferedAt, "BufferedAt"),
         FIELD_AS(selectedPlatformId, "SelectedPlatform"), FIELD_AS(selectedRegion, "SelectedRegion"),
         FIELD_AS(selectedCountry, "SelectedCountry"));

} // namespace Data::User
