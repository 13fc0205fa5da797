#pragma once

#include "core/Prelude.h"

// The server's settings for the whole game. Times are Unix seconds. Switches are on if they aren't 0.
struct SettingManifest {
    static constexpr int32_t BackupIntervalType_v2103 = 1;

    int32_t maxstage = 0; // number of the last released stage, and the version of the master quest
    int64_t openstage_time = 0;
    int32_t rocketmode_version = 0; // not used
    int32_t terms_of_service_version = 0;
    int32_t gdpr_ad_version = 0;
    int32_t gdpr_save_version = 0;
    int32_t rocketranking_reward = 0; // group of rewards for the master ranking
    int32_t weeklyranking_reward = 1; // not used
    int32_t asset_bundle_version = 0;
    int32_t advideo_watch_max = 0; // not used
    int32_t island_release_ver = 0;
    int64_t island_release_ver_time = 0;
    Text gdpr_json; // not used
    // The accounts that players can link to their save.
    int32_t enableOrvaneId = 0;
    int32_t enableFacebookId = 0;
    int32_t enableGoogleId = 0;
    int32_t enableAppleId = 0;
    int32_t enableReviewOfferAd = 0;
    int32_t enableReviewOfferIos = 0; // not used
    int32_t enableDailyChallenge = 0; // on if at least 1
    int32_t enableCampaignCode = 0;
    int32_t backupIntervalMinutes = 0;
    // If above 0, the save is uploaded as soon as the player has received presents or log-in bonuses.
    int32_t backupIntervalType = 0;
    int32_t showVipFreeTrial = 0;
    int32_t moveAdjustVersion = 0;   // version of the changed numbers of moves
    int32_t loadTimeoutToIsland = 0; // in seconds; the default is one minute
    int32_t loadErrorImmediateGuidance = 0;

    int32_t maxcityid() const; // the city of the last released stage
    int32_t maxcityid_night() const { return maxcityid(); }
    bool enableReviewOfferPopup() const { return enableReviewOfferAd != 0; }
    DESCRIBED(SettingManifest);
};
