#pragma once

#include "core/Prelude.h"

#include <vector>

namespace Data {

class SectionFile;

// The player's save as it is now, in memory, for a change that may fail half-way.
//     const UserData::Together together;
//     const SaveSnapshot before;
//     if (!Exchange()) before.Restore();
class SaveSnapshot {
public:
    SaveSnapshot();
    void Restore() const; // replaces all sections; writes nothing

private:
    struct Section {
        const SectionFile* File;
        Bytes Content;
    };
    std::vector<Section> m_Sections;
};

} // namespace Data
