/*
 * Numbers the items in ranges, so that an id alone gives the kind of item and, for boosters, which
 * booster it is. A booster's item is a base plus its BoosterId: BoosterSwap is 9, so its paid item
 * is 10000 + 9 = 10009. Unlimited boosters are numbered differently, by a slot from 0 to 7 within
 * a block of 100 for each duration. The two tables declared below the enumerations are computed
 * from these numbers, so a name inserted in the middle of a booster range shifts the later ids and
 * breaks the match with BoosterId.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Everything that a player can own is an item. The range of its id tells its kind.
namespace Define::Item {

// clang-format off

// The ids of all items.
ENUM(Id, int32_t, VipCard = -1, None,
     // currencies and event items
     PaidJewel = 1, FreeJewel, Life, Star, Acorn, _NOP, MasterCup, JewelBox, Ticket, VipTicket, SeasonPassESEventToken,
     BingoEventTicket, FreeVipTicket, FriendPresent, DeilyChallengeKey, CumulativeFreeJewel,
     CoopMonsterBattleESEventToken, CoopMonsterBattleESRewardBox, SearchEventFreePickaxe, CrystalShard,
     PomvelVoteTicket, AddMoveItem, FashionFortunePoint, FashionFortuneKey, FashionFortuneLoupe, SeasonPassNSEventToken,
     CoopMonsterBattleNSEventToken, CoopMonsterBattleNSRewardBox, LogTrialPoint,
     // unlimited lives, by minutes
     infiniteLife_15 = 100, infiniteLife_30, infiniteLife_60, infiniteLife_1440, infiniteLife_120, infiniteLife_360,
     infiniteLife_720, infiniteLife_1, infiniteLife_5,
     // honours
     HonorReward = 200, HonorReward_Bingo = 200, HonorReward_Season, HonorReward_Search, HonorReward_RirePower,
     HonorReward_CoopMonsterBattle, HonorReward_FashionFortune, HonorReward_SeasonChallenge,
     HonorReward_CoopMonsterBattleHighGrade, HonorReward_InAppAchievement, HonorRewardMax = 299,
     // materials of the island
     IslandMaterial = 500, IslandMaterial_MyhomeTicket = 532, IslandMaterial_MasterTicket = 542,
     IslandMaterial_MAX = 999,
     MaterialBag = 1000,
     // items that are used at once
     Immediately_Homing = 5000, Immediately_Missile, Immediately_Bomb, Immediately_MillorBall, Immediately_MissileBomb,
     Immediately_Heart,
     // boosters: a base number plus the booster's id
     PaidBoosterMissile = 10001, PaidBoosterBomb, PaidBoosterRainbow, PaidBoosterScoreUp, PaidBoosterBirchnestCharge,
     PaidBoosterMovePlus, PaidBoosterPointCrush, PaidBoosterCrossCrush, PaidBoosterSwap, PaidBoosterColorCrush,
     PaidBoosterShuffle, PaidBoosterAllCrush, PaidBoosterBoomerang, PaidBoosterMissilexBomb, PaidBooster_Max,
     FreeLimitedBoosterMissile = 10101, FreeLimitedBoosterBomb, FreeLimitedBoosterRainbow, FreeLimitedBoosterScoreUp,
     FreeLimitedBoosterBirchnestCharge, FreeLimitedBoosterMovePlus, FreeLimitedBoosterPointCrush,
     FreeLimitedBoosterCrossCrush, FreeLimitedBoosterSwapCrush, FreeLimitedBoosterColorCrush, FreeLimitedBoosterShuffle,
     FreeLimitedBoosterAllCrush, FreeLimitedBoosterBoomerang, FreeLimitedBoosterMissilexBomb, FreeLimitedBooster_Max,
     FreeBoosterMissile = 10201, FreeBoosterBomb, FreeBoosterRainbow, FreeBoosterScoreUp, FreeBoosterBirchnestCharge,
     FreeBoosterMovePlus, FreeBoosterPointCrush, FreeBoosterCrossCrush, FreeBoosterSwapCrush, FreeBoosterColorCrush,
     FreeBoosterShuffle, FreeBoosterAllCrush, FreeBoosterBoomerang, FreeBoosterMissilexBomb, FreeBooster_Max,
     // unlimited boosters, by minutes
     BoosterMissileInfiniteLife_15 = 11001, BoosterBombInfiniteLife_15, BoosterRainbowInfiniteLife_15,
     BoosterPointCrushInfiniteLife_15, BoosterCrossCrushInfiniteLife_15, BoosterSwapInfiniteLife_15,
     BoosterBoomerangInfiniteLife_15, BoosterMissilexBombInfiniteLife_15,
     BoosterMissileInfiniteLife_30 = 11101, BoosterBombInfiniteLife_30, BoosterRainbowInfiniteLife_30,
     BoosterPointCrushInfiniteLife_30, BoosterCrossCrushInfiniteLife_30, BoosterSwapInfiniteLife_30,
     BoosterBoomerangInfiniteLife_30, BoosterMissilexBombInfiniteLife_30,
     BoosterMissileInfiniteLife_60 = 11201, BoosterBombInfiniteLife_60, BoosterRainbowInfiniteLife_60,
     BoosterPointCrushInfiniteLife_60, BoosterCrossCrushInfiniteLife_60, BoosterSwapInfiniteLife_60,
     BoosterBoomerangInfiniteLife_60, BoosterMissilexBombInfiniteLife_60,
     BoosterMissileInfiniteLife_120 = 11301, BoosterBombInfiniteLife_120, BoosterRainbowInfiniteLife_120,
     BoosterPointCrushInfiniteLife_120, BoosterCrossCrushInfiniteLife_120, BoosterSwapInfiniteLife_120,
     BoosterBoomerangInfiniteLife_120, BoosterMissilexBombInfiniteLife_120,
     BoosterMissileInfiniteLife_360 = 11401, BoosterBombInfiniteLife_360, BoosterRainbowInfiniteLife_360,
     BoosterPointCrushInfiniteLife_360, BoosterCrossCrushInfiniteLife_360, BoosterSwapInfiniteLife_360,
     BoosterBoomerangInfiniteLife_360, BoosterMissilexBombInfiniteLife_360,
     BoosterMissileInfiniteLife_720 = 11501, BoosterBombInfiniteLife_720, BoosterRainbowInfiniteLife_720,
     BoosterPointCrushInfiniteLife_720, BoosterCrossCrushInfiniteLife_720, BoosterSwapInfiniteLife_720,
     BoosterBoomerangInfiniteLife_720, BoosterMissilexBombInfiniteLife_720,
     BoosterMissileInfiniteLife_1440 = 11601, BoosterBombInfiniteLife_1440, BoosterRainbowInfiniteLife_1440,
     BoosterPointCrushInfiniteLife_1440, BoosterCrossCrushInfiniteLife_1440, BoosterSwapInfiniteLife_1440,
     BoosterBoomerangInfiniteLife_1440, BoosterMissilexBombInfiniteLife_1440,
     BoosterMissileInfiniteLife_1 = 11701, BoosterBombInfiniteLife_1, BoosterRainbowInfiniteLife_1,
     BoosterPointCrushInfiniteLife_1, BoosterCrossCrushInfiniteLife_1, BoosterSwapInfiniteLife_1,
     BoosterBoomerangInfiniteLife_1, BoosterMissilexBombInfiniteLife_1,
     BoosterMissileInfiniteLife_5 = 11801, BoosterBombInfiniteLife_5, BoosterRainbowInfiniteLife_5,
     BoosterPointCrushInfiniteLife_5, BoosterCrossCrushInfiniteLife_5, BoosterSwapInfiniteLife_5,
     BoosterBoomerangInfiniteLife_5, BoosterMissilexBombInfiniteLife_5, BoosterInfiniteLifeMax,
     // partners, icons, frames: each range has a first id and an end
     Partner = 20001, Partner_Max = 29999,
     PlayerIcon = 30001, PlayerIcon_Max = 39999,
     Photoframe = 40001, Photoframe_Max = 49999,
     // events
     EventSeasonPassES = 50000, EventSeasonPassNS,
     EventLimitedItem = 60000, EventLimitedItem_MasterRank_001, EventLimitedItem_MasterRank_002,
     EventLimitedItem_MasterRank_003, EventLimitedItem_Max = 69999,
     // designs of buildings
     IslandSelectBuilding = 70000, IslandSelectBuilding_Max = 79999,
     MirelSelectBuilding = 80000, MirelSelectBuilding_Max = 89999,
     // grants
     GrantStageDay = 99000, GrantStageNight, GrantStageEvent = 99003, GrantMissionCity = 99100, GrantMissionDaily,
     GrantMissionBeginner, GrantCountry = 99200, Grant_Max = 99999,
     // clothes, by part
     MyMewkinClothesFur = 100000, MyMewkinClothesFur_Max = 109999, MyMewkinClothesHead = 110000,
     MyMewkinClothesHead_Max = 119999, MyMewkinClothesFace = 120000, MyMewkinClothesFace_Max = 129999,
     MyMewkinClothesBody = 130000, MyMewkinClothesBody_Max = 139999, MyMewkinClothesRightHand = 140000,
     MyMewkinClothesRightHand_Max = 149999, MyMewkinClothesBack = 150000, MyMewkinClothesBack_Max = 159999,
     MyMewkinClothesEffect = 160000, MyMewkinClothesEffect_Max = 169999, MyMewkinClothesLeftHand = 170000,
     MyMewkinClothesLeftHand_Max = 179999, MyMewkinClothesMotion = 180000, MyMewkinClothesMotion_Max = 180999,
     MyMewkinClothesWallPaper = 181000, MyMewkinClothesWallPaper_Max = 181999, MyMewkinClothesMax = 199999,
     // companions and creatures
     ShopMewkin = 200000, MewkinMax = 299999,
     ShopEnvironmentBiology = 300000, EnvironmentBiologyMax = 399999);
// clang-format on

ENUM(BoosterId, int32_t, BoosterMissile = 1, BoosterBomb, BoosterRainbow, BoosterScoreUp, BoosterSkillCharge,
     BoosterMovePlus, BoosterPointCrush, BoosterCrossCrush, BoosterSwap, BoosterColorCrush, BoosterShuffle,
     BoosterAllCrush, BoosterBoomerang, BoosterMissilexBomb, Booster_Max);
// The numbers do not match the similar names in ItemDispType: Mewkin is 0 here, while MewkinChance
// is 2 there, and Bonus is 2 here, while BonusChance is 1. Convert between the two by name, not by
// a cast.
ENUM(BonusChanceType, int32_t, Mewkin, EnvironmentBiology, Bonus);
// Why an item is listed among the things that the player loses by giving up a stage.
ENUM(ItemDispType, int32_t, Normal, BonusChance, MewkinChance, EnvironmentBiologyChance, PowerUpBonus, SPRankingPoint,
     EatingContestPoint, MasterRankingPoint, Event, NormalItem);
// NORMAL is 0, so a value that is initialized to zero means the normal mode.
ENUM(PLAYERICON_MODE, int32_t, NORMAL, ROCKETMODE);

// The items of a booster, in the order in which they are used up: free with a time limit, free, paid, and then the
// unlimited ones if the booster has any.
extern const Dict<BoosterId, List<Id>> BoosterIdToItemIdTbl;
// The reverse of BoosterIdToItemIdTbl: 10009, 10109, 10209 and 11006 all lead to BoosterSwap. Each
// item id occurs in one booster's list only, so the result is unambiguous. Only booster items are
// keys; unlimited lives, such as 100, belong to no booster and are missing, so a caller with an
// arbitrary item has to allow for an id that is not found. The table is filled from the other one
// during static initialization, and both are ready before globals that have no priority of their
// own.
extern const Dict<Id, BoosterId> ItemIdToBoosterIdTbl;
// One item id for each thing that can be unlimited for a time.
extern const List<Id> InfiniteItemIdTbl;

// The same span in two units: 3 days * 86400 seconds = 259200. Neither is computed from the other,
// so a change to one needs the same change to the other.
inline constexpr int32_t FREE_BOOSTER_LIFETIME_DAYS = 3, FREE_BOOSTER_LIFETIME_DAYS_SEC = 259200;
// Negative because it is added to the time of expiry: -7200 puts the reminder two hours before it.
// For a full lifetime of 259200 seconds, that is 252000 seconds, or 70 hours, after the start. The
// size of this value has to stay below the lifetime, or the reminder would fall before the
// booster's start.
inline constexpr int32_t FREE_BOOSTER_NOTIFICATION_DIFF = -7200; // seconds from the expiry to the reminder
// Counted in days, unlike the two constants in seconds above; in seconds it would be 10 * 86400 =
// 864000.
inline constexpr int32_t ITEM_RECORD_LIFETIME_DAYS = 10;
// Two independent constants that happen to be equal; changing the number of stars for one trunk
// leaves the other at 20.
inline constexpr int32_t STARTRUNK_NEEDSTARNUM = 20, ROCKETSTARTRUNK_NEEDSTARNUM = 20;
// The same number as Id::Partner, the first id of the partner range that ends at 29999. It is
// written out as a plain integer, so it does not follow if the range is moved.
inline constexpr int32_t DEFAULT_PARTNER = 20001;

// The effects of boosters in a stage.
inline constexpr int32_t BOOSTER_MISSILE_CHANGENUM = 1, BOOSTER_BOMB_CHANGENUM = 1, BOOSTER_RAINBOW_CHANGENUM = 1;
// The first value equals the sum of the single missile and bomb counts, 1 + 1, but is not computed
// from them, so it has to be adjusted separately. BOOSTER_MOVEPLUS_ADDNUM is an amount to add, not
// a factor.
inline constexpr int32_t BOOSTER_MISSILE_BOMB_CHANGENUM = 2, BOOSTER_MOVEPLUS_ADDNUM = 5;
// Factors, not amounts to add: 1 would change nothing, and 1.5 turns 1000 into 1500. Both are
// floats, so a product stored in an integer loses its fraction: 5 * 1.5 = 7.5 becomes 7.
inline constexpr float BOOSTER_SCOREUP_MUL = 1.5f, BOOSTERNAME_SKILLCHARGE_MUL = 2;

} // namespace Define::Item
