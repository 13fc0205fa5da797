/*
 * Chooses a tutorial page's picture by language and defines an empty tutorial table. Both getters
 * make the same test at each call, so atlas and sprite belong to the same language.
 */
#include "core/define/TutorialFlag.h"

#include "core/hooks/TextHooks.h"

namespace Define::TutorialFlag {

const Dict<Id, TutorialData> TutorialDataTbl = Dict<Id, TutorialData>::Empty();

int32_t TutorialData::TutorialPageData::atlaskey() const {
    return TextHooks::Language() == LANGUAGE::JAPANESE ? atlaskeyJP : atlaskeyEN;
}

const Text& TutorialData::TutorialPageData::spriteName() const {
    return TextHooks::Language() == LANGUAGE::JAPANESE ? spriteNameJP : spriteNameEN;
}

} // namespace Define::TutorialFlag
