#include "shop/store/PaymentStore.h"

PaymentStore* PaymentStore::Current() { return nullptr; }
