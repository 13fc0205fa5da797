#pragma once

#include "save/puzzle/StageSaves.h"

namespace Data::User {

// The results of some neighbouring stages, as a text that the server keeps under a tag.
struct ServerStageSaveBlock {
    static constexpr int32_t CITYNUM = 5; // save blocks of the StageIDHelper in each

    int32_t version = 0;
    DateTime mSaveTimeStamp;
    Text TagName;
    // By save block and stage.
    Dict<int32_t, StageSaves::Table> mCityStageSaveDict = Dict<int32_t, StageSaves::Table>::Empty();

    Text SerializeString();
    static Shared<ServerStageSaveBlock> DeserializeFromString(const Text& text); // none for a damaged text
    DESCRIBED(ServerStageSaveBlock);
};

} // namespace Data::User
