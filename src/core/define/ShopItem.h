#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Products of the shop.
namespace Define::ShopItem {

// clang-format off

// The ids of all products.
ENUM(ID, int32_t,
     // single boosters, by booster id
     Rainbow = 3, PointCrush = 7, CrossCrush, Swap, HollebyBoomerang = 13, MissilexBomb,
     // continues
     Continue = 900, Continue2, Continue3, Continue4, Continue5, Continue6, Continue7, Continue8, Continue9, Continue10,
     ContinueTutrorial = 920,
     // lives
     Heart = 1000, Heart_PowerUp1, Heart_PowerUp2, Heart_PowerUp3,
     // paid by watching an advert
     AdHeart = 1050, AdPresent = 1500, AdBooster = 1510, AdMewkin = 1520, AdInterstitial = 1530, AdForceUnpaid = 1540,
     // jewels
     Jewel1 = 4000, Jewel2, Jewel3, Jewel4, Jewel5, Jewel6, JewelPack1, JewelPack2, JewelPack3, JewelPack4, JewelPack5,
     JewelPack6, Jewel7, JewelPack7, JewelPack4_sale, JewelPack5_sale,
     // subscription
     Vip = 5000, VipSet1 = 5002,
     // attacks in battles
     AttackNow1 = 6000, AttackNow2, AttackNow3, AttackNow4, AttackNow5, AttackNow6, AttackNow7, AttackNow8, AttackNow9,
     AttackNow10, AttackNowFree = 6100, AttackNow1_NS, AttackNow2_NS, AttackNow3_NS, AttackNow4_NS, AttackNow5_NS,
     AttackNow6_NS, AttackNow7_NS, AttackNow8_NS, AttackNow9_NS, AttackNow10_NS, AttackNowFree_NS, AttackUp,
     AttackUp_NS, EatingBoost = 6200, ChargeNow = 6300,
     FashionChange1 = 7000, FashionChange2, FashionChange3, FashionChange4, FashionChange5, FashionChangeFree = 7100,
     FashionLoupe = 7200,
     // boxes
     JewelryBox = 110000405, AdditionalRewardsBox, Bingo3, AdditionalRewardsBox_NS,
     VipShop1 = 110000502, VipShop2, VipShop3, VipShop4, VipShop5, VipShop6, VipShop7, VipShop8, VipShop9, VipShop10,
     VipShop11, VipShop12, VipShop13, VipShop14, VipShop15,
     // island goods that cost jewels
     IslandSelectBuilding_Jem = 110000600, EnvironmentBiology_Jem, MyMewkinClothes_Jem, TicketSubQuest, OstrelEngine1_1,
     OstrelEngine1_2, OstrelEngine1_3, OstrelEngine1_4 = 110000701, OstrelEngine1_5, OstrelEngine1_6, OstrelEngine1_7,
     OstrelEngine1_8, OstrelEngine1_9, OstrelEngine1_10,
     // sets
     IslandSelectBuilding_Set = 110002100, EnvironmentBiology_Set = 110002200, MyMewkinClothes_Set = 110002300,
     Sale_Mewkin_Set = 110002400,
     // packs
     BeginnerSet = 110002500, BeginnerSetTypeB, BeginnerSetTypeC, DreamPackMini, DreamPackNormal, DreamPackBig,
     TreasurePackNormal, TreasurePackBig, WeekendPackMini, WeekendPackNormal, LuckyPack, PowerUpPack, BingoTicketPack,
     SeasonPointPack, CrossCrushPack, WinngPack, WinngPackBig, BingoStarterPack, BingoTicketPackMini,
     SeasonPointPackMini, MasterTicketPack, HalfAnniversaryPack, NewYearPack2025, NewYearPackSuper2025, BoosterPack,
     FirstAnniversaryPackMini, FirstAnniversaryPackNormal, FirstAnniversaryPackBig, UltraPack, MiraclePack,
     RescuePackMini, RescuePackNormal, RescuePackBig, BeginnerSet2190, PowerUpPack_sale, StartDashPack,
     StartDashPack_50off, StartDashPack_90off, WallpaperPack_A, WallpaperPack_B, WallpaperPack_C, SeasonPointPack_NS,
     SeasonPointPackMini_NS, WallpaperPack_A_NS,
     WeekendSet = 110002600, SpecialRushPack, DressUpChallengePack, WeeklyPack = 110002605, HeartFullPackB,
     HeartFullPackC, VarietyPackB, VarietyPackC, BeaconPackB, BeaconPackC, OnslaughtPackB, OnslaughtPackC,
     UnfinitePackB, UnfinitePackC, NewYearPack,
     // events
     SeasonPassTicket = 110003001, SeasonPassDoubleUp, SeasonPassPack, SeasonPassTicketFirstHalf,
     SeasonPassTicketLetterHalf, RaidDoubleUp, SearchDoubleUp, FashionDoubleUp, SeasonPassDoubleUp_NS, RaidDoubleUp_NS,
     SeasonPassTicket_NS,
     // special offers
     SpecialOfferFree01 = 110010001, SpecialOfferFree02, SpecialOfferFree03, SpecialOfferFree04, SpecialOfferFree05,
     SpecialOfferFree06, SpecialOfferFree07, SpecialOfferFree08, SpecialOfferFree09, SpecialOfferFree010,
     SpecialOfferFree11, SpecialOffer01Paid = 110010101, SpecialOffer01Free01, SpecialOffer01Free02,
     SpecialOffer02Paid = 110010201, SpecialOffer02Free01, SpecialOffer02Free02, SpecialOffer03Paid = 110010301,
     SpecialOffer03Free01, SpecialOffer03Free02, SpecialOffer04Paid = 110010401, SpecialOffer04Free01,
     SpecialOffer04Free02, SpecialOffer05Paid = 110010501, SpecialOffer05Free01, SpecialOffer05Free02,
     SpecialOffer06Paid = 110010601, SpecialOffer06Free01, SpecialOffer06Free02, SpecialOffer07Paid = 110010701,
     SpecialOffer07Free01, SpecialOffer07Free02, SpecialOffer08Paid = 110010801, SpecialOffer08Free01,
     SpecialOffer08Free02, SpecialOffer09Paid = 110010901, SpecialOffer09Free01, SpecialOffer09Free02,
     SpecialOffer10Paid = 110011001, SpecialOffer10Free01, SpecialOffer10Free02);
// clang-format on

} // namespace Define::ShopItem
