#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// What the analytics records tell. The kinds' names are their texts, and all numbers stand in the records.
namespace Define::ActionLog {

ENUM(KIND, int32_t, currency_charges, login, vip_state, new_users, play_sessions, currency_spends, resume, device,
     puzzle_starts, puzzle_finishes, puzzle_starts_m, puzzle_finishes_m, item_get_booster, item_get_heart, item_get_gem,
     item_get_acorn, item_get_other, item_use_booster, item_use_heart, item_use_gem, item_use_acorn, item_use_other,
     item_get_infiniteheart, item_end_infiniteheart, item_get_infinitebooster, item_end_infinitebooster, advert_offers,
     advert_watches, advert_mewkin, friend_req, friend_app, friend_delete, friend_island, step, photo_mode,
     comeback_users, restores, download_start, download_error, download_finish, download_switch, sale_dialog,
     age_dialog, support_data, login_bonuses, island_task, island_section, story, build_choice, skin_wear,
     continue_dialog, jewelry_box, offer_charges, survey_result, survey_mewkin, mail_send, mail_get, mail_lost,
     menu_enter, island_enter, deep_link, news_tap, news_check, setting_close, privacy_option, puzzle_starts_s,
     puzzle_finishes_s, subquest_add, subquest_finishes, subquest_reset, puzzle_starts_r, puzzle_finishes_r,
     puzzle_skip_r, item_get_mewkin, item_get_organism, deletion_request, sign_in_result, ranking_attend_cup,
     ranking_point_cup, ranking_end_cup, ranking_attend_event, ranking_point_event, ranking_end_event,
     puzzle_evaluation, support_restore, divide_into_group, return_island, puzzle_reversal, repel_release,
     tap_event_release, tap_event_receive, panorama_enter, panorama_touch, panorama_out, puzzle_starts_e,
     puzzle_finishes_e, event_attend, event_point_season, receive_reward_season, doubleup_season, build_choice_home,
     visit_mewkin, reset_finish, speed_pop_touch, offer_release, monster_release, friend_invite_dialog,
     friend_invite_tap, friend_code_dialog, visit_friend, friend_present, build_attention, ticket_season, power_up,
     power_skill, event_point_bingo, receive_reward_bingo, mass_open_bingo, challenge_reset, challenge_advance,
     challenge_reward, challenge_open, ranking_failure_event, firebase_time, serial_code_dialog, admob_dialog,
     ranking_failure_cup, data_corruption, ranking_attend_eating, ranking_point_eating, ranking_end_eating,
     ranking_boost_eating, review_dialog, notice_close, event_organize_raid, event_point_raid, receive_reward_raid,
     doubleup_raid, event_challenge_raid, event_attack_raid, reward_box, event_challenge_advance_raid, restores_quick,
     tripleup_bingo, error_research, event_point_search, event_advance_search, event_advance_search_friend,
     receive_reward_search, doubleup_search, ruins_add, event_organize_search, error_search_event, collabo_code,
     collabo_dialog, continue_base_dialog, campaign_code, vote_character, friend_req_dialog, receive_reward_begginer,
     begginer_dialog, event_point_fashion, doubleup_fashion, receive_reward_fashion, unlock_grade_fashion,
     get_glass_fashion, use_glass_fashion, setting_reward_fashion, change_reward_dialog_fashion, profile_dialog,
     preview_dialog, gauge_accumulates, user_segment, puzzle_starts_i, puzzle_finishes_i, interruption_occurred,
     interruption_skip, attend_river, get_gauge_river, get_point_river, use_point_river, skin_wear_display,
     material_bag_open, receive_reward_achieve, achieve_status);

// How far a new player has come.
// clang-format off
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

// Where an item was gained, and where it was spent.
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

ENUM(EVENT_KIND, int32_t, PowerUp, PresentCarnival, SpecialChallenge, StarCollection);
inline constexpr std::string_view EventNames[] = {"PowerUp", "PresentCarnival", "SpecialChallenge", "StarCollection"};

ENUM(TutorialPlace, int32_t, First, Puzzle, Island);
ENUM(TutorialType, int32_t, Normal, Ondemand);
ENUM(RankingType, int32_t, NULL_ = -1, SP_Ranking = 1, GrunbelRace, EatingContest);
ENUM(EventTokenGetSpot, int32_t, None = -1, Puzzle = 1, PuzzleClear, FromInventory, Present);

// The menu from which the player came to the island.
namespace IslandEnter {
inline constexpr int32_t 着せ替え = 1;            // dress-up
inline constexpr int32_t ハート = 2;              // hearts
inline constexpr int32_t ジェム = 3;              // jewels
inline constexpr int32_t カメラ = 4;              // camera
inline constexpr int32_t 島編集 = 5;              // island edit
inline constexpr int32_t オプション = 6;          // options
inline constexpr int32_t 島管理 = 7;              // island management
inline constexpr int32_t サブクエスト = 8;        // sub-quest
inline constexpr int32_t クエスト = 9;            // quest
inline constexpr int32_t SPランキング = 10;       // special ranking
inline constexpr int32_t マスターランキング = 11; // master ranking
inline constexpr int32_t セール = 12;             // sale
inline constexpr int32_t オファー = 13;           // offer
inline constexpr int32_t 宝箱 = 14;               // treasure box
inline constexpr int32_t マスタークエスト = 15;   // master quest
inline constexpr int32_t 素材箱 = 16;             // material box
inline constexpr int32_t イベント = 17;           // event
} // namespace IslandEnter

} // namespace Define::ActionLog
