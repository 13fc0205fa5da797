#pragma once

#include "design/shop/SaleSettingDatas.h"

// Checks the conditions under which the server offers a sale to a player.
namespace SaleConditions {

using Setting = SaleSettingDatas::SaleSettingData;
using Condition = SaleSettingDatas::Condition;
using Type = SaleSettingDatas::ConditionType;

// Some sales are drawn for a share of the players. ignoresChance skips the draw, to ask whether the player could get
// the sale at all.
bool CheckSaleConditions(const Setting& setting, bool ignoresChance);   // true if a new sale may start
bool CheckOnSaleConditions(const Setting& setting, bool ignoresChance); // true if a running sale may continue
bool CheckOfferConditions(const Setting& setting, bool ignoresChance);  // true if an offer may appear by itself again

Shared<Condition> HaveConditionType(const Setting& setting, Type type); // the first condition of this type, or null
bool NeedSaveConditions(const Setting& setting);
// Returns whether the condition's number of days has passed since startTime. Also accepts conditions of the type
// ResetInterval.
bool CheckCondition_Interval(const Condition& condition, int64_t startTime);
SaleSettingDatas::ABType GetMyABType();

} // namespace SaleConditions
