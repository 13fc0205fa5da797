/*
 * Builds the addresses of web pages by joining a configured root with a fixed path, or returns a
 * configured address as it is. The language enters in one of three ways: as a choice between a
 * Japanese and an English page, as the language's number in the file name, or as the folder name
 * from GetTermsLanguage. Pages for support also get a query with the player's data, which has to
 * stand before any "#" part.
 */
#include "core/define/Common.h"
#include "core/hooks/PlayerHooks.h"
#include "core/hooks/TextHooks.h"
#include "engine/files/Setting.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"

namespace Define::Common {

namespace {

const Setting s_ContentRoot("Pages.ContentRoot");
const Setting s_NoticeRoot("Pages.NoticeRoot");
const Setting s_Store("Pages.Store");
const Setting s_OfficialSiteJp("Pages.OfficialSiteJp");
const Setting s_OfficialSiteEn("Pages.OfficialSiteEn");
const Setting s_LegalNoticeJp("Pages.LegalNoticeJp");
const Setting s_LegalNoticeEn("Pages.LegalNoticeEn");
const Setting s_ShareLinkJp("Pages.ShareLinkJp");
const Setting s_ShareLinkEn("Pages.ShareLinkEn");

bool IsJapanese() { return TextHooks::Language() == LANGUAGE::JAPANESE; }
// This number becomes part of file names and of the support query, so renumbering LANGUAGE would
// lead to other pages. Unlike the terms' folders, it has no fallback to English.
int32_t LanguageNumber() { return static_cast<int32_t>(TextHooks::Language()); }

// Paths given here begin with a slash, so the configured root must end without one.
Text Notice(const char* path) { return s_NoticeRoot.Get() + path; }
template <class... Arguments>
Text Content(std::string_view format, const Arguments&... arguments) {
    // Here the root brings the slash, and paths start without one. The path is a format string, so
    // a literal brace in it would be read as a placeholder.
    return s_ContentRoot.Get() + Format(format, arguments...);
}

// Returns the player's data that the support team's pages need.
Text PlayerQuery() {
    // The name is free text and has to be escaped: a "&" or "#" in it would otherwise end the
    // value early.
    return Format("?id={0}&os={1}&lang={2}&country={3}&name={4}", PlayerHooks::SupportId(), WebRequest::Escape(GetOS()),
                  LanguageNumber(), PlayerHooks::CountryCode(), WebRequest::Escape(PlayerHooks::UserName()));
}

} // namespace

Text GetBaseURL() { return s_ContentRoot.Get(); }
Text RESOURCE_DL_BASE_URL() { return Content("AppResource"); }
Text STORE_URL() { return s_Store.Get(); }
Text OFFICIALSITE_URL_JP() { return s_OfficialSiteJp.Get(); }
Text OFFICIALSITE_URL_EN() { return s_OfficialSiteEn.Get(); }
Text SCT_URL_JP() { return s_LegalNoticeJp.Get(); }
Text SCT_URL_EN() { return s_LegalNoticeEn.Get(); }

Text SNS_SHARE_URL() {
    // The language is chosen first and only that link is tested, so the result can be empty in one
    // language and not in the other.
    const Text link = (IsJapanese() ? s_ShareLinkJp : s_ShareLinkEn).Get();
    // Empty for this machine's own address, which friends couldn't open.
    return Device::IsThisMachine(link) ? Text("") : link;
}
Text VIP_DETAIL_URL() { return Notice(IsJapanese() ? "/Web/SPPass/detail_jp.html" : "/Web/SPPass/detail_en.html"); }
Text VIP_QA_URL() { return Notice(IsJapanese() ? "/Web/SPPass/QA_AD_jp.html" : "/Web/SPPass/QA_AD_en.html"); }
Text TRANSFER_URL() { return Notice(IsJapanese() ? "/Web/transfer/jp.html" : "/Web/transfer/en.html"); }
Text GDPR_INFO_JP() { return Notice("/Web/GDPR/gdpr_summary_jp.html"); }
Text GDPR_INFO_EN() { return Notice("/Web/GDPR/gdpr_summary_en.html"); }
Text GDPR_AD_JP() { return Notice("/Web/GDPR/ad_jp.html"); }
Text GDPR_AD_EN() { return Notice("/Web/GDPR/ad_en.html"); }

// Version 1 in Japanese gives "Terms/v0001/ja-jp/terms.html" below the content root.
Text TermOfServiceURL(int32_t version) { return Content("Terms/v{0:D4}/{1}/terms.html", version, GetTermsLanguage()); }
Text PrivacyPolicyURL(int32_t version) {
    return Content("Terms/v{0:D4}/{1}/privacypolicy.html", version, GetTermsLanguage());
}
// There is one page for all languages.
Text RightsNotationURL(int32_t version) { return Content("Web/rights_notation_v{0:D4}/index_0.html", version); }

Text HelpURL(int32_t version, bool /*review*/, int32_t index) {
    const Text page = Content("Web/Help_v{0:D4}/index_{1}.html", version, LanguageNumber()) + PlayerQuery();
    // Index 0 means no section. Index 7 appends "#index007" after the query, since a browser would
    // take anything behind the "#" as part of the fragment.
    return index ? page + Format("#index{0:D3}", index) : page;
}
Text HelpURL(bool review, int32_t index) { return HelpURL(2, review, index); }
// Passes index 0 so that the address has no other fragment before "#ItemAll".
Text HelpItemURL(bool review) { return HelpURL(review, 0) + "#ItemAll"; }
Text ResidentMewkinURL() { return Content("Web/SalePurrlet/index_{0}.html", LanguageNumber()); }
Text SaleHelpURL() { return Content("Web/HelpSale/index_{0}.html", LanguageNumber()); }
Text PuzzleCampaignHelpURL() { return Content("Web/Help_Campaign/index_{0}.html", LanguageNumber()); }
Text RirePowerHelpURL() { return Content("Web/Help_RirePow/index_{0}.html", LanguageNumber()); }
Text VipLicenseURL() { return Content("Web/sabusuku_attention/index_{0}.html", LanguageNumber()); }
// The file is the same for every language; the player's language is only in the query.
Text SCTLawURL() { return Content("Web/1002_tokusyo_Android/index_0.html") + PlayerQuery(); }

} // namespace Define::Common
