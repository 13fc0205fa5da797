#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The cat companions.
namespace Define::Mewkin {

ENUM(EnumMewkinCategory, int32_t, TROUBLE, SUPPORT, TOURIST, RESIDENT_TOURIST, RESIDENT_SP, RESIDENT_SP_FIXED, BOT,
     STORY, ADMOB, SURVEY, REPELQUEST, DRUBBO, VOTE, RESIDENT_PERIOD);
ENUM(EnumMewkinThinking, int32_t, NORMAL, STOP, SPECIAL, SPECIAL_STOP, UNIQUE);
ENUM(EnumMewkinPictBg, int32_t, PICT_BG_000, PICT_BG_001, PICT_BG_002, PICT_BG_003, PICT_BG_004, PICT_BG_005,
     PICT_BG_006, PICT_BG_007, PICT_BG_008, PICT_BG_009);
ENUM(EnumMewkinPictDispType, int32_t, NO_DISP, TROUBLE, RESIDENT, POSSETION_DISP, ISLAND_PROGRESS);
ENUM(EnumEmotion, int32_t, None, Anger, Cloud, Exclamation, Heart, Note, Pale, Question, Shine, Sweat, Tears,
     Exclamation_NoChangeEye, Question_NoChangeEye, Hungry, Stuffed, WithFlower, WithFlowerShine, WithWeapon,
     WithWeaponShine, Sleep, EyeClose_NoEffect, EyeFrown_NoEffect, EyeHappy_NoEffect, EyeAnger_NoEffect,
     EyeSad_NoEffect, EyeShine_NoEffect, EyeHeart_NoEffect, EyeExclamation_NoEffect, EyeNine_NoEffect, WithPamflet,
     WithPamfletShine, Fainted, Bucket_NoChangeEye, EmoOmenFox, EmoOmenGrivak, EmoOmenSnoutle, EmoRose, Max);

inline constexpr float EVENTID_CLEAR_TIME = 120; // seconds
// Ids of companions with a special task: adverts, surveys, votes and tourists.
inline constexpr int32_t ADMOV_ID = 8000, SURVEY_ID = 8001, VOTE_ID = 8021, TOURIST_ID = 9000;
inline constexpr int32_t TouristMaxNum = 200, PerfomanceTempTouristNum = 15;

// The poses of the first three players in a ranking.
inline constexpr std::string_view RankingTop3AnimationNameArray[] = {"ranking_pose1", "ranking_pose2", "ranking_pose3"};

struct TapReactionAnimation {
    std::string_view Name;
    float Weight;
};
inline constexpr TapReactionAnimation TapReactionAnimationArray[] = {
    {"island_normal_wavehand", 1},
    {"pawmo_04_041_interest_lowposition", 1},
    {"pawmo_04_041_interest_highposition", 1},
    {"pawmo_04_161_restless", 1},
    {"pawmo_04_163_sniffing", 1},
};

// A companion's emotion and how it is shown: a balloon over the head, the eyes, and the animations.
struct EmotionData {
    EnumEmotion Emotion = EnumEmotion::None;
    int32_t Eye = 0;    // -1 leaves the eyes as they are
    int32_t Effect = 0; // asset id of the balloon, or 0
    float Timer = 0;    // -1 stops it
    float CheckTimer = 0;
    bool IsBlink = false;
    bool IsInfinity = false;
    // Animator states for waiting, walking and running; 0 for the usual ones.
    int32_t WaitAnimType = 0;
    int32_t WalkAnimType = 0;
    int32_t RunAnimType = 0;
    int32_t RemoveClothType = -1; // the kind of clothes that are taken off during the emotion, or -1

    // Returns true once CheckTimer has elapsed, when it is time to check whether the emotion goes on.
    bool Update();
    // Resets everything but IsInfinity.
    void Reset();
};

// The initial data of each emotion.
extern const Dict<EnumEmotion, EmotionData> EmotionDict;

} // namespace Define::Mewkin
