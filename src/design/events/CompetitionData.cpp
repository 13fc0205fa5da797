/*
 * Describes the fields of CompetitionData, which three event types share under names of their own.
 */
#include "design/events/CompetitionData.h"

DESCRIBE(CompetitionData, FIELD(dataid), FIELD(titleKey), FIELD(descriptionKey), FIELD(disp3dnum));
