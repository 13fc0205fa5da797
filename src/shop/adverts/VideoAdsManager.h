#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Ad.h"
#include "engine/async/Task.h"

class AdMobController;

// Adverts that the player watches for a reward, and adverts that the server wants shown between two screens. They are
// only loaded with the player's consent, and while the product that they pay for is on sale:
//     const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
//     if (co_await adverts->Request(UseType::FreeHeart) && co_await adverts->Play(UseType::FreeHeart)) GiveHeart();
class VideoAdsManager : public SceneSingleton<VideoAdsManager> {
public:
    using UseType = Define::Ad::UseType;

    // --- Start

    // Checks which consent the player's region requires, and loads the first adverts. Runs in the background.
    Task<> Begin();
    // Starts the provider as soon as the server has named its units. Returns false if that takes longer than this
    // number of seconds.
    Task<bool> InitializeRoutine(double longest);
    bool IsInitilized() const;

    // --- Adverts

    static bool IsValidSaleItem(UseType _usetype); // true if an advert for this use may be loaded now
    Task<bool> Request(UseType _usetype);          // loads one, and returns whether it is ready
    void AdRequestAll();                           // loads adverts for all uses that may come soon
    bool CanPlay(UseType useType) const;
    Task<bool> Play(UseType _useType); // returns whether the player has watched it to the end
    bool IsInRequest(UseType useType) const;
    bool NowPlaying() const;
    void UpdateConfigure(); // tells the provider about the player's consent; call it when that has changed
    static int32_t AdsTypeToActionLogMediaID() { return 3; }

    // --- Consent

    struct Agreement {
        bool IsKnown = false; // whether the requirements of the region are known
        bool HasFailed = false, WasShown = false;
    };
    static Task<bool> InitGDPRAgreement(); // finds out what the region requires; returns false if that fails
    // Shows the consent form if it is required. With showForce, players who have already answered see it again.
    static Task<Agreement> CheckGDPRAgreement(bool showForce);
    static Task<Agreement> ShowGDPRAgreement() { return CheckGDPRAgreement(true); }
    static bool IsGDPRAgreement(); // true if adverts may be requested
    static void ResetGDPRAgreement();

    void LateAwake() override;

private:
    Ref<AdMobController> m_Controller;
    bool m_IsReady = false; // the provider has started
    DESCRIBED(VideoAdsManager);
};
