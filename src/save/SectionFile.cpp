/*
 * Converts the sections of UserData to the contents of their files and back, driven by a table. A
 * row ties a field to its file and to functions that create, get and set the section, so the
 * methods work on the base class alone. Store runs Pack, which stamps the section and converts it,
 * and then encrypts the bytes; Read decrypts and unpacks them into a new section. Neither touches
 * UserData: the caller passes Store's result to SaveFiles::Write, and puts a section that was read
 * in place with Set.
 */
#include "save/SectionFile.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/files/CryptUtils.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/DressUp.h"
#include "save/companions/Mewkin.h"
#include "save/events/EventSaves.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/missions/MissionSaves.h"
#include "save/missions/SubQuest.h"
#include "save/player/Option.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Player.h"
#include "save/player/Questionnaire.h"
#include "save/puzzle/RirePower.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/Ad.h"
#include "save/shop/Shop.h"
#include "save/stories/StoryPlaySaves.h"

namespace Data {
namespace {

// Packed sections are compressed with LZ4, Plain ones are bare MessagePack. Both are encrypted in
// their files.
enum Framing { Packed, Plain };

// Creates the row for the section in this field of UserData:
//     Row<&UserData::mItem>(Id::ITEM, "d1010.dat", "Item"),
template <auto Field>
constexpr SectionFile Row(SectionFile::Id section, const char* file, const char* name, Framing framing = Packed) {
    using T = typename std::remove_reference_t<decltype(std::declval<UserData>().*Field)>::Element;
    // T is the section's own class, taken from the type of the field. The lambdas capture nothing,
    // so they convert to the plain function pointers of the row, and the table can be constexpr.
    return {section,
            file,
            name,
            framing == Packed,
            TypeOf<T>,
            []() -> Shared<SaveSection> { return New<T>(); },
            [](const UserData& data) -> Shared<SaveSection> { return data.*Field; },
            [](UserData& data, const Shared<SaveSection>& value) { data.*Field = value.As<T>(); }};
}

using Id = SectionFile::Id;

// File names and framing must stay as they are for existing saves: under another name Read would
// miss the file, and with another framing Unpack would misread its bytes.
constexpr SectionFile s_Sections[] = {
    Row<&UserData::mPlayer>(Id::PLAYER, "d1050.dat", "Player"),
    Row<&UserData::mItem>(Id::ITEM, "d1010.dat", "Item"),
    Row<&UserData::mMissions>(Id::MISSION, "d1020.dat", "MissionSave"),
    Row<&UserData::mStages>(Id::STAGE, "d1040.dat", "Stages"),
    Row<&UserData::mStoryPlaySaves>(Id::STORYDEMO, "d1080.dat", "StoryDemoSave"),
    Row<&UserData::mShop>(Id::SHOP, "d1100.dat", "Shop"),
    Row<&UserData::mEventSaves>(Id::EVENT, "d1130.dat", "EventSaves"),
    Row<&UserData::mActRecord>(Id::ACTRECORD, "d1140.dat", "ActRecord"),
    Row<&UserData::mActionLogSaves>(Id::ACTIONLOG, "d2000.dat", "ActiionLogSaves"),
    Row<&UserData::mAd>(Id::AD, "d1070.dat", "Ad", Plain),
    Row<&UserData::mOption>(Id::OPTION, "d1060.dat", "Option"),
    Row<&UserData::mOstrelEngineSaves>(Id::OSRELENGINE, "d1150.dat", "OstrelEngineSave", Plain),
    Row<&UserData::mIsland>(Id::ISLAND, "d1160.dat", "Island"),
    Row<&UserData::mMewkin>(Id::MEWKIN, "d1170.dat", "Mewkin"),
    Row<&UserData::mDressUp>(Id::DRESSUP, "d1180.dat", "DressUp"),
    Row<&UserData::mPresent>(Id::PRESENT, "d1190.dat", "Present"),
    Row<&UserData::mQuestionnaire>(Id::QUESTIONNAIRE, "d1200.dat", "Questionnaire"),
    Row<&UserData::mSubQuest>(Id::SUBQUEST, "d1210.dat", "SubQuest"),
    Row<&UserData::EnvironmentBiology>(Id::ENVIRONMENTBIOLOGY, "d1220.dat", "EnvironmentBiology"),
    Row<&UserData::RirePower>(Id::RIREPOWER, "d1230.dat", "RirePower"),
};

} // namespace

std::span<const SectionFile> SectionFile::All() { return s_Sections; }

const SectionFile* SectionFile::Find(Id section) {
    for (const SectionFile& row : s_Sections)
        if (row.Section == section) return &row;
    return nullptr;
}

Bytes SectionFile::Pack(SaveSection& section) const {
    section.BeforeSave();
    // Set after BeforeSave, which still sees the previous version, and before Convert, since these
    // fields are part of the stored bytes.
    section.version = Define::Common::Ver;
    section.mSaveTimeStamp = DateTimeUtil::Now();
    section.mFileCheckFlag = SaveSection::FileCheck();
    return Convert(section);
}

Bytes SectionFile::Convert(SaveSection& section) const {
    // The cast to void* gives the address of the whole derived object, which is what Record
    // describes, wherever the base class lies within it.
    if (!IsPacked) return MessagePack::Write(Record, dynamic_cast<void*>(&section));
    // Reused, since allocating memory for a full list of analytics records takes longer than filling it.
    static Bytes s_Plain;
    // The buffer is moved into the writer and comes back as the result. All packed sections share
    // it, so two threads must not convert at the same time.
    s_Plain = MessagePack::Write(Record, dynamic_cast<void*>(&section), std::move(s_Plain));
    return Lz4::Pack(s_Plain);
}

// Leaves version and time alone, unlike Pack: with a new time, even an untouched section would
// differ. BeforeSave still has to run, so that the stored form of the fields is up to date before
// the comparison.
bool SectionFile::IsAsPacked(SaveSection& section, const Bytes& packed) const {
    section.BeforeSave();
    return Convert(section) == packed;
}

Shared<SaveSection> SectionFile::Unpack(ByteView bytes) const {
    try {
        // Reads into a new object, so a failure halfway leaves the section in use as it was.
        const Shared<SaveSection> section = Make();
        // Owns the bytes that the view in the next call points to, so it must live until the
        // reading is done. For Plain sections it stays empty, and the input is read directly.
        const Bytes plain = IsPacked ? Lz4::Unpack(bytes) : Bytes();
        MessagePack::Read(Record, dynamic_cast<void*>(section.Get()), IsPacked ? ByteView(plain) : bytes,
                          PackRules::Strict);
        return section;
    } catch (const std::exception&) {
        // Gives callers one kind of error that names the section, with the original exception
        // attached.
        throw Error(ErrorKind::Format, std::string("Exception : ") + Name + " Deserialize Failed",
                    std::current_exception());
    }
}

SaveFiles::File SectionFile::Store(SaveSection& section) const {
    return {Files::Join(SaveFiles::Folder, File), CryptUtils::EncryptRJ128(Pack(section))};
}

// Errors from reading or decrypting the file pass through unchanged; only those within Unpack get
// the section's name.
Shared<SaveSection> SectionFile::Read(std::string_view folder) const {
    return Unpack(CryptUtils::DecryptRJ128(SaveFiles::Read(Files::Join(folder, File))));
}

void SectionFile::LogError() const {
    Log::Error(Files::Join(SaveFiles::Folder, File) + ": " + DescribeError(std::current_exception()).c_str());
}

} // namespace Data
