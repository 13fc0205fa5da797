#pragma once

#include "core/Prelude.h"

// The server's switches and limits for the whole game. Times are Unix seconds; switches are on when they are not 0.
struct SettingManifest {
    static constexpr int32_t BackupIntervalType_v2103 = 1;

    int32_t maxstage = 0; // the last stage that is open, and the version of the master quest
    int64_t openstage_time = 0;
    int32_t rocketmode_version = 0;
    int32_t terms_of_service_version = 0;
    int32_t gdpr_ad_version = 0;
    int32_t gdpr_save_version = 0;
    int32_t rocketranking_reward = 0; // the group of rewards of the master ranking
    int32_t weeklyranking_reward = 1;
    int32_t asset_bundle_version = 0;
    int32_t advideo_watch_max = 0;
    int32_t island_release_ver = 0;
    int64_t island_release_ver_time = 0;
    Text gdpr_json;
    // Accounts to which players can link their data.
    int32_t enableOrvaneId = 0;
    int32_t enableFacebookId = 0;
    int32_t enableGoogleId = 0;
    int32_t enableAppleId = 0;
    int32_t enableReviewOfferAd = 0;
    int32_t enableReviewOfferIos = 0;
    int32_t enableDailyChallenge = 0; // from 1 on
    int32_t enableCampaignCode = 0;
    int32_t backupIntervalMinutes = 0;
    int32_t backupIntervalType = 0; // above 0, what players receive is backed up at once
    int32_t showVipFreeTrial = 0;
    int32_t moveAdjustVersion = 0;   // of the changes to the moves of stages
    int32_t loadTimeoutToIsland = 0; // seconds; below 1 for a minute
    int32_t loadErrorImmediateGuidance = 0;

    int32_t maxcityid() const; // the city of the last open stage
    int32_t maxcityid_night() const { return maxcityid(); }
    bool enableReviewOfferPopup() const { return enableReviewOfferAd != 0; }
    DESCRIBED(SettingManifest);
};
