/*
 * Serves the shared values that can't be plain constants: settings of the installation, formatted
 * version strings, language codes for web addresses, and conversions of times and type names. The
 * settings are looked up by key through file-level objects, which are asked again on each call.
 * Both language functions read one table, so a language needs a single entry there.
 */
#include "core/define/Common.h"

#include "core/hooks/TextHooks.h"
#include "engine/files/Setting.h"
#include "engine/text/Format.h"
#include "engine/values/Numbers.h"

namespace Define::Common {

namespace {

const Setting s_ServerRoot("Server.Api");
const Setting s_FileDigestKey("Keys.FileDigest", 8);
const Setting s_BundlePassword("Keys.BundlePassword", 8);
const Setting s_SaveCheck("Keys.SaveCheck");

// The names of a language in the addresses of the account service and of the terms.
constexpr struct PageLanguage {
    LANGUAGE Language;
    const char *OrvaneId, *Terms;
} PageLanguages[] = {
    {LANGUAGE::ENGLISH, "en", "en"}, // also used for languages that the pages don't have
    {LANGUAGE::JAPANESE, "ja", "ja-jp"},
    {LANGUAGE::FRENCH, "fr", "fr"},
    {LANGUAGE::ITALIAN, "it", "it"},
    {LANGUAGE::GERMAN, "de", "de"},
    {LANGUAGE::SPANISH, "es", "es-es"},
    {LANGUAGE::TRADITIONAL_CHINESE, "tc", "zh-hant"},
    {LANGUAGE::SIMPLIFIED_CHINESE, "sc", "zh-hans"},
    {LANGUAGE::KOREAN, "kr", "ko"},
    {LANGUAGE::BRAZILIAN_PORTUGUESE, "pt-br", "pt-br"},
};

// The fallback is the first entry, so English has to stay at the top of the table.
const PageLanguage& PageLanguageOf(LANGUAGE language) {
    const auto found = std::ranges::find(PageLanguages, language, &PageLanguage::Language);
    return found == std::end(PageLanguages) ? PageLanguages[0] : *found;
}

} // namespace

Text VersionStr() { return Format(VersionFormat, Ver); }
Text URLVersion() { return Format(SrvURLVersionFormat, SrvVersion); }
Text GetOS() { return "android"; }

Text API_SERVER_HOST() { return s_ServerRoot.Get(); }
Text GENERAL_HASH_KEY() { return s_FileDigestKey.Get(); }
Text ENCRYPT_SALT() { return s_BundlePassword.Get(); }
int64_t SAVEDATA_CHECK_VALUE() { return s_SaveCheck.GetInteger(); }

Text GetOrvaneIdLanguage() { return PageLanguageOf(TextHooks::Language()).OrvaneId; }
Text GetTermsLanguage() { return PageLanguageOf(TextHooks::Language()).Terms; }

// The product is a float, which holds every whole millisecond only up to 16777216, a little over
// four and a half hours. 0.25 gives 250.
int32_t ConvertSecondToMillsecond(float time) { return ToInt(time * SECOND_TO_MS); }
int32_t ConvertMinutesToMillsecond(float time) { return ToInt(time * MINUTES_TO_SECOND * SECOND_TO_MS); }

} // namespace Define::Common

namespace Define::Common::DefineTypeHelper {

DefineType ConvertTypeString(std::string_view typeName) {
    // The comparison is exact, so "int" doesn't match Int and ends as Object.
    for (const EnumEntry& entry : EnumOf<DefineType>.Entries())
        if (entry.Name == typeName) return static_cast<DefineType>(entry.Value);
    return DefineType::Object;
}

Text GetTypeString(DefineType type) {
    // The range check needs the enumerators from Int to DataAsset to stay contiguous. "Nullable"
    // is no enumerator's name, so ConvertTypeString turns it into Object.
    return type >= DefineType::Int && type <= DefineType::DataAsset ? EnumName(type) : Text("Nullable");
}

} // namespace Define::Common::DefineTypeHelper
