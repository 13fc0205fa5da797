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

// Loads the player's save when the game starts, keeps what changes with time going, and saves all of it at once:
//     UserDataManager::Instance()->Save();
// The server has a copy of the save, for a player who loses it:
//     UserDataManager::Instance()->UploadSave({}, {}, {.Mute = true, .ShowConnect = true});
class UserDataManager : public SceneSingleton<UserDataManager> {
public:
    static constexpr int UpdateOrder = UpdateOrders::Save;

    bool IsInitilized = false;

    // Writes nothing before the start is over. Without force it writes nothing either while a section is damaged; with
    // it the sections take the place of the stored ones together. Answers whether all were written.
    bool Save(bool force = false);
    bool IsCrush() const;

    // --- The copy on the server

    struct UploadOptions {
        bool Mute = false;        // a failure shows no dialog
        bool ShowConnect = false; // the connecting indicator appears if it takes long
        bool Force = false;       // it is due now, and the server is not asked whether it wants it
        bool UseTransaction = false;
    };
    int32_t mUploadBackupTimer = 0; // seconds until the next one is due

    // Calls one of the two when it has ended. It fails at once while another one runs, and before it is due.
    void UploadSave(const Callback<>& succeeded, const Callback<>& failed, const UploadOptions& options);
    bool IsUploading() const { return m_IsUploading; }
    void UploadSoon(); // the home sends one as soon as it can, also after the next start
    void UploadSaveImmediate(const Callback<>& succeeded, const Callback<>& failed, const UploadOptions& options);

    // --- Progress that the server gives back, as JSON

    // Adds it to the save, whole or not at all: when it answers false the server has to offer it again.
    bool RestoreData(const Text& jsonData);

    // --- Saves of much older versions of the game

    // Each does nothing for a player whose save is not so old, or is converted already.
    Task<> ConvertSaveDataToV2000();
    static Task<> ConvertDataToV2120();

    // --- A save that came with the backup of a device

    // The installation that it was made by, empty for none.
    Text GetAppRestoredUuid() const;
    void SetAppRestoredUuid(const Text& uuid);
    bool IsAppRestored() const { return !GetAppRestoredUuid().IsEmpty(); }

    // --- What the header counts

    // What the player has got already, but what is still on its way to the header: seconds of lives without end, and
    // units of the others. What was bought in the shop arrives there.
    int32_t mGainJewelRemain = 0, mGainJewelRemainInShop = 0;
    int32_t mGainAcornRemain = 0, mGainAcornRemainInShop = 0;
    int32_t mGainHeartRemain = 0, mGainHeartRemainInShop = 0;
    int32_t mGainStarRemain = 0;
    int32_t mGainInfiniteHeartRemain = 0;
    bool mGainAddInfiniteHeart = false; // lives were without end before

    int32_t DisplayJewel() const;
    int32_t DisplayAcorn() const;
    int32_t DisplayHeart() const;
    int32_t DisplayStar() const;

    void AddNeedEffectJewels(int32_t num, bool inShop) { (inShop ? mGainJewelRemainInShop : mGainJewelRemain) += num; }
    void AddNeedEffectAcorns(int32_t num, bool inShop) { (inShop ? mGainAcornRemainInShop : mGainAcornRemain) += num; }
    void AddNeedEffectHearts(int32_t num, bool inShop) { (inShop ? mGainHeartRemainInShop : mGainHeartRemain) += num; }
    void SetNeedEffectInfiniteHeart(int32_t itemId);
    // For an item that may be one of these.
    void CheckAndAddEffectJewelHeart(int32_t itemId, int32_t itemNum, bool inShop);

    // They fly from the place where the player got them to their counter, which goes up as they arrive. All places are
    // in the world. One flight of a kind ends the one before without a word, and so does skipping it.
    struct GainFlight {
        Vector3 From, To;
        Ref<Transform> Icon;        // beside the counter
        bool WaitsForOther = false; // until those of the other kind have appeared too
        bool InShop = false;
        float SpawnTime = 0.3f, WaitTime = 0.5f;
        Callback<> Arrived; // lives without end alone
        Callback<> Finished;
    };
    void PlayJewel3DEffect(const GainFlight& flight);
    void PlayHeartEffect(const GainFlight& flight);
    void PlayInfiniteHeartEffect(const GainFlight& flight);
    void JewelEffectSkip();
    void HeartEffectSkip();
    // What the player has spent on the island shows at the marker of the step: with it, at the place and scale of its
    // icon. It ends when the effect has begun, or at once without a marker.
    Routine ConsumeAcorn(int32_t numAcorn, Ref<Transform> marker, Vector3 place, Vector3 scale);

    // The player may use the booster within the stage.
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
    // What flies at the moment.
    struct GainEffect {
        List<Ref<RewardModel>> Models;
        Ref<CanvasGroup> Burst;
        Shared<Template> Hit; // where a heart arrives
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
    bool m_IsOutdated = false; // somebody wanted to upload while another copy was on its way
    double m_NextLifeCheck = 0, m_NextTimerStep = 0;
    DESCRIBED(UserDataManager);
};
