#include "core/define/TutorialFlag.h"

#include "core/Hooks.h"

namespace Define::TutorialFlag {

const Dict<Id, TutorialData> TutorialDataTbl = Dict<Id, TutorialData>::Empty();

int32_t TutorialData::TutorialPageData::atlaskey() const {
    return GetHooks().Language() == LANGUAGE::JAPANESE ? atlaskeyJP : atlaskeyEN;
}

const Text& TutorialData::TutorialPageData::spriteName() const {
    return GetHooks().Language() == LANGUAGE::JAPANESE ? spriteNameJP : spriteNameEN;
}

} // namespace Define::TutorialFlag
