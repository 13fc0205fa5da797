/*
 * Describes ChoiceInfo by its one stored field, ChoiceInfoDic.
 */
#include "design/ChoiceInfo.h"

DESCRIBE(ChoiceInfo, FIELD(ChoiceInfoDic));
