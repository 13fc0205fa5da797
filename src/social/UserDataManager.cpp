#include "social/UserDataManager.h"

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/Migrate.h"
#include "core/hooks/ShopHooks.h"
#include "engine/async/Reply.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(UserDataManager);

namespace {

constexpr std::string_view RestoredKey = "AppRestoredUuid", RestoredPlayTimeKey = "AppRestoredPlayTime";
constexpr double SecondsBetweenLifeChecks = 0.2;
constexpr float SecondsBetweenTrials = 2;
constexpr int32_t TimerStep = 10;
constexpr auto FirstEndlessBooster = static_cast<int32_t>(Define::Item::Id::BoosterMissileInfiniteLife_15),
               LastEndlessBooster = static_cast<int32_t>(Define::Item::Id::BoosterMissilexBombInfiniteLife_15);

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

// Returns whether the save must be written, but can't be. False during a visit and until a damaged save is recovered,
// since nothing is written then, and waiting for it would never end.
bool IsSaveFailing() {
    const Data::UserData& save = *Data::UserData::Instance();
    return save.mIsWriteFailing && !save.IsCrush() && !save.mIsDeleted && !FriendManager::IsVisiting();
}

} // namespace

bool UserDataManager::Save(bool force) { return IsInitilized && Data::UserData::Instance()->SaveAll(force); }

bool UserDataManager::IsCrush() const { return IsInitilized && Data::UserData::Instance()->IsCrush(); }

// Creates a new installation id if the data came from another device's backup, since the game may go on there. The
// title then asks the server for the state of that game.
static void LeaveCopiedInstallation(UserDataManager& saves) {
    if (!Device::Get().IsInstallationCopied()) return;
    if (!saves.IsAppRestored()) saves.SetAppRestoredUuid(Device::Get().InstallationId());
    Device::Get().SetInstallationId(NewIdentifier());
    Define::Migrate::ForgetAccount(); // otherwise an unfinished deletion of the account would continue here
}

Routine UserDataManager::Start() {
    try {
        const bool wasRestored = IsAppRestored();
        LeaveCopiedInstallation(*this);
        Data::UserData::Instance()->Load(false);
        if (IsAppRestored() && !wasRestored) {
            const Shared<Data::User::ActiionLogSaves> records = Data::UserData::Instance()->mActionLogSaves;
            Preferences::SetInt(RestoredPlayTimeKey, records ? static_cast<int32_t>(records->mTotalPlayTime) : 0);
            Preferences::Flush();
        }
        ShopHooks::LoadPurchases();
    } catch (const std::exception& error) {
        // Without a save, the window would stay empty. The error message contains the file's name.
        Desktop::Get().Tell("Tavro can't start", error.what());
        FrameLoop::RequestQuit();
        co_return;
    }
    co_await Until([] { return AddressablePseudo::Instance()->IsInitialised(); });
    mUploadBackupTimer = Preferences::GetInt(UploadTimerKey);
    m_NextTimerStep = Time::RealSeconds() + TimerStep;
    IsInitilized = true;
}

void UserDataManager::OnUpdate() {
    if (!IsInitilized) return;
    if (IsSaveFailing() && !m_IsWarning && PopupManager::IsExist() && LocalizeManager::IsLoaded())
        StartRoutine(WarnOfLostPlay());

    const double now = Time::RealSeconds();
    if (now >= m_NextTimerStep) {
        m_NextTimerStep = now + TimerStep;
        mUploadBackupTimer = std::max(mUploadBackupTimer - TimerStep, 0);
    }

    if (!DateTimeUtil::IsTimeKnown()) return;
    Data::User::Item& items = Items();
    items.UpdateInfinityLifeReminingPlayTime();
    for (int32_t id = FirstEndlessBooster; id <= LastEndlessBooster; ++id)
        items.UpdateInfinityBoosterReminingPlayTime(id);
    if (now < m_NextLifeCheck) return;
    m_NextLifeCheck = now + SecondsBetweenLifeChecks;
    Data::UserData::Instance()->BringBackTimes();
    items.UpdateLifeCount();
}

// Shows a dialog until the save can be written again.
Routine UserDataManager::WarnOfLostPlay() {
    const RaisedFlag shown(m_IsWarning);
    const Reply<Ref<CommonPopup>> opened;
    const auto fill = [tell = Callback<Ref<CommonPopup>>(opened)](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::NoButton, {}, LocalizeManager::GetWording("BACKUP_UNSAVED_DESC"));
        tell(popup);
    };
    PopupManager::Instance()->ShowOverAll<CommonPopup>("CommonPopup", PopupManager::CloseType::Back, {this, fill},
                                                       opened.Tells<>(nullptr));
    const Ref<CommonPopup> warning = co_await opened.Get();
    while (IsSaveFailing()) {
        co_await RealSeconds(SecondsBetweenTrials);
        Data::UserData::Instance()->SaveAll();
    }
    co_await Until([&] { return !warning || warning->IsPlayable(); });
    if (warning) warning->Close();
}

Text UserDataManager::GetAppRestoredUuid() const { return Preferences::GetText(RestoredKey); }

int32_t UserDataManager::AppRestoredPlayTime() const { return Preferences::GetInt(RestoredPlayTimeKey); }

void UserDataManager::SetAppRestoredUuid(const Text& uuid) {
    Preferences::SetText(RestoredKey, uuid.View());
    Preferences::Flush();
}
