#include "core/define/Migrate.h"

#include "engine/files/Preferences.h"

void Define::Migrate::ForgetAccount() {
    for (const Account& account : Accounts) Preferences::Delete(account.SaveKey);
    Preferences::Delete(DeletionKey);
    Preferences::Flush();
}
