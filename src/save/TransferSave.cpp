/*
 * Moves the player's sections between UserData, a backup text and the mirror folder. One table
 * pairs the id of a section with its field, and the functions loop over it, so they agree on what
 * a transfer contains. Outgoing sections are taken from UserData, prepared, packed and turned into
 * text. Incoming ones, from a text or the mirror, must pass Complete before they are handed out to
 * replace those in UserData.
 */
#include "save/TransferSave.h"

#include "core/DateTimeUtil.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "save/BackupText.h"
#include "save/SectionFile.h"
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
#include "save/shop/Ad.h"
#include "save/shop/Shop.h"
#include "save/stories/StoryPlaySaves.h"

namespace Data::User {

// These fields reach the text. A new section needs an entry both here and in s_Parts: if it is
// Needed there but not listed here, it is null after reading, and Complete refuses the text.
DESCRIBE(TransferSave, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mAd), FIELD(mItem), FIELD(mMissionSaves),
         FIELD(mOption), FIELD(mPlayer), FIELD(mShop), FIELD(mStoryDemo), FIELD(mEventSaves), FIELD(mActRecord),
         FIELD(mOstrelEngineSaves), FIELD(mActionLogSaves), FIELD(mIsland), FIELD(mMewkin), FIELD(mDressUp),
         FIELD(mPresent), FIELD(mQuestionnaire), FIELD(mSubQuest), FIELD(mEnvironmentBiology), FIELD(mRirePower));

namespace {

using Id = SectionFile::Id;

// Sections that belong to the device rather than to the player are created if a save lacks them.
enum Need { Needed, MayBeMissing };

struct Part {
    Id Section;
    Shared<SaveSection> (*Get)(const TransferSave& save);
    void (*Set)(TransferSave& save, const Shared<SaveSection>& section);
    Need HowNeeded;

    // Dereferences the result of Find, so a row may only use an id that SectionFile knows.
    const SectionFile& File() const { return *SectionFile::Find(Section); }
};

template <auto Field>
constexpr Part Row(Id section, Need need = Needed) {
    using T = typename std::remove_reference_t<decltype(std::declval<TransferSave>().*Field)>::Element;
    // The field is a template argument, so the lambdas capture nothing and convert to the plain
    // function pointers of Part.
    return {section, [](const TransferSave& save) -> Shared<SaveSection> { return save.*Field; },
            [](TransferSave& save, const Shared<SaveSection>& value) { save.*Field = value.As<T>(); }, need};
}

constexpr Part s_Parts[] = {
    Row<&TransferSave::mAd>(Id::AD, MayBeMissing),
    Row<&TransferSave::mItem>(Id::ITEM),
    Row<&TransferSave::mMissionSaves>(Id::MISSION),
    Row<&TransferSave::mOption>(Id::OPTION),
    Row<&TransferSave::mPlayer>(Id::PLAYER),
    Row<&TransferSave::mShop>(Id::SHOP),
    Row<&TransferSave::mStoryDemo>(Id::STORYDEMO),
    Row<&TransferSave::mEventSaves>(Id::EVENT),
    Row<&TransferSave::mActRecord>(Id::ACTRECORD, MayBeMissing),
    Row<&TransferSave::mOstrelEngineSaves>(Id::OSRELENGINE, MayBeMissing),
    Row<&TransferSave::mActionLogSaves>(Id::ACTIONLOG, MayBeMissing),
    Row<&TransferSave::mIsland>(Id::ISLAND),
    Row<&TransferSave::mMewkin>(Id::MEWKIN),
    Row<&TransferSave::mDressUp>(Id::DRESSUP),
    Row<&TransferSave::mPresent>(Id::PRESENT),
    Row<&TransferSave::mQuestionnaire>(Id::QUESTIONNAIRE),
    Row<&TransferSave::mSubQuest>(Id::SUBQUEST),
    Row<&TransferSave::mEnvironmentBiology>(Id::ENVIRONMENTBIOLOGY),
    Row<&TransferSave::mRirePower>(Id::RIREPOWER),
};

// Up to this version the save had other missions, and no cat power.
constexpr int32_t LastVersionWithoutMissions = 2099;

} // namespace

void TransferSave::Init() {
    for (const Part& part : s_Parts) part.Set(*this, part.File().Make());
}

Shared<TransferSave> TransferSave::GetTransferSaveFromNowSaves() {
    const auto save = New<TransferSave>();
    for (const Part& part : s_Parts) part.Set(*save, part.File().Get(*UserData::Instance()));
    return save;
}

Shared<TransferSave> TransferSave::FromMirror() {
    const auto save = New<TransferSave>();
    // LoadMirror returns null for a section it can't read. Complete then decides whether a new one
    // may take its place.
    for (const Part& part : s_Parts) part.Set(*save, UserData::Instance()->LoadMirror(part.Section));
    return save->Complete() ? save : nullptr;
}

Text TransferSave::SerializeString() {
    // After GetTransferSaveFromNowSaves this runs on the live sections. Null ones, such as the
    // stories before the first Load, are skipped.
    for (const Part& part : s_Parts)
        if (const Shared<SaveSection> section = part.Get(*this)) section->BeforeSave();
    mSaveTimeStamp = DateTimeUtil::Now();
    return ToBackupText(MessagePack::Write(*this));
}

Shared<TransferSave> TransferSave::DeserializeFromString(const Text& text) {
    try {
        const auto save = MessagePack::Read<Shared<TransferSave>>(FromBackupText(text));
        return save && save->Complete() ? save : nullptr;
    } catch (const std::exception&) {
        Log::Warning(DescribeError(std::current_exception()));
        return nullptr;
    }
}

// Fills the gaps that are allowed and returns false at the first one that isn't. Parts made before
// that stay set, so the callers drop the object. The player is checked first, since its version
// decides about others: with 2099, missions and cat power are replaced by new sections even if
// present; with 2100, a missing mission section fails the check, while a missing mAd is still
// created.
bool TransferSave::Complete() {
    if (!mPlayer) return false;
    const bool isOld = mPlayer->version <= LastVersionWithoutMissions;
    for (const Part& part : s_Parts) {
        const bool isMissing = !part.Get(*this);
        if ((isOld && (part.Section == Id::MISSION || part.Section == Id::RIREPOWER)) ||
            (isMissing && part.HowNeeded == MayBeMissing))
            part.Set(*this, part.File().Make());
        else if (isMissing) return false;
    }
    return true;
}

void TransferSave::SetTransferSaveToNowSaves() {
    const Shared<UserData> data = UserData::Instance();
    // All parts are replaced before the first FinishLoading, so that AfterLoad of one section
    // doesn't meet old versions of the others. Crush flags stay as they are, so writing afterwards
    // needs force if one is set.
    for (const Part& part : s_Parts) part.File().Set(*data, part.Get(*this));
    for (const Part& part : s_Parts)
        if (part.HowNeeded == Needed) data->FinishLoading(part.File());
}

bool TransferSave::DeserializeToNowSaves(const Text& text) {
    const Shared<TransferSave> save = DeserializeFromString(text);
    if (!save) return false;
    save->SetTransferSaveToNowSaves();
    return true;
}

} // namespace Data::User
