/*
 * Describes the server's settings and derives the last released city from the last released stage.
 */
#include "design/events/SettingManifest.h"

#include "design/puzzle/StageIDHelper.h"

DESCRIBE(SettingManifest, FIELD(maxstage), FIELD(openstage_time), FIELD(rocketmode_version),
         FIELD(terms_of_service_version), FIELD(gdpr_ad_version), FIELD(gdpr_save_version), FIELD(rocketranking_reward),
         FIELD(weeklyranking_reward), FIELD(asset_bundle_version), FIELD(advideo_watch_max), FIELD(island_release_ver),
         FIELD(island_release_ver_time), FIELD(gdpr_json), FIELD(enableOrvaneId), FIELD(enableFacebookId),
         FIELD(enableGoogleId), FIELD(enableAppleId), FIELD(enableReviewOfferAd), FIELD(enableReviewOfferIos),
         FIELD(enableDailyChallenge), FIELD(enableCampaignCode), FIELD(backupIntervalMinutes),
         FIELD(backupIntervalType), FIELD(showVipFreeTrial), FIELD(moveAdjustVersion), FIELD(loadTimeoutToIsland),
         FIELD(loadErrorImmediateGuidance));

// maxstage is a number as displayed, so StageIDHelper has to convert it. The city is worked out at
// each call and so follows a change of maxstage.
int32_t SettingManifest::maxcityid() const { return StageIDHelper::DisplayIDToCityID(maxstage); }
