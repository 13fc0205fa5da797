/*
 * Packs stage results into tagged texts for the server and reads them back. Stages are grouped by
 * save block, and several save blocks share one text. Reading goes through a separate table, which
 * replaces the player's current results only when all texts could be read.
 */
#include "save/puzzle/ServerStageSaveBlock.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "save/BackupText.h"
#include "save/UserData.h"
#include "server/records/BackupRecords.h"

namespace Data::User {

DESCRIBE(ServerStageSaveBlock, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp), FIELD(TagName),
         FIELD(mCityStageSaveDict));

// Stamps the block with the current time and version before writing it, so it changes the block
// and can't be const.
Text ServerStageSaveBlock::SerializeString() {
    mSaveTimeStamp = DateTimeUtil::Now();
    version = Define::Common::Ver;
    return ToBackupText(MessagePack::Write(*this));
}

Shared<ServerStageSaveBlock> ServerStageSaveBlock::DeserializeFromString(const Text& text) {
    try {
        return MessagePack::Read<Shared<ServerStageSaveBlock>>(FromBackupText(text));
    } catch (const std::exception&) {
        // Errors in decoding the text and in reading its content both end here, so callers need to
        // check only for null.
        Log::Warning(DescribeError(std::current_exception()));
        return nullptr;
    }
}

Dict<Text, Text> StageSaves::MakeServerStageSaveBlocks(bool force) const {
    auto blocks = Dict<int32_t, ServerStageSaveBlock>::Empty();
    for (const auto& [id, save] : mStageSaveDict) {
        // Unless forced, results that the server doesn't need are skipped, and if nothing is left,
        // the dictionary is empty.
        if (!force && !save->NeedServerSave()) continue;
        const int32_t part = StageIDHelper::ExtractionSaveBlockIDFromStageID(id);
        // The division groups the save blocks by five: 5 to 9 belong to number 1 with the tag
        // STAGES001, and 10 to 14 to number 2.
        const int32_t number = part / ServerStageSaveBlock::CITYNUM;
        ServerStageSaveBlock& block = blocks.GetOrAdd(number);
        block.TagName = Format("STAGES{0:D3}", number);
        block.mCityStageSaveDict.GetOrAdd(part).Add(id, save);
    }
    auto texts = Dict<Text, Text>::Empty();
    for (auto& [number, block] : blocks) texts.Add(block.TagName, block.SerializeString());
    return texts;
}

bool StageSaves::LoadServerStageSaveBlock(const Text& text, Table& target) {
    const Shared<ServerStageSaveBlock> block = ServerStageSaveBlock::DeserializeFromString(text);
    // The checks come before the first change, so a damaged text adds nothing to the target.
    if (!block || block->mCityStageSaveDict.IsAbsent()) return false;
    for (const auto& [part, stages] : block->mCityStageSaveDict)
        for (const auto& [id, save] : stages)
            if (save) target.Put(id, save);
    return true;
}

StageSaves::Table StageSaves::LoadServerStageSaveBlocksToSaveDatas(const List<tavro_App_API::GameData>& entries) {
    Table table = Table::Empty();
    for (const tavro_App_API::GameData& entry : entries)
        if (!LoadServerStageSaveBlock(entry.DataBody, table)) return {};
    // One damaged text makes the whole result absent. This differs from an empty table, which is
    // what an empty list of entries gives.
    return table;
}

bool StageSaves::LoadServerStageSaveBlocksToNowSaves(const List<tavro_App_API::GameData>& entries) {
    const Table table = LoadServerStageSaveBlocksToSaveDatas(entries);
    if (table.IsAbsent()) return false;
    // Replaces all saved results instead of merging them, so stages that the entries don't contain
    // are gone afterwards.
    UserData::Instance()->mStages->mStageSaveDict = table;
    return true;
}

} // namespace Data::User
