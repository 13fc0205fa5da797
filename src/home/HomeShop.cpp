/*
 * Opens the jewel store and ends only when its popup has finished.
 */
#include "home/HomeShop.h"

#include "popups/shop/JemStorePopup.h"

Task<> HomeShop::OnShop_Enter(HomeGame&) { co_await JemStorePopup::Show(Define::ActionLog::CHARGE_LIST_TYPE::Manual); }
