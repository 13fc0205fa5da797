#pragma once

#include "core/SceneSingleton.h"
#include "core/UpdateOrders.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/values/Vector3.h"

namespace engine {
class CanvasGroup;
class Template;
} // namespace engine
class RewardModel;

// Loads the player's save when the game starts, updates what depends on the time, and saves everything at once:
//     UserDataManager::Instance()->Save();
// The server keeps a backup of the save, in case the player loses it:
//     UserDataManager::Instance()->UploadSave({}, {}, {.Mute = true, .ShowConnect = true});
class UserDataManager : public SceneSingleton<UserDataManager> {
public:
    static constexpr int UpdateOrder = UpdateOrders::Save;

    bool IsInitilized = false;

    // Saves all sections. Does nothing before the start is finished. If a section is damaged, nothing is saved either,
    // unless force is set: then all sections are replaced together. Returns true if everything has been written.
    bool Save(bool force = false);
    bool IsCrush() const;

    // --- The server's backup of the save

    struct UploadOptions {
        bool Mute = false;        // shows no dialog after a failure
        bool ShowConnect = false; // shows the connecting indicator if it takes long
        bool Force = false;       // doesn't check whether the backup is due or accepted by the server
        bool UseTransaction = false;
    };
    int32_t mUploadBackupTimer = 0; // seconds until the next backup is due

    // Uploads a backup, and then calls one of the callbacks. Fails if no backup is due, or if another upload is
    // running, which is then followed by a new one.
    void UploadSave(const Callback<>& succeeded, const Callback<>& failed, const UploadOptions& options);
    bool IsUploading() const { return m_IsUploading; }
    // Does the same, even if no backup is due.
    void UploadSaveImmediate(const Callback<>& succeeded, const Callback<>& failed, const UploadOptions& options);
    void UploadSoon(); // makes the home screen upload a backup as soon as possible, even after a restart
    void UploadNow();  // uploads a backup at once; if that fails, the home screen tries again, even after a restart
    // Uploads a backup at once if the player can open this game on another device, with an account or a transfer code.
    // They may do so while it is still open here.
    static void UploadForOtherDevices();

    // --- Progress that the support team restores, as JSON

    // Adds the progress to the save. If that fails, the save remains unchanged and the function returns false; then the
    // server must offer the progress again.
    bool RestoreData(const Text& jsonData);

    // --- Conversion of saves from much older versions of the game

    // These do nothing if the save isn't that old or has been converted already.
    Task<> ConvertSaveDataToV2000();
    static Task<> ConvertDataToV2120();

    // --- A save that was restored from a device's backup

    // Returns the id of the installation that created the save, or an empty text if it wasn't restored or the player
    // has already decided how to continue.
    Text GetAppRestoredUuid() const;
    void SetAppRestoredUuid(const Text& uuid);
    bool IsAppRestored() const { return !GetAppRestoredUuid().IsEmpty(); }
    int32_t AppRestoredPlayTime() const; // the play time of the restored save, in seconds, before it was used here

    // --- The numbers in the header

    // Things that the player owns already, but that are still flying to the header and don't count in it yet. Unlimited
    // lives are in seconds. Those with InShop were received in the shop and arrive at its header.
    int32_t mGainJewelRemain = 0, mGainJewelRemainInShop = 0;
    int32_t mGainAcornRemain = 0, mGainAcornRemainInShop = 0;
    int32_t mGainHeartRemain = 0, mGainHeartRemainInShop = 0;
    int32_t mGainStarRemain = 0;
    int32_t mGainInfiniteHeartRemain = 0;
    bool mGainAddInfiniteHeart = false; // true if the player had unlimited lives before

    int32_t DisplayJewel() const;
    int32_t DisplayAcorn() const;
    int32_t DisplayHeart() const;
    int32_t DisplayStar() const;

    void AddNeedEffectJewels(int32_t num, bool inShop) { (inShop ? mGainJewelRemainInShop : mGainJewelRemain) += num; }
    void AddNeedEffectAcorns(int32_t num, bool inShop) { (inShop ? mGainAcornRemainInShop : mGainAcornRemain) += num; }
    void AddNeedEffectHearts(int32_t num, bool inShop) { (inShop ? mGainHeartRemainInShop : mGainHeartRemain) += num; }
    void SetNeedEffectInfiniteHeart(int32_t itemId);
    // Calls one of the functions above if the item is a jewel, a heart or unlimited lives.
    void CheckAndAddEffectJewelHeart(int32_t itemId, int32_t itemNum, bool inShop);

    // Makes things fly from the place where the player got them to their counter, which rises as they arrive. All
    // positions are in world space. Starting or skipping a flight ends the previous one of the same kind without
    // calling its callbacks.
    struct GainFlight {
        Vector3 From, To;
        Ref<Transform> Icon;        // the icon beside the counter
        bool WaitsForOther = false; // waits until the things of the other kind have appeared, too
        bool InShop = false;
        float SpawnTime = 0.3f, WaitTime = 0.5f;
        Callback<> Arrived; // only called for unlimited lives
        Callback<> Finished;
    };
    void PlayJewel3DEffect(const GainFlight& flight);
    void PlayHeartEffect(const GainFlight& flight);
    void PlayInfiniteHeartEffect(const GainFlight& flight);
    void JewelEffectSkip();
    void HeartEffectSkip();
    // Shows the spent acorns at the marker of a step of the island, with the position and scale of the marker's icon.
    // Returns when the effect has started. Does nothing if the marker is null.
    Routine ConsumeAcorn(int32_t numAcorn, Ref<Transform> marker, Vector3 place, Vector3 scale);

    // True for boosters that are used during a stage.
    static bool IsPuzzleItemOpen_PuzzleInItem(int32_t boosterId, int32_t stageId);

    void OnStart() override { StartRoutine(Start()); }
    void OnUpdate() override;

private:
    Routine Start();
    Routine UploadSaveRoutine(Callback<> succeeded, Callback<> failed, UploadOptions options);
    Task<bool> Upload(UploadOptions options);
    void ResetUploadTimer();
    Routine WarnOfLostPlay();

    static constexpr std::string_view UploadTimerKey = "UploadBackupTimer";
    // The objects that are flying.
    struct GainEffect {
        List<Ref<RewardModel>> Models;
        Ref<CanvasGroup> Burst;
        Shared<Template> Hit; // the effect where a heart arrives
        Routine Playing;
        bool IsAppearing = false, InShop = false;
    };
    void Play(GainEffect& effect, const Routine& flight, bool inShop);
    static void Stop(GainEffect& effect);
    Routine FlyJewels(GainFlight flight);
    Routine FlyHearts(GainFlight flight);
    Routine FlyEndlessHearts(GainFlight flight);
    Task<> SendOff(GainEffect& effect, const GainFlight& flight, int32_t& remain);
    static Task<> Finish(GainEffect& effect, const GainFlight& flight);

    GainEffect m_Jewels, m_Hearts;
    bool m_IsUploading = false, m_IsWarning = false;
    bool m_IsOutdated = false; // true if another upload was requested during the current one
    double m_NextLifeCheck = 0, m_NextTimerStep = 0;
    DESCRIBED(UserDataManager);
};
