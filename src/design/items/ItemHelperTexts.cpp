/*
 * Builds the localized names and descriptions of items from their ids. GetName asks the design
 * tables first and falls back on fixed text keys, which PlainName chooses by id or by range of
 * ids. Boosters and unlimited boosters share one helper each for names and descriptions, and the
 * caller picks the kind of text through the key's prefix. Null and empty texts differ here: null
 * from a helper means that the next source should be tried, while an empty text is a final answer
 * for an item without a text.
 */
#include "core/define/OtherFlag.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/companions/PartnerDatas.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/island/IslandMaterialData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/ItemHelper.h"
#include "design/player/PlayerIconDatas.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"

namespace ItemHelper {

using Define::Item::BoosterId;
using Define::Item::Id;

namespace {

// The boosters' names in their text keys, by booster id.
constexpr const char* BoosterWords[] = {
    "MISSILE",    "BOMB", "RAINBOW",    "SCOREUP", "BIRCHNESTCHARGE", "MOVEPLUS",         "POINTCRUSH",
    "CROSSCRUSH", "SWAP", "COLORCRUSH", "SHUFFLE", "ALLCRUSH",        "HOLLEBYBOOMERANG", "MISSILE_X_BOMB",
};
// The names of unlimited boosters in their text keys, by the last digit of the item id.
constexpr const char* EndlessWords[] = {"MISSILE",    "BOMB", "RAINBOW",          "POINTCRUSH",
                                        "CROSSCRUSH", "SWAP", "HOLLEBYBOOMERANG", "MISSILEXBOMB"};

Text Wording(const Text& key) { return TextHooks::GetWording(key); }

bool IsBooster(BoosterId id) { return id >= BoosterId::BoosterMissile && id < BoosterId::Booster_Max; }

// Returns a booster's text. Some boosters use the texts of the shop.
Text BoosterText(BoosterId id, const char* shopPrefix, const char* prefix) {
    // Must come before the table is read, because the id is used as an index below.
    if (!IsBooster(id)) return "";
    const auto number = static_cast<int32_t>(id);
    switch (id) {
        case BoosterId::BoosterRainbow:
        case BoosterId::BoosterBoomerang:
        case BoosterId::BoosterMissilexBomb: return Wording(Format("{0}{1}", shopPrefix, number));
        // The table starts with id 1, so id 7 reads entry 6 and, with the prefix for names, gives
        // ITEM_BOOSTERNAME_POINTCRUSH.
        default: return Wording(Format("{0}{1}", prefix, BoosterWords[number - 1]));
    }
}

// Unlimited hearts also count as infinity items, but have no entry in EndlessWords, so they are
// turned away here; callers handle them beforehand.
Text EndlessBoosterText(Id id, const char* prefix) {
    const auto number = static_cast<int32_t>(id);
    if (!IsInfinityItem(number) || IsInfinityHeart(number)) return "";
    // The last two digits of the id, less 1, are the index: an id that ends in 04 reads entry 3,
    // POINTCRUSH. They must lie between 01 and 08, which isn't checked here. The key ends with the
    // duration.
    return Wording(
        Format("{0}{1}_INFINITELIFE{2}", prefix, EndlessWords[number % 100 - 1], InfinityBoosterSecond(id, 1)));
}

Text PlainName(int32_t itemId) {
    const auto id = static_cast<Id>(itemId);
    switch (id) {
        case Id::PaidJewel:
        case Id::FreeJewel: return Wording("ITEM_JEWEL");
        case Id::Life: return Wording("ITEM_HEART");
        case Id::Star: return Wording("ITEM_STAR");
        case Id::Acorn: return Wording("ITEM_ACORN");
        case Id::VipTicket:
        case Id::FreeVipTicket: return Wording("ITEM_VIPTICKET");
        default: break;
    }
    // Must precede the test for infinity items, which would give hearts an empty name.
    if (IsInfinityHeart(itemId)) return Wording(Format("ITEM_INFINITELIFE{0}", InfinityHeartSecond(itemId)));
    if (IsInfinityItem(itemId)) return GetBoosterInfiniteName(id);
    // The base id itself is excluded, so the numbers in the keys start at 1: the base id plus 2
    // gives ITEM_MASTERRANK_2.
    if (id > Id::EventLimitedItem && id <= Id::EventLimitedItem_MasterRank_003)
        return Wording(Format("ITEM_MASTERRANK_{0}", itemId - static_cast<int32_t>(Id::EventLimitedItem)));
    if (const BoosterId* booster = Define::Item::ItemIdToBoosterIdTbl.Find(id)) {
        // The upper bound is exclusive. Free limited boosters have names of their own, and skip
        // the shop's texts even for the boosters that otherwise use them: a rainbow gives
        // ITEM_BOOSTERNAME_RAINBOW_FREE.
        const bool isLimited = id >= Id::FreeLimitedBoosterMissile && id < Id::FreeLimitedBooster_Max;
        if (!isLimited) return GetBoosterName(*booster);
        return Wording(Format("ITEM_BOOSTERNAME_{0}_FREE", BoosterWords[static_cast<int32_t>(*booster) - 1]));
    }
    return "";
}

// Returns null if no table contains the item.
Text NameFromTables(int32_t itemId) {
    // A table that is null or has no row for the item doesn't end the search; the checks after it
    // still run, and null is returned if none of them succeeds.
    const DesignTables& tables = GetTables();
    if (IsPartner(itemId) && tables.mPartnerDatas) {
        if (const auto row = tables.mPartnerDatas->datas.Get(itemId)) return row->LocalizedName();
    }
    if (IsPlayerIcon(itemId) && tables.mPlayerIconDatas) {
        if (const auto row = tables.mPlayerIconDatas->datas.Get(itemId)) return row->LocalizedName();
    }
    const bool isBuilding = IsIslandSelectBuilding(itemId) || IsMirelSelectBuilding(itemId);
    if (isBuilding && tables.IslandSelectBuildingMasterData) {
        const auto row = tables.IslandSelectBuildingMasterData->GetInfoFromMasterId(itemId);
        if (row) return row->LocalizedName();
    }
    if (IsIslandMaterialItem(itemId) && tables.IslandMaterialMasterData) {
        if (const auto row = tables.IslandMaterialMasterData->InfoDic.Get(itemId)) return row->LocalizedName();
    }
    if (IsDressUpItem(itemId) && tables.MyMewkinClothesMasterData) {
        const auto row = tables.MyMewkinClothesMasterData->GetMyMewkinClothesInfoFromClothesDict(itemId);
        if (row) return Wording(row->itemnamekey);
    }
    if (IsEnvironmentBiology(itemId)) {
        // This table counts from the start of the item range, so the range's first id is
        // subtracted.
        const auto row = EnvironmentBiologyData::Find(itemId - static_cast<int32_t>(Id::ShopEnvironmentBiology));
        if (row) return row->LocalizeName();
    }
    // The key contains the whole item id, padded with zeros to at least three digits.
    if (IsHonorRewardItem(itemId)) return Wording(Format("MEDAL_NAME_{0:D3}", itemId));
    return {};
}

// Returns the description of a booster that is improved by cat power, or null if this one isn't.
Text PoweredUseDescription(BoosterId boosterId) {
    using namespace Define::RirePower;
    // Has no initial value, because each case either sets it or returns.
    RankSkillID skill;
    switch (boosterId) {
        case BoosterId::BoosterPointCrush: skill = RankSkillID::RankSkillID_012; break;
        case BoosterId::BoosterCrossCrush: skill = RankSkillID::RankSkillID_013; break;
        case BoosterId::BoosterSwap: skill = RankSkillID::RankSkillID_014; break;
        default: return {};
    }
    // For these three boosters the user data must have a player by now. Until the feature is open,
    // null leads to the normal description.
    if (!Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::OpenRirePower)) return {};
    // The strength of the skill depends on the player's current rank.
    const Shared<RankSkillTableData> row =
        GetRirePowerSkillTableData(skill, Data::UserData::Instance()->RirePower->CurrentRank());
    if (!row) return {};

    SkillEffectParam effect;
    SetRirePowerSkillEffectParam(row, effect);
    // The number in the key is the total, not the bonus: one extra use gives
    // ITEM_USEDESCRIPTION_POINTCRUSH2.
    const auto text = [](const char* word, int32_t more) {
        return Wording(Format("ITEM_USEDESCRIPTION_{0}{1}", word, more + 1));
    };
    // The limits restrict which keys can be asked for: 2 to 5 for the two crushes and 2 to 7 for
    // swaps. A bonus of 0 or beyond the limit falls through to null, and so to the normal
    // description.
    if (effect.addCrushPoint >= 1 && effect.addCrushPoint <= 4) return text("POINTCRUSH", effect.addCrushPoint);
    if (effect.addCrushCross >= 1 && effect.addCrushCross <= 4) return text("CROSSCRUSH", effect.addCrushCross);
    if (effect.addSwap >= 1 && effect.addSwap <= 6) return text("SWAP", effect.addSwap);
    return {};
}

} // namespace

Text GetName(int32_t _itemid) {
    // Tests for null, not for emptiness, so an empty name from a table is kept.
    const Text name = NameFromTables(_itemid);
    return name.IsAbsent() ? PlainName(_itemid) : name;
}

Text GetBoosterName(BoosterId boosterId) { return BoosterText(boosterId, "SHOPITEM_", "ITEM_BOOSTERNAME_"); }

Text GetBoosterInfiniteName(Id itemId) { return EndlessBoosterText(itemId, "ITEM_BOOSTER_"); }

// The order of the checks matters for hearts, which must be recognized before the other infinity
// items. Stars and VIP tickets have a name but no description, and get an empty text like unknown
// ids.
Text GetItemUseDescription(int32_t itemId) {
    const auto id = static_cast<Id>(itemId);
    // The ids of all countable boosters have the same last two digits.
    if (id >= Id::PaidBoosterMissile && id <= Id::FreeBooster_Max) {
        // A remainder that is no booster is harmless, since BoosterText returns an empty text for
        // it.
        return GetBoosterUseDescription(static_cast<BoosterId>(itemId % 100));
    }
    if (IsInfinityHeart(itemId)) {
        return Wording(Format("ITEM_USEDESCRIPTION_INFINITELIFE{0}", InfinityHeartSecond(itemId)));
    }
    if (IsInfinityItem(itemId)) return GetBoosterInfiniteUseDescription(id);
    if (IsPlayerIcon(itemId)) return Wording("ITEM_USEDESCRIPTION_ICON");
    if (IsPartner(itemId)) return Wording("ITEM_USEDESCRIPTION_PARTNER");
    switch (id) {
        case Id::PaidJewel:
        case Id::FreeJewel: return Wording("ITEM_USEDESCRIPTION_JEWEL");
        case Id::Life: return Wording("ITEM_USEDESCRIPTION_HEART");
        case Id::Acorn: return Wording("ITEM_USEDESCRIPTION_ACORN");
        default: return "";
    }
}

// The improved description comes first, because it states the number of uses that the player
// really gets.
Text GetBoosterUseDescription(BoosterId boosterId) {
    const Text powered = PoweredUseDescription(boosterId);
    return powered.IsAbsent() ? BoosterText(boosterId, "SHOPITEM_DESC_", "ITEM_USEDESCRIPTION_") : powered;
}

Text GetBoosterInfiniteUseDescription(Id itemId) { return EndlessBoosterText(itemId, "ITEM_USEDESCRIPTION_BOOSTER_"); }

} // namespace ItemHelper
