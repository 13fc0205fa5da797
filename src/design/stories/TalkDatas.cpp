/*
 * Describes a script as a version and a list of commands.
 */
#include "design/stories/TalkDatas.h"

DESCRIBE(TalkDatas::TalkData, FIELD(command), FIELD(parameters));
DESCRIBE(TalkDatas, FIELD(version), FIELD(datas));
