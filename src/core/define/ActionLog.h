/*
 * Fixes the integers that analytics records carry for progress steps, places where items are
 * gained or spent, purchases, events, tutorials, rankings and menus. The steps have explicit
 * numbers, so their order in the list doesn't matter, and their prefixes don't mark closed ranges:
 * ISLAND_FASHIONFORTUNE is 2140, next to the puzzle steps. The spot and purchase lists number
 * themselves from 0 by position, so an entry inserted in the middle would shift all later ones
 * away from what the server knows; new entries belong at the end. The menu numbers at the end are
 * plain integers instead of an enumeration.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Values of the analytics records. The server knows all numbers.
namespace Define::ActionLog {

// clang-format off

// The steps that show how far a new player has come.
ENUM(STEP, int32_t,
     SYSTEM_WAKEUP = 110, SYSTEM_ATT_NOTDETERMINED = 118, SYSTEM_ATT_RESTRICTED = 119, SYSTEM_ATT_PRMISSION = 120,
     SYSTEM_ATT_NO_TRACKING = 130, SYSTEM_CAUTION = 140, SYSTEM_TITLE_PLAY = 150, SYSTEM_ADMOB_GDPR = 160,
     SYSTEM_POLICY = 170, SYSTEM_GDPR_OK = 180, SYSTEM_GDPR_CANCEL = 190, SYSTEM_GDPR_CHECL_OK = 200,
     SYSTEM_FIRST_DL_OPTION = 210, SYSTEM_DL_START = 220, SYSTEM_DL_AFTER = 230, SYSTEM_OP_START = 240,
     SYSTEM_OP_END = 250,
     SYSTEM_FRIEND_INVITE = 900, SYSTEM_CAMPAIGN_CODE = 910,
     PUZZLE_WOODBOX = 1000, PUZZLE_MONSTER = 1010, PUZZLE_SLASH = 1020, PUZZLE_MATERIAL = 1030, PUZZLE_DOLE = 1040,
     PUZZLE_TRACE = 1050, PUZZLE_ZOZOREFUL = 1060, PUZZLE_ZOZOREFUL2 = 1070, PUZZLE_SNOUTLE = 1080,
     PUZZLE_SHELL = 1090, PUZZLE_ICE = 1100, PUZZLE_COMPASS = 1110, PUZZLE_BUSH = 1120, PUZZLE_FLOWER = 1130,
     PUZZLE_ORE = 1140, PUZZLE_HUNNY = 1150, PUZZLE_CHAIN = 1160, PUZZLE_BLUEBERRY = 1170, PUZZLE_GRAVITY = 1180,
     PUZZLE_CARPET = 1190, PUZZLE_FLAG = 1200, PUZZLE_BLOCK = 1210, PUZZLE_WISPFINCH_GREEN = 1220,
     PUZZLE_BALOON_MAKER = 1230, PUZZLE_WARP = 1240, PUZZLE_VEGE_FIELD = 1250, PUZZLE_BALLISTA = 1260,
     PUZZLE_PIE = 1270, PUZZLE_DEADLEAVES_MUSHROOM = 1280, PUZZLE_GENERATOR = 1290, PUZZLE_BURROWLET = 1300,
     PUZZLE_TANK = 1310, PUZZLE_STONEPLATE = 1320, PUZZLE_GRILLMACHINE = 1330, PUZZLE_SWAMP = 1340,
     PUZZLE_WATER_VORTEX = 1350, PUZZLE_NEKO_CANNON = 1360, PUZZLE_WISPFINCH_RED = 1370,
     PUZZLE_CONTINUE = 2000, PUZZLE_ROCKET_BOMB = 2010, PUZZLE_HORN = 2020, PUZZLE_BOOMERANG1 = 2030,
     PUZZLE_BOOMERANG2 = 2040, PUZZLE_PICKEL = 2050, PUZZLE_HUMMER = 2060, PUZZLE_SWAP = 2070, PUZZLE_SKILL = 2080,
     PUZZLE_SKARN_TIMER = 2090, PUZZLE_DRAGON_BUG = 2100, PUZZLE_BEGINNER_EVENT_BOOMERANG = 2110,
     PUZZLE_BEGINNER_EVENT_SWAP = 2120, ISLAND_BEGINNEREVENT_BOOMERANG = 2130, ISLAND_FASHIONFORTUNE = 2140,
     ISLAND_AVATAR_CREATE = 10000, ISLAND_AVATAR_DECIDE = 10010, ISLAND_AVATAR_RANDOM = 10020,
     ISLAND_FIRST_STORY1 = 10030, ISLAND_FIRST_STORY2 = 10040, ISLAND_NAME = 10050, ISLAND_NAME_DECIDE = 10060,
     ISLAND_NAME_RANDOM = 10070, ISLAND_FIRST_STORY3 = 10080, ISLAND_FIRST_ENTER = 10090, ISLAND_FIRST_TASK = 10100,
     ISLAND_FIRST_MATERIAL = 10110,
     ISLAND_MYHOME_OPEN = 20010, ISLAND_OFFER = 20020, ISLAND_RANKING = 20030, ISLAND_POWERUP = 20040,
     ISLAND_CASHBOX = 20050, ISLAND_SHOP = 20060, ISLAND_VIP = 20070, ISLAND_GET_MEWKIN = 20080,
     ISLAND_SEASONPASS = 20090, ISLAND_MYHOME_OBJECT = 20100, ISLAND_MASTER_RANKING = 20110,
     ISLAND_MASTER_QUEST = 20120, ISLAND_VIP_TICKET_FIRST_GET = 20130, ISLAND_MYHOME_TICKET_FIRST_GET = 20140,
     ISLAND_MYHOME_OBJECT2 = 20150, ISLAND_BINGO = 20160, ISLAND_GRUNBEL_RACE = 20170, ISLAND_RIREPOWER_OPEN = 20180,
     ISLAND_COOPMONSTERBATTLE = 20190, ISLAND_COOPMONSTERBATTLE_REWARDBOX = 20200, ISLAND_SEARCHEVENT = 20210,
     ISLAND_SEARCHEVENTFRIENDADD = 20220, ISLAND_BEGINNEREVENT = 20230, ISLAND_LOGTRIAL = 20240,
     ISLAND_INAPPACHIEVEMENT = 20250);
// clang-format on

// Where an item was received or spent.
ENUM(GET_SPOT, int32_t, None, Debug, IslandSection, dummy0000, IslandTaskClear, IslandSectionComplete,
     IslandPresentSmall, IslandPresentBig, StageClear, EndContentsRankingReward, AdMovie, Questionnaire, BuyBuilding,
     BuyShop, BuySale, BuyOffer, BuyJemBox, BuyAvator, SubScriptionBenefits, EventReward, EventSeasonPassReward,
     MiniGameReward, CompetitionRankingReward, CompetitionJoinReward, PictBookReward, MailBoxCampaign,
     MailBoxCompensation, MailBoxOther, Tutorial, Force, UpdateConvert, ComeBackReward, LoginBonusReward,
     LimitedLoginBonusReward, ComeBackLoginBonusReward, InitialAcquisition, BuyVip, SubQuest, RecoverSubQuestTicket,
     ReturnHeart, ReturnBooster, SeasonPassReward, BingoReward, TAP_EVENT, LoginBonusBeginnerReward,
     IslandMaterialGetByPuzzle, FrendInviteReceiveReward, FrendPresentSendReward, FrendPresentRewardLotResult,
     RirePowerSkillReward, BingoMassReward, DailyChallengeReward, DailyChallengeTreasureReward, InputCampaignCode,
     EatingContestMvpReward, CoopMonsterBattleReward, BuyCoopMonsterBattleRewardBox, CoopMonsterBattleAddReward,
     SearchEventReward, SearchEventDigReward, SearchEventFinishExchange, BeginnerEventReward, SearchEventCompleteReward,
     FashionFortuneReward, FashionFortuneFinishExchange, FashionFortunCompleteReward, FashionFortuneLoupeBuy,
     CoopMonsterBattleGaugeReward, LogTrial, MaterialBag, InAppAchievement);
// Where an item was spent. The numbers are independent of GET_SPOT even where the names agree:
// BuyShop is 9 here but 13 there, and IslandTaskClear is 3 here but 4 there. A value of one type
// must therefore never be cast to the other; convert by name. Both lists can use the same names in
// one namespace only because the enumerations are scoped.
ENUM(USE_SPOT, int32_t, None, Debug, IslandSection, IslandTaskClear, PreparePlayStage, NowPlayStage, AfeterPlayStage,
     RecoverHeartMenu, Limite, BuyShop, BuySale, BuyOffer, BuyAvator, MiniGame, EditIsland, RecoverSubQuestTicket,
     BuyVip, SubQuest, BuyDoubleUpChance, DailyCharengeKey, BuyCoopMonsterBattleDoubleUpChance, ConfiscateItem,
     CoopMonsterBattleAttackNow, EatingBattleAddBoost, BuySearchEventDoubleUpChance, SearchEventUsePickaxe,
     SearchEventExchangePickaxe, MonsterAttackChargeNow, PopularityVote, BuyFashionFortuneDoubleUpChance,
     FashionFortuneRedrawDress, FashionFortuneBuyLoupe, FashionFortuneChestOpen, FashionFortuneChestExposed,
     FashionFortuneLoupeNoUseAndRemove, CoopMonsterBattleAttackUp, LogTrial);

// What jewels were bought for.
ENUM(CHARGE_LIST_TYPE, int32_t, Other, Manual, Continue, Heart, Booster, SubQuestTicket, SeasonPassLastChance,
     BingoEventInduction, CoopMonsterBattleAttackNow, SeasonPassStagePlay, CoopMonsterRewardBox, EatingContestBooster,
     MonsterAttackChargeNow, DoubleUp, FashionFortuneLoupe, FashionFortuneChange, CoopMonsterBattleAttackUp);

// Counts from 0 without gaps, so that a value can serve as an index into EventNames: PowerUp is 0
// and StarCollection is 3.
ENUM(EVENT_KIND, int32_t, PowerUp, PresentCarnival, SpecialChallenge, StarCollection);
// Must keep the order and length of EVENT_KIND, which the compiler doesn't check. SpecialChallenge
// is 2 and its text is at index 2. A kind added only to the enumeration would have the value 4 and
// index past the end of this array.
inline constexpr std::string_view EventNames[] = {"PowerUp", "PresentCarnival", "SpecialChallenge", "StarCollection"};

// Numbered by position: First is 0, Puzzle 1 and Island 2. A zero-initialized value therefore
// already means First, not an unset place.
ENUM(TutorialPlace, int32_t, First, Puzzle, Island);
ENUM(TutorialType, int32_t, Normal, Ondemand);
// The number 0 has no name here: the rankings start at 1, which makes GrunbelRace 2 and
// EatingContest 3, and -1 stands for no ranking. A zero-initialized value thus equals none of the
// names. The underscore in NULL_ keeps it apart from the standard NULL macro, which would
// otherwise replace the name.
ENUM(RankingType, int32_t, NULL_ = -1, SP_Ranking = 1, GrunbelRace, EatingContest);
// None is -1 here, unlike the None of GET_SPOT and USE_SPOT, which is 0. The real spots start at
// 1, so Present is 4, and 0 has no name.
ENUM(EventTokenGetSpot, int32_t, None = -1, Puzzle = 1, PuzzleClear, FromInventory, Present);

// The menu from which the player came to the island.
namespace IslandEnter {
// These are plain int32_t constants, so the compiler doesn't stop a menu number from being passed
// where another kind of number is expected. The identifiers are Japanese, so the file has to keep
// an encoding that the compiler reads correctly.
inline constexpr int32_t 着せ替え = 1;            // dress-up
inline constexpr int32_t ハート = 2;              // hearts
inline constexpr int32_t ジェム = 3;              // jewels
inline constexpr int32_t カメラ = 4;              // camera
inline constexpr int32_t 島編集 = 5;              // island edit
inline constexpr int32_t オプション = 6;          // options
inline constexpr int32_t 島管理 = 7;              // island management
inline constexpr int32_t サブクエスト = 8;        // sub-quest
inline constexpr int32_t クエスト = 9;            // quest
// Not the same number as RankingType::SP_Ranking, which is 1.
inline constexpr int32_t SPランキング = 10;       // special ranking
inline constexpr int32_t マスターランキング = 11; // master ranking
inline constexpr int32_t セール = 12;             // sale
inline constexpr int32_t オファー = 13;           // offer
inline constexpr int32_t 宝箱 = 14;               // treasure box
inline constexpr int32_t マスタークエスト = 15;   // master quest
inline constexpr int32_t 素材箱 = 16;             // material box
// The numbers run from 1 to 17 without gaps or repeats, so the next unused one is 18.
inline constexpr int32_t イベント = 17;           // event
} // namespace IslandEnter

} // namespace Define::ActionLog
