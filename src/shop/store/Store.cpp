/*
 * Provides no store: Current returns null for every caller.
 */
#include "shop/store/Store.h"

Store* Store::Current() { return nullptr; }
