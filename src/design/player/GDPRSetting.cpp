/*
 * Maps the privacy settings to their external names and supplies a default list with one document,
 * of category "ad". The default addresses are the configured root with a page name appended, read
 * when the object is constructed.
 */
#include "design/player/GDPRSetting.h"

#include "core/hooks/TextHooks.h"
#include "engine/files/Setting.h"

DESCRIBE(GDPRInfo, FIELD_AS(mCategory, "category"), FIELD_AS(mName, "name"), FIELD_AS(mURL, "url"),
         FIELD_AS(mVersion, "version"));
DESCRIBE(GDPRSetting, FIELD_AS(mOptOutURL, "optout"), FIELD_AS(mSummary, "summary"),
         FIELD_AS(mSummaryURL, "summaryurl"), FIELD_AS(mList, "list"));

static const Setting s_NoticeRoot("Pages.NoticeRoot");

Text GDPRInfo::mLocalizedName() const { return TextHooks::GetWording(mName); }

GDPRSetting::GDPRSetting() : mSummaryURL(s_NoticeRoot.Get() + "/terms.html") {
    const auto ads = mList.Add(New<GDPRInfo>());
    ads->mCategory = "ad";
    // This is a wording key; mLocalizedName turns it into the text to display.
    ads->mName = "OPTIONTERMS_CONFIRM_AGREE";
    ads->mURL = s_NoticeRoot.Get() + "/privacypolicy.html";
    ads->mVersion = 1;
}
