/*
 * Answers questions about the account from the stored fields, and decides when the player's
 * activity is due for upload. IsSendUserActivity only compares; SetUserActivity must be called
 * afterwards to record the type and time, or the next check would ask for an upload again.
 * GetMyActivityJson writes out what was recorded.
 */
#include "design/DesignTables.h"
#include "design/player/PlayerCountryDatas.h"
#include "engine/describe/Json.h"
#include "engine/text/Characters.h"
#include "save/player/Player.h"

// The player's account, and what other players can see.
namespace Data::User {
namespace {

constexpr int64_t SecondsBetweenUploads = 600;

} // namespace

Text Player::CountryCode() const {
    const Shared<PlayerCountryDatas> countries = GetTables().mPlayerCountryDatas;
    const auto country =
        countries && Country != PlayerCountryDatas::INDEX_OTHER ? countries->datas.Get(Country) : nullptr;
    // Without the table or an entry for the country, the code is empty.
    return country ? country->code : "";
}

// Compared in lower case, so an id that ends with "RS" counts too.
bool Player::IsReviewServer() const { return ToLower(SupportID).EndsWith("rs"); }

bool Player::IsGDPRAgree(const Text& _category) const {
    const GDPRAgreeInfo* info = mGDPRAgreeDict.Find(_category);
    return info && info->mAgree;
}

void Player::ClearGDPRAgree(const Text& _category) {
    // Keeps the entry and its version and takes back only the consent. A category without an entry
    // is ignored.
    if (GDPRAgreeInfo* info = mGDPRAgreeDict.Find(_category)) info->mAgree = false;
}

bool Player::IsSendUserActivity(UserActivityManifest::TYPE type, int64_t time) const {
    if (type == UserActivityManifest::TYPE::LOGIN) return time - mUserActivityLoginTime >= SecondsBetweenUploads;
    // With type 2 recorded at 1000, type 3 is due at once, but type 2 again only from 1600 on.
    return static_cast<int32_t>(type) != mUserActivityQuestType ||
           time - mUserActivityQuestTime >= SecondsBetweenUploads;
}

void Player::SetUserActivity(UserActivityManifest::TYPE type, int64_t time) {
    if (type == UserActivityManifest::TYPE::LOGIN) {
        // The log-in time never moves back, even if an earlier time is passed. The quest time
        // below simply takes the new value.
        mUserActivityLoginTime = std::max(mUserActivityLoginTime, time);
    } else {
        mUserActivityQuestType = static_cast<int32_t>(type);
        mUserActivityQuestTime = time;
    }
}

Text Player::GetMyActivityJson() const {
    return Json::Write(UserActivityManifest{mUserActivityLoginTime, mUserActivityQuestTime, mUserActivityQuestType});
}

} // namespace Data::User
