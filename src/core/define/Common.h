#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Constants that many features share: versions, limits, web pages, file names and small enumerations. The enumerations'
// numbers are used in save files and in messages to the game server.
namespace Define::Common {

// Channels of the sound service: two for music, used alternately, one for jingles, and the others for effects.
ENUM(Port, int32_t, BGM1, BGM2, JINGLE1, SE1, SE2, SE3, SE4, AUTO_SE1, AUTO_SE2, AUTO_SE3, AUTO_SE4, Length);
ENUM(MixerGroups, int32_t, MASTER, BGM, SE);
ENUM(PRIORITY_LIST, int32_t, POPUP_OPEN = 10, POPUP_CLOSE = 9);
ENUM(DownloadResourceMode, int32_t, Yet, Compact, Full, Font);
ENUM(DefineType, int32_t, Int, Float, Bool, String, Vector2, Vector3, Vector4, Rect, Bounds, Color, Curve, Object,
     SceneObject, Component, DataAsset);
ENUM(BadgeType, int32_t, Mission, Mission_AllCity, Mission_Endress, Mission_Daily, Mission_Event, StarTrank, Mail, Map,
     Friend, Shop, Theater, Menu, SouvenirBox, Mail_Receive, Mail_Send, Mail_Pending, Manual, Shop_Partner,
     WeeklyRanking, Length);
ENUM(Notification, int32_t, NONEID, STAMINA_FULL, LONGTIME_OUT, ROULETTE_1, ROULETTE_2, GREET_1, GREET_2, GREET_3,
     GREET_4, GREET_5, TASK_FINISH);
ENUM(TrackingStatus, int32_t, Error = -2, None, NotDetermined, Restricted, Denied, Authorized);
ENUM(EventDataID, int32_t, Task, CharaPair, Tutorial, Collection, CharaGreet, CharaTaskFinish, CharaTap, CharaDress,
     Debug);
ENUM(LoadState, int32_t, Init, Loading, Finished, Unloaded);
ENUM(FSM, int32_t, Transition, Back, Cancel, Deselect, Error, Loop, Retry, Select, Submit);
ENUM(MyMewkinCameraType, int32_t, Free, Simple);
ENUM(MyMewkinCameraRotateType, int32_t, Normal, ReverseUpDown, ReverseSide, ReverseAll);

ENUM(Axis, int32_t, X, Y, Z, W);
ENUM(Sibling, int32_t, First, Last, Next, Prev);
ENUM(Direction_2, int32_t, Prev, Now);
ENUM(Direction_2_, int32_t, Prev, Next);
ENUM(Direction2_, int32_t, Now, Next);
ENUM(Direction3, int32_t, Prev, Now, Next);
ENUM(MinMax, int32_t, Min, Max);
ENUM(MinMaxInit, int32_t, Init, Min, Max);
ENUM(EqualType, int32_t, Less, Equal, Greater);
ENUM(PivotHorizontal, int32_t, Left, Right);
ENUM(PivotVertical, int32_t, Top, Bottom);
ENUM(PivotCross, int32_t, Top, Bottom, Left, Right);
ENUM(PivotSlant, int32_t, TopLeft, TopRight, BottomLeft, BottomRight);
ENUM(EventType, int32_t, Enter, Update, Exit);
ENUM(YesNo, int32_t, Yes, No);
ENUM(YesNoCancel, int32_t, Yes, No, Cancel);
ENUM(ResultType, int32_t, Succeed = 1, Failed);
ENUM(Aim, int32_t, At, Target);
ENUM(OpenState, int32_t, Open, Closed);
ENUM(EnableState, int32_t, Enable, Disable);
ENUM(Order, int32_t, Ascending, Descending);

// The version of the app's data. Stored data and the server's paths contain it.
inline constexpr int16_t Ver = 2233;
inline constexpr int16_t SrvVersion = 2233;
inline constexpr std::string_view VersionFormat = "{0:D4}", SrvURLVersionFormat = "v{0:D4}";
Text VersionStr(); // "2233"
Text URLVersion(); // "v2233"
Text GetOS();      // the name of the operating system in server paths

// Whether the island's objects are loaded when the player comes near them.
inline constexpr bool IsDynamicLoad = true;

// Addresses and keys, which each installation configures.
Text API_SERVER_HOST();      // no slash at the end
Text GetBaseURL();           // with a slash at the end
Text RESOURCE_DL_BASE_URL(); // without a slash at the end
Text STORE_URL();
Text OFFICIALSITE_URL_JP();
Text OFFICIALSITE_URL_EN();
Text SCT_URL_JP();
Text SCT_URL_EN();
Text GENERAL_HASH_KEY(); // for the hash of downloaded files
Text ENCRYPT_SALT();     // the password of asset bundles
int64_t SAVEDATA_CHECK_VALUE();

// Pages that exist in Japanese and English. Players with any other language get the English page. SNS_SHARE_URL is
// empty if the link leads to this machine.
Text SNS_SHARE_URL();
Text VIP_DETAIL_URL();
Text VIP_QA_URL();
Text TRANSFER_URL();
Text GDPR_INFO_JP();
Text GDPR_INFO_EN();
Text GDPR_AD_JP();
Text GDPR_AD_EN();
inline constexpr std::string_view GDPR_CATEGORY_AD = "ad", GDPR_CATEGORY_SAVE = "save";

// Returns the player's language as the account service and the folders of the terms name it.
Text GetOrvaneIdLanguage();
Text GetTermsLanguage();

// Web pages that the game opens.
Text TermOfServiceURL(int32_t version);
Text PrivacyPolicyURL(int32_t version);
Text RightsNotationURL(int32_t version);
// Returns the address of the help page, which contains the player's name, support id and country. With an index, the
// page opens at that section.
Text HelpURL(int32_t version, bool review, int32_t index);
Text HelpURL(bool review, int32_t index);
Text HelpItemURL(bool review);
Text ResidentMewkinURL();
Text SaleHelpURL();
Text PuzzleCampaignHelpURL();
Text RirePowerHelpURL();
Text VipLicenseURL();
Text SCTLawURL();

// The files of the save's sections in the data folder, and their backup copies.
inline constexpr std::string_view ITEM_SAVE_FILE = "Save/d1010.dat";
inline constexpr std::string_view MISSION_SAVE_FILE = "Save/d1020.dat";
inline constexpr std::string_view STAGE_SAVE_FILE = "Save/d1040.dat";
inline constexpr std::string_view PLAYER_SAVE_FILE = "Save/d1050.dat";
inline constexpr std::string_view OPTION_SAVE_FILE = "Save/d1060.dat";
inline constexpr std::string_view AD_SAVE_FILE = "Save/d1070.dat";
inline constexpr std::string_view STORY_DEMO_SAVE_FILE = "Save/d1080.dat";
inline constexpr std::string_view SHOP_SAVE_FILE = "Save/d1100.dat";
inline constexpr std::string_view EVENT_SAVE_FILE = "Save/d1130.dat";
inline constexpr std::string_view ACTRECORD_SAVE_FILE = "Save/d1140.dat";
inline constexpr std::string_view OSTRELENGINE_SAVE_FILE = "Save/d1150.dat";
inline constexpr std::string_view ISLAND_SAVE_FILE = "Save/d1160.dat";
inline constexpr std::string_view MEWKIN_SAVE_FILE = "Save/d1170.dat";
inline constexpr std::string_view DRESSUP_SAVE_FILE = "Save/d1180.dat";
inline constexpr std::string_view PRESENT_SAVE_FILE = "Save/d1190.dat";
inline constexpr std::string_view QUESTIONNAIRE_SAVE_FILE = "Save/d1200.dat";
inline constexpr std::string_view SUBQUEST_SAVE_FILE = "Save/d1210.dat";
inline constexpr std::string_view ENVIRONMENTBIOLOGY_SAVE_FILE = "Save/d1220.dat";
inline constexpr std::string_view RIREPOWER_SAVE_FILE = "Save/d1230.dat";
inline constexpr std::string_view ACTIONLOG_SAVE_FILE = "Save/d2000.dat";

inline constexpr std::string_view ITEM_SAVE_MIRROR_FILE = "MSave/d1010.dat";
inline constexpr std::string_view MISSION_SAVE_MIRROR_FILE = "MSave/d1020.dat";
inline constexpr std::string_view STAGE_SAVE_MIRROR_FILE = "MSave/d1040.dat";
inline constexpr std::string_view PLAYER_SAVE_MIRROR_FILE = "MSave/d1050.dat";
inline constexpr std::string_view OPTION_SAVE_MIRROR_FILE = "MSave/d1060.dat";
inline constexpr std::string_view AD_SAVE_MIRROR_FILE = "MSave/d1070.dat";
inline constexpr std::string_view STORY_DEMO_SAVE_MIRROR_FILE = "MSave/d1080.dat";
inline constexpr std::string_view SHOP_SAVE_MIRROR_FILE = "MSave/d1100.dat";
inline constexpr std::string_view EVENT_SAVE_MIRROR_FILE = "MSave/d1130.dat";
inline constexpr std::string_view ACTRECORD_SAVE_MIRROR_FILE = "MSave/d1140.dat";
inline constexpr std::string_view OSTRELENGINE_SAVE_MIRROR_FILE = "MSave/d1150.dat";
inline constexpr std::string_view ISLAND_SAVE_MIRROR_FILE = "MSave/d1160.dat";
inline constexpr std::string_view MEWKIN_SAVE_MIRROR_FILE = "MSave/d1170.dat";
inline constexpr std::string_view DRESSUP_SAVE_MIRROR_FILE = "MSave/d1180.dat";
inline constexpr std::string_view PRESENT_SAVE_MIRROR_FILE = "MSave/d1190.dat";
inline constexpr std::string_view QUESTIONNAIRE_SAVE_MIRROR_FILE = "MSave/d1200.dat";
inline constexpr std::string_view SUBQUEST_SAVE_MIRROR_FILE = "MSave/d1210.dat";
inline constexpr std::string_view ENVIRONMENTBIOLOGY_SAVE_MIRROR_FILE = "MSave/d1220.dat";
inline constexpr std::string_view RIREPOWER_SAVE_MIRROR_FILE = "MSave/d1230.dat";
inline constexpr std::string_view ACTIONLOG_SAVE_MIRROR_FILE = "MSave/d2000.dat";

// The names of the save's blocks on the server.
inline constexpr std::string_view SERVERSAVETAG_MAIN = "MAIN", SERVERSAVETAG_STAGESPREFIX = "STAGES";
inline constexpr std::string_view SERVERSAVETAG_STAGESFORMAT = "STAGES{0:D3}";

inline constexpr std::string_view MEDIA_FOLDER_NAME = "Brindle"; // the folder for saved pictures
inline constexpr std::string_view SHARE_TEMP_FILE = "Savetemp.png";
inline constexpr std::string_view SCHEME_FILE = "file://", SCHEME_JARFILE = "jar:file://";

// Labels of downloads: the general resources, and the fonts of each script.
inline constexpr std::string_view ADRS_LABEL_DL_OTHER = "dl_other";
inline constexpr std::string_view ADRS_LABEL_DL_FONT_EAJ = "dl_font_EAJ", ADRS_LABEL_DL_FONT_KO = "dl_font_KO";
inline constexpr std::string_view ADRS_LABEL_DL_FONT_ZHCN = "dl_font_ZHCN", ADRS_LABEL_DL_FONT_ZHTW = "dl_font_ZHTW";

inline constexpr std::string_view POPUP_NORMALCANVAS_NAME = "NormalCanvas", DEFAULTCANVAS_NAME = "DefaultCanvas";
inline constexpr int32_t ORDERINLAYER_DEFAULTCANVAS = 5000;

// Login bonuses for beginners who return to the game.
inline constexpr std::string_view BEGINNER_LOGINBONUS_AGAIN_ID = "2000", BEGINNER_LOGINBONUS_AGAIN_AGAIN_ID = "2010";

// Steps of the island's progress that belong to the facilities' stories.
inline constexpr std::string_view STORY_RESTAURANT_FINISH = "S0000_18";
inline constexpr std::string_view STORY_MYST_CLEAR = "NS_0002", STORY_FLOWERSHOP_INTRODUCTION = "NS_0002";
inline constexpr std::string_view STORY_FLOWERSHOP_BUILD_SHOP = "S0002_03";
inline constexpr std::string_view STORY_FLOWERSHOP_CHANGING_CLOTHES = "S0002_06";
inline constexpr std::string_view STORY_FLOWERSHOP_FINISH = "S0002_08", STORY_FLOWERSHOP_ADD_FLOWER = "S0002_09";
inline constexpr std::string_view STORY_BLACKSMITH_FIX_GROUND = "S0004_03", STORY_BLACKSMITH_FINISH = "S0004_11";
inline constexpr std::string_view STORY_POSTOFFICE_FINISH = "S0007_22";

inline constexpr int32_t SECOND_TO_MS = 1000, MINUTES_TO_SECOND = 60, HOUR_TO_SECOND = 3600, DAY_TO_SECOND = 86400;
int32_t ConvertSecondToMillsecond(float time);
int32_t ConvertMinutesToMillsecond(float time);

inline constexpr int32_t DayChangeHour = 18;                             // UTC
inline constexpr int32_t InfiniteTimestamp = 2145884399;                 // the Unix time that means "no end"
inline constexpr int32_t BackupUploadSpan = 900, VersionCheckSpan = 900; // seconds

// Additional moves from the offers to continue, and from the gimmick that adds moves.
inline constexpr int32_t CONTINUE_PLUS_MOVENUM1 = 5, CONTINUE_PLUS_MOVENUM2 = 15, CONTINUE_PLUS_MOVENUM3 = 30;
inline constexpr int32_t PUZZLE_GIMMICK_PLUS_MOVENUM = 3;

inline constexpr int32_t ScreenWidth = 1920, ScreenHeight = 960;
inline constexpr float MinimumThinAspect = 3.0f / 7; // width / height
inline constexpr int32_t FONT_SIZE_TITLE = 36, FONT_SIZE_BUTTON = 40;
inline constexpr float BUTTON_DOUBLE_PRESS_SPEED = 0.3f, BUTTON_SHORT_PRESS_TIME = 0.25f, BUTTON_LONG_PRESS_TIME = 1;
inline constexpr float BUTTON_REPEAT_RATE = 30, BUTTON_REPEAT_DELAY = 1;
inline constexpr float PROGRESS_UI_DRAW_LIMIT_Z = 0.75f;
inline constexpr int32_t TWEEN_ID_NONE = -999;

inline constexpr int32_t MAX_STAGE_DISP_ID_FIRST_RELEASE = 190;
inline constexpr int32_t MAX_CITYID = 3, MAX_CITYID_NIGHT = 3;
inline constexpr int32_t BUILDIN_MAX_STAGE = 11; // stages that need no download
inline constexpr int32_t CAN_LOGIN_BONUS_RECIEVE_PROGRESS = 16;
inline constexpr int32_t CollectionTaskStartNo = 1000000;
inline constexpr int32_t MaxEventResultForceOpen = 2;
inline constexpr int32_t TERM_OF_SERVICE_VERSION = 1, GDPR_AD_VERSION = 1; // the versions that the player must accept

// Sound priorities, volume settings in percent, and the factors that turn them into gains.
inline constexpr int32_t PRIORITY_MIN = 0, PRIORITY_MAX = 255, PRIORITY_DEFAULT = 127;
inline constexpr int32_t VOLUME_MIN = 0, VOLUME_MAX = 100, VOLUME_DEFAULT = 100, BGM_VOLUME_DEFAULT = 90;
inline constexpr float VOLUME_RATIO = 100, MAIN_VOLUME = 1;

} // namespace Define::Common

// Converts the kinds of declared values to and from their type names in stored data. An unknown name becomes Object.
namespace Define::Common::DefineTypeHelper {
DefineType ConvertTypeString(std::string_view typeName);
Text GetTypeString(DefineType type);
} // namespace Define::Common::DefineTypeHelper
