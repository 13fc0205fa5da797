#pragma once

#include "design/shop/SaleSettingDatas.h"

// Whether a sale is for this player, by the conditions that the server has given it.
namespace SaleConditions {

using Setting = SaleSettingDatas::SaleSettingData;
using Condition = SaleSettingDatas::Condition;
using Type = SaleSettingDatas::ConditionType;

// Shares of players are drawn by lot, unless the caller only asks whether there is a chance at all.
bool CheckSaleConditions(const Setting& setting, bool ignoresChance);   // a new sale may begin
bool CheckOnSaleConditions(const Setting& setting, bool ignoresChance); // one that runs may go on
bool CheckOfferConditions(const Setting& setting, bool ignoresChance);  // it may appear by itself once more

Shared<Condition> HaveConditionType(const Setting& setting, Type type); // the first of its kind, or none
bool NeedSaveConditions(const Setting& setting);
bool CheckCondition_Interval(const Condition& condition, int64_t startTime); // also for ResetInterval
SaleSettingDatas::ABType GetMyABType();

} // namespace SaleConditions
