#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

namespace Data {
namespace User {
class TransferSave;
}

// The base class of all sections of the player's save. A section lists these fields in its own description, under its
// own keys:
//     class Present : public SaveSection { ... DESCRIBED(Present); };
//     DESCRIBE(Present, FIELD_AS(version, "Version"), ...);
// Conversions between the fields and their stored form belong in BeforeWrite() and AfterRead().
class SaveSection {
public:
    SaveSection();
    virtual ~SaveSection() = default;

    // The data version of the program that last wrote the section.
    int32_t version;
    DateTime mSaveTimeStamp; // UTC
    int64_t mFileCheckFlag;

    static int64_t FileCheck(); // the value of mFileCheckFlag in every valid section

protected:
    // Called before the section is written to its file or to a backup. The version is still the previous one.
    virtual void BeforeSave() {}
    // Called after the whole save was loaded or replaced by a backup, for upgrades that also change other sections. The
    // version is still that of the program that wrote it. Not called for copies that are only read.
    virtual void AfterLoad() {}

private:
    friend class SectionFile;
    friend class UserData;
    friend class User::TransferSave;
};

} // namespace Data
