/*
 * Backs up the existing sections as packed bytes, which later also show what has changed. Try
 * takes such a copy, runs the change, and restores the copy if an exception arrives.
 */
#include "save/SaveSnapshot.h"

#include "engine/files/Log.h"
#include "save/SectionFile.h"

namespace Data {

SaveSnapshot::SaveSnapshot() {
    const UserData& data = *UserData::Instance();
    // Pack stamps the live section, too, so an unchanged section still converts to these same
    // bytes in Restore.
    for (const SectionFile& file : SectionFile::All())
        if (const Shared<SaveSection> section = file.Get(data)) m_Sections.push_back({&file, file.Pack(*section)});
}

void SaveSnapshot::Restore() const {
    UserData& data = *UserData::Instance();
    for (const auto& [file, content] : m_Sections) {
        const Shared<SaveSection> section = file->Get(data);
        if (!section || !file->IsAsPacked(*section, content)) file->Set(data, file->Unpack(content));
    }
}

bool SaveSnapshot::Try(const Text& name, const std::function<void()>& change) {
    // Outlives the call of Restore, so the change and its undoing both happen within the same
    // Together.
    const UserData::Together together;
    const SaveSnapshot before;
    try {
        change();
        return true;
    } catch (...) {
        Log::Error(name + " can't be granted: " + DescribeError(std::current_exception()));
        before.Restore();
        return false;
    }
}

} // namespace Data
