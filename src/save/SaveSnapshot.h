#pragma once

#include "core/Prelude.h"

#include <functional>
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
    // Replaces the sections that have changed since, and writes nothing. The others stay, since an open screen may hold
    // its event's save.
    void Restore() const;

    // Makes a change, and writes it in one step. If it throws, the save stays as it was; the error is logged with this
    // name, and the function returns false.
    //     if (!SaveSnapshot::Try("The prize", [&] { Grant(prize); })) co_return;
    static bool Try(const Text& name, const std::function<void()>& change);

private:
    struct Section {
        const SectionFile* File;
        Bytes Content;
    };
    std::vector<Section> m_Sections;
};

} // namespace Data
