/*
 * Builds the initial data of the emotions from a constant table and runs the timer of an emotion
 * in use. Templates turns the rows into EmotionDict once, during static initialization. After
 * that, Update adds up frame time in an EmotionData and reports each time a period has passed, and
 * Reset returns the data to its defaults.
 */
#include "core/define/Mewkin.h"

#include "engine/crypto/Digest.h"
#include "engine/frame/Time.h"

namespace Define::Mewkin {

namespace {

// The kind of clothes taken off by the rows that carry something while walking.
constexpr int32_t RightHand = 4;

// A row that leaves out the last two fields keeps the usual walk and takes off no clothes.
struct EmotionRow {
    EnumEmotion Emotion;
    int32_t Effect;
    int32_t Eye;
    float CheckTimer;
    bool IsBlink;
    const char* Walk = nullptr; // also used for running
    int32_t RemoveClothType = -1;
};
// Each emotion may have one row only, as it becomes a dictionary key. None and Max have no row, so
// they are not found in EmotionDict.
constexpr EmotionRow s_Rows[] = {
    {EnumEmotion::Anger, 663, 4, 30, false},
    {EnumEmotion::Cloud, 664, 5, 30, false},
    {EnumEmotion::Exclamation, 665, 102, 30, true},
    {EnumEmotion::Heart, 666, 101, 30, true},
    {EnumEmotion::Note, 668, 3, 30, false},
    {EnumEmotion::Pale, 669, 5, 30, true},
    {EnumEmotion::Question, 670, 103, 30, false},
    {EnumEmotion::Shine, 671, 103, 30, false},
    {EnumEmotion::Sweat, 674, 2, 30, true},
    {EnumEmotion::Tears, 675, 5, 30, false},
    {EnumEmotion::Exclamation_NoChangeEye, 665, -1, 30, true},
    {EnumEmotion::Question_NoChangeEye, 670, -1, 30, true},
    {EnumEmotion::Hungry, 667, 5, 30, true},
    {EnumEmotion::Stuffed, 671, 103, 30, false, "island_normal_walk_satiety"},
    {EnumEmotion::WithFlower, 0, 0, 10, false, "flower_walk", RightHand},
    {EnumEmotion::WithFlowerShine, 671, 103, 10, false, "flower_walk", RightHand},
    {EnumEmotion::WithWeapon, 0, 0, 10, false, "weapon_walk", RightHand},
    {EnumEmotion::WithWeaponShine, 671, 103, 10, false, "weapon_walk", RightHand},
    {EnumEmotion::Sleep, 672, 1, 30, false},
    {EnumEmotion::EyeClose_NoEffect, 0, 1, 30, false},
    {EnumEmotion::EyeFrown_NoEffect, 0, 2, 30, true},
    {EnumEmotion::EyeHappy_NoEffect, 0, 3, 30, false},
    {EnumEmotion::EyeAnger_NoEffect, 0, 4, 30, false},
    {EnumEmotion::EyeSad_NoEffect, 0, 5, 30, false},
    {EnumEmotion::EyeShine_NoEffect, 0, 100, 30, true},
    {EnumEmotion::EyeHeart_NoEffect, 0, 101, 30, true},
    {EnumEmotion::EyeExclamation_NoEffect, 0, 102, 30, true},
    {EnumEmotion::EyeNine_NoEffect, 0, 103, 30, false},
    {EnumEmotion::WithPamflet, 0, 0, 10, false, "pamflet_walk", RightHand},
    {EnumEmotion::WithPamfletShine, 671, 103, 10, false, "pamflet_walk", RightHand},
    {EnumEmotion::Fainted, 673, 104, 30, false},
    {EnumEmotion::Bucket_NoChangeEye, 3750, -1, 30, false},
    {EnumEmotion::EmoOmenFox, 3751, 0, 30, false},
    {EnumEmotion::EmoOmenGrivak, 3752, 0, 30, false},
    {EnumEmotion::EmoOmenSnoutle, 3753, 0, 30, false},
    {EnumEmotion::EmoRose, 3754, 0, 30, false},
};

// Fields that no row sets keep their defaults: Timer starts at 0, IsInfinity is false, and
// WaitAnimType is 0. Emotion also stays None in the data, because the emotion serves only as the
// key.
Dict<EnumEmotion, EmotionData> Templates() {
    Dict<EnumEmotion, EmotionData> templates;
    for (const EmotionRow& row : s_Rows) {
        EmotionData data;
        data.Effect = row.Effect;
        data.Eye = row.Eye;
        data.CheckTimer = row.CheckTimer;
        data.IsBlink = row.IsBlink;
        // The animator identifies a state by the CRC-32 of its path.
        if (row.Walk) data.WalkAnimType = static_cast<int32_t>(Digest::Crc32(std::string("Base Layer.") + row.Walk));
        data.RunAnimType = data.WalkAnimType;
        data.RemoveClothType = row.RemoveClothType;
        templates.Add(row.Emotion, data);
    }
    return templates;
}

} // namespace

[[gnu::init_priority(1000)]] const Dict<EnumEmotion, EmotionData> EmotionDict = Templates();

bool EmotionData::Update() {
    // Leaves before time is added; otherwise a timer stopped at -1 would climb and start running
    // again.
    if (Timer <= -1 || IsInfinity) return false;
    Timer += Time::Delta();
    // The period must be exceeded, not just reached: with a CheckTimer of 30, a Timer of 29.99
    // plus a frame of 0.02 gives 30.01 and returns true.
    if (Timer <= CheckTimer) return false;
    // Starts the next period, so true comes again after another CheckTimer seconds. The excess,
    // 0.01 in that example, is dropped.
    Timer = 0;
    return true;
}

// Timer and CheckTimer both become 0, so unless IsInfinity is set, the next Update with a positive
// frame time returns true.
void EmotionData::Reset() {
    // Saved first, because the assignment below overwrites every field.
    const bool isInfinity = IsInfinity;
    *this = {};
    IsInfinity = isInfinity;
}

} // namespace Define::Mewkin
