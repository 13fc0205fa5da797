#pragma once

#include "core/Prelude.h"

#include <vector>

namespace Data {

class SectionFile;

// A copy of the player's save in memory, for undoing a change that fails halfway:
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
