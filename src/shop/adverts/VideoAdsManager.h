#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Ad.h"
#include "engine/async/Task.h"

class AdMobController;

// The adverts that a player watches for a gift, and those that the server wants shown between two screens. They are
// loaded only while what they stand for is on sale, and only with the player's consent.
//     const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
//     if (co_await adverts->Request(UseType::FreeHeart) && co_await adverts->Play(UseType::FreeHeart)) GiveHeart();
class VideoAdsManager : public SceneSingleton<VideoAdsManager> {
public:
    using UseType = Define::Ad::UseType;

    // --- Start

    // Asks what the player's region wants, and fetches the first adverts. The player sees nothing of it.
    Task<> Begin();
    // Starts the provider, once the server has named its units. False when that takes longer than so many seconds.
    Task<bool> InitializeRoutine(double longest);
    bool IsInitilized() const;

    // --- Adverts

    static bool IsValidSaleItem(UseType _usetype); // an advert for this use may be loaded now
    Task<bool> Request(UseType _usetype);          // whether there is one now
    void AdRequestAll();                           // that may be wanted soon
    bool CanPlay(UseType useType) const;
    Task<bool> Play(UseType _useType); // whether the player has watched it to its end
    bool IsInRequest(UseType useType) const;
    bool NowPlaying() const;
    void UpdateConfigure(); // the player has changed what adverts may know
    static int32_t AdsTypeToActionLogMediaID() { return 3; }

    // --- Consent

    struct Agreement {
        bool IsKnown = false; // what the region asks for
        bool HasFailed = false, WasShown = false;
    };
    static Task<bool> InitGDPRAgreement(); // finds that out
    // Shows the form where it is needed, or where the player wants to see it again.
    static Task<Agreement> CheckGDPRAgreement(bool showForce);
    static Task<Agreement> ShowGDPRAgreement() { return CheckGDPRAgreement(true); }
    static bool IsGDPRAgreement(); // adverts may be requested
    static void ResetGDPRAgreement();

    void LateAwake() override;

private:
    Ref<AdMobController> m_Controller;
    bool m_IsReady = false; // there may be adverts
    DESCRIBED(VideoAdsManager);
};
