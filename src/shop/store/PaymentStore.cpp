/*
 * Chooses the store by the setting "Shop.Store": "practice" gives one shared PracticeStore,
 * created at the first call, and any other value gives null.
 */
#include "shop/store/PaymentStore.h"

#include "engine/files/Setting.h"
#include "engine/values/Static.h"
#include "shop/store/PracticeStore.h"

static const Setting s_Kind("Shop.Store");

PaymentStore* PaymentStore::Current() {
    static Static<std::shared_ptr<PracticeStore>> s_Practice; // created again at each start of the game
    if (s_Kind.Get() != "practice") return nullptr;
    std::shared_ptr<PracticeStore>& store = s_Practice;
    if (!store) store = std::make_shared<PracticeStore>();
    return store.get();
}
