#include "social/UserDataManager.h"

#include "assets/AddressablePseudo.h"
#include "save/UserData.h"

COMPONENT(UserDataManager);

void UserDataManager::Save(bool force) {
    if (IsInitilized) Data::UserData::Instance()->SaveAll(force);
}

bool UserDataManager::IsCrush() const { return IsInitilized && Data::UserData::Instance()->IsCrush(); }

Routine UserDataManager::Start() {
    Data::UserData::Instance()->Load(false);
    co_await Until([] { return AddressablePseudo::Instance()->IsInitialised(); });
    IsInitilized = true;
}
