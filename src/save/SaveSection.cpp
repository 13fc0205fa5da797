/*
 * Starts a new section with the program's data version and the valid check value.
 */
#include "save/SaveSection.h"

#include "core/define/Common.h"

namespace Data {

SaveSection::SaveSection() : version(Define::Common::Ver), mFileCheckFlag(FileCheck()) {}

int64_t SaveSection::FileCheck() { return Define::Common::SAVEDATA_CHECK_VALUE(); }

} // namespace Data
