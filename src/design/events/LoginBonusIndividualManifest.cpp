/*
 * Describes the log-in bonus and derives its condition type from the first argument.
 */
#include "design/events/LoginBonusIndividualManifest.h"

DESCRIBE(LoginBonusIndividualManifest, FIELD(bg), FIELD(bganchor), FIELD(title), FIELD(image), FIELD(imagetext),
         FIELD(args));

int32_t LoginBonusIndividualManifest::GetActivateType() const {
    const std::string_view type = args.IsEmpty() ? std::string_view() : args.First().View();
    // Only a single digit up to 5 counts: "3" gives 3, but "6" and "12" give -1.
    return type.size() == 1 && type[0] >= '0' && type[0] <= '5' ? type[0] - '0' : -1;
}
