#include "save/UserData.h"

#include "core/Hooks.h"
#include "save/SectionFile.h"

namespace Data {

UserData::UserData() {
    for (const SectionFile& section : SectionFile::All())
        if (!section.IsEmptyAtFirst()) section.Set(*this, section.Make());
}

bool UserData::Save(IMPORTANTSAVES value, bool, bool) {
    const SectionFile* file = SectionFile::Find(value);
    const Shared<SaveSection> section = file ? file->Get(*this) : nullptr;
    if (!section || GetHooks().IsFriendMode()) return false;
    file->Write(*section);
    return true;
}

} // namespace Data
