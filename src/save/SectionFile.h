#pragma once

#include "engine/values/ByteView.h"
#include "save/SaveFiles.h"
#include "save/SaveSection.h"
#include "save/UserData.h"

#include <span>

namespace Data {

// A row in the table of sections: which field of UserData holds the section, and how its file is stored.
class SectionFile {
public:
    using Id = UserData::IMPORTANTSAVES;

    static std::span<const SectionFile> All();  // in the order of saving and loading
    static const SectionFile* Find(Id section); // null for unused numbers

    Id Section;
    const char* File;
    const char* Name; // for error messages
    bool IsPacked;
    const TypeInfo& Record;
    Shared<SaveSection> (*Make)();
    Shared<SaveSection> (*Get)(const UserData& data);
    void (*Set)(UserData& data, const Shared<SaveSection>& section);

    bool IsEmptyAtFirst() const { return Section == Id::STAGE || Section == Id::STORYDEMO || Section == Id::EVENT; }

    // Converts the section to its stored form and back. Pack also updates its version and time.
    Bytes Pack(SaveSection& section) const;
    Shared<SaveSection> Unpack(ByteView bytes) const;
    // Returns true if the section hasn't changed since Pack returned these bytes.
    bool IsAsPacked(SaveSection& section, const Bytes& packed) const;

    // Returns the section's file for SaveFiles::Write.
    SaveFiles::File Store(SaveSection& section) const;
    Shared<SaveSection> Read(std::string_view folder = SaveFiles::Folder) const;
    // Logs the current exception with the name of the file. Call it in a catch block.
    void LogError() const;

private:
    Bytes Convert(SaveSection& section) const;
};

} // namespace Data
