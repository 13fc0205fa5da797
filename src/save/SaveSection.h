#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

namespace Data {
namespace User {
class TransferSave;
}

// What every section of the player's save begins with. A section lists these fields among its own, under its own keys:
//     class Present : public SaveSection { ... DESCRIBED(Present); };
//     DESCRIBE(Present, FIELD_AS(version, "Version"), ...);
// What its stored form needs done before writing or after reading stands in BeforeWrite() and AfterRead().
class SaveSection {
public:
    SaveSection();
    virtual ~SaveSection() = default;

    // The data version of the program that wrote the section last.
    int32_t version;
    DateTime mSaveTimeStamp; // UTC
    int64_t mFileCheckFlag;

    static int64_t FileCheck(); // what mFileCheckFlag holds in every section

protected:
    // Runs before the section is stored in its file or in a backup, while the version is still that of the last time.
    virtual void BeforeSave() {}
    // Runs when the player's whole save has been loaded, or replaced by a backup, for upgrades that reach beyond the
    // section. The version is still that of the program that wrote it. Not for copies that are only looked at.
    virtual void AfterLoad() {}

private:
    friend class SectionFile;
    friend class UserData;
    friend class User::TransferSave;
};

} // namespace Data
