#pragma once

#include "save/puzzle/StageSaves.h"

namespace Data::User {

// The results of several consecutive stages, as the server stores them under a tag.
struct ServerStageSaveBlock {
    static constexpr int32_t CITYNUM = 5; // StageIDHelper's save blocks per object

    int32_t version = 0;
    DateTime mSaveTimeStamp;
    Text TagName;
    // By save block, then by stage id.
    Dict<int32_t, StageSaves::Table> mCityStageSaveDict = Dict<int32_t, StageSaves::Table>::Empty();

    Text SerializeString();
    static Shared<ServerStageSaveBlock> DeserializeFromString(const Text& text); // null if the text is damaged
    DESCRIBED(ServerStageSaveBlock);
};

} // namespace Data::User
