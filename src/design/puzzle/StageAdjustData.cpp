/*
 * Describes the stored fields of the table and builds its index by stage. AdjustDataDict isn't
 * among the described fields, so Init must run after each read before a stage can be found.
 */
#include "design/puzzle/StageAdjustData.h"

#include "core/master/RowLookUp.h"
#include "engine/describe/MessagePack.h"

DESCRIBE(StageAdjustData::AdjustData, FIELD(stageid), FIELD(adjustmovenum), FIELD(adjustmovenum_absolute), FIELD(date));
DESCRIBE(StageAdjustData, FIELD(adjustlist));

void StageAdjustData::Init() { AdjustDataDict = Data::Master::IndexBy(&AdjustData::stageid, adjustlist); }

Bytes StageAdjustData::Serialize(const StageAdjustData& table) { return MessagePack::Write(table); }

Shared<StageAdjustData> StageAdjustData::Deserialize(ByteView bytes) {
    return New<StageAdjustData>(MessagePack::Read<StageAdjustData>(bytes, PackRules::Lenient));
}
