#pragma once

#include "engine/values/ByteView.h"
#include "save/SaveFiles.h"
#include "save/SaveSection.h"
#include "save/UserData.h"

#include <span>

namespace Data {

// One row of the table of sections: where a section stands in UserData, and how it is stored.
class SectionFile {
public:
    using Id = UserData::IMPORTANTSAVES;

    static std::span<const SectionFile> All();  // in the order in which they are saved and loaded
    static const SectionFile* Find(Id section); // none for the numbers without a section

    Id Section;
    const char* File;
    const char* Name; // in errors
    bool IsPacked;
    const TypeInfo& Record;
    Shared<SaveSection> (*Make)();
    Shared<SaveSection> (*Get)(const UserData& data);
    void (*Set)(UserData& data, const Shared<SaveSection>& section);

    bool IsEmptyAtFirst() const { return Section == Id::STAGE || Section == Id::STORYDEMO || Section == Id::EVENT; }

    // The stored form. Writing stamps the section with the version and the time.
    Bytes Pack(SaveSection& section) const;
    Shared<SaveSection> Unpack(ByteView bytes) const;

    // Its name and content for SaveFiles.
    SaveFiles::File Store(SaveSection& section) const;
    Shared<SaveSection> Read(std::string_view folder = SaveFiles::Folder) const;
    // What is being caught, with the name of the file.
    void LogError() const;
};

} // namespace Data
