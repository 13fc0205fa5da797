/*
 * Describes the one field, a dictionary from place to design.
 */
#include "design/stories/ChoiceInfo.h"

DESCRIBE(ChoiceInfo, FIELD(ChoiceInfoDic));
