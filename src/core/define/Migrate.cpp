/*
 * Checks and clears the links on this device by going through Accounts, so a service added to that
 * array is covered by both functions.
 */
#include "core/define/Migrate.h"

#include "engine/files/Preferences.h"

#include <algorithm>

bool Define::Migrate::HasAccount() {
    const auto isLinked = [](const Account& account) { return !Preferences::GetText(account.SaveKey).IsEmpty(); };
    return std::ranges::any_of(Accounts, isLinked);
}

void Define::Migrate::ForgetAccount() {
    for (const Account& account : Accounts) Preferences::Delete(account.SaveKey);
    Preferences::Delete(DeletionKey);
    // Comes last so that it covers all the deletions above.
    Preferences::Flush();
}
