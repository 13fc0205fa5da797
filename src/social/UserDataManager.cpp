#include "social/UserDataManager.h"

#include "assets/AddressablePseudo.h"
#include "core/Hooks.h"
#include "engine/files/Preferences.h"
#include "engine/frame/Time.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(UserDataManager);

namespace {

constexpr std::string_view RestoredKey = "AppRestoredUuid";
constexpr double SecondsBetweenLifeChecks = 0.2;
constexpr int32_t TimerStep = 10;
constexpr auto FirstEndlessBooster = static_cast<int32_t>(Define::Item::Id::BoosterMissileInfiniteLife_15),
               LastEndlessBooster = static_cast<int32_t>(Define::Item::Id::BoosterMissilexBombInfiniteLife_15);

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

} // namespace

bool UserDataManager::Save(bool force) { return IsInitilized && Data::UserData::Instance()->SaveAll(force); }

bool UserDataManager::IsCrush() const { return IsInitilized && Data::UserData::Instance()->IsCrush(); }

Routine UserDataManager::Start() {
    Data::UserData::Instance()->Load(false);
    GetHooks().LoadPurchases();
    co_await Until([] { return AddressablePseudo::Instance()->IsInitialised(); });
    mUploadBackupTimer = Preferences::GetInt(UploadTimerKey);
    m_NextTimerStep = Time::RealSeconds() + TimerStep;
    IsInitilized = true;
}

void UserDataManager::OnUpdate() {
    if (!IsInitilized) return;
    Data::User::Item& items = Items();
    items.UpdateInfinityLifeReminingPlayTime();
    for (int32_t id = FirstEndlessBooster; id <= LastEndlessBooster; ++id)
        items.UpdateInfinityBoosterReminingPlayTime(id);

    const double now = Time::RealSeconds();
    if (now >= m_NextTimerStep) {
        m_NextTimerStep = now + TimerStep;
        mUploadBackupTimer = std::max(mUploadBackupTimer - TimerStep, 0);
    }
    if (now < m_NextLifeCheck) return;
    m_NextLifeCheck = now + SecondsBetweenLifeChecks;
    items.UpdateLifeCount();
}

Text UserDataManager::GetAppRestoredUuid() const { return Preferences::GetText(RestoredKey); }

void UserDataManager::SetAppRestoredUuid(const Text& uuid) {
    Preferences::SetText(RestoredKey, uuid.View());
    Preferences::Flush();
}
