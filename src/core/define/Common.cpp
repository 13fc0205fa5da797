#include "core/define/Common.h"

#include "core/Hooks.h"
#include "engine/files/Setting.h"
#include "engine/text/Format.h"
#include "engine/values/Numbers.h"

namespace Define::Common {

namespace {

const Setting s_ServerRoot("Server.Api");
const Setting s_FileDigestKey("Keys.FileDigest", 8);
const Setting s_BundlePassword("Keys.BundlePassword", 8);
const Setting s_SaveCheck("Keys.SaveCheck");

} // namespace

Text VersionStr() { return Format(VersionFormat, Ver); }
Text URLVersion() { return Format(SrvURLVersionFormat, SrvVersion); }
Text GetOS() { return "android"; }

Text API_SERVER_HOST() { return s_ServerRoot.Get(); }
Text GENERAL_HASH_KEY() { return s_FileDigestKey.Get(); }
Text ENCRYPT_SALT() { return s_BundlePassword.Get(); }
int64_t SAVEDATA_CHECK_VALUE() { return s_SaveCheck.GetInteger(); }

Text GetOrvaneIdLanguage() {
    switch (GetHooks().Language()) {
        case LANGUAGE::JAPANESE:
            return "ja";
        case LANGUAGE::FRENCH:
            return "fr";
        case LANGUAGE::ITALIAN:
            return "it";
        case LANGUAGE::GERMAN:
            return "de";
        case LANGUAGE::SPANISH:
            return "es";
        case LANGUAGE::TRADITIONAL_CHINESE:
            return "tc";
        case LANGUAGE::SIMPLIFIED_CHINESE:
            return "sc";
        case LANGUAGE::KOREAN:
            return "kr";
        case LANGUAGE::BRAZILIAN_PORTUGUESE:
            return "pt-br";
        default:
            return "en";
    }
}

Text GetTermsLanguage() {
    switch (GetHooks().Language()) {
        case LANGUAGE::JAPANESE:
            return "ja-jp";
        case LANGUAGE::FRENCH:
            return "fr";
        case LANGUAGE::ITALIAN:
            return "it";
        case LANGUAGE::GERMAN:
            return "de";
        case LANGUAGE::SPANISH:
            return "es-es";
        case LANGUAGE::TRADITIONAL_CHINESE:
            return "zh-hant";
        case LANGUAGE::SIMPLIFIED_CHINESE:
            return "zh-hans";
        case LANGUAGE::KOREAN:
            return "ko";
        case LANGUAGE::BRAZILIAN_PORTUGUESE:
            return "pt-br";
        default:
            return "en";
    }
}

int32_t ConvertSecondToMillsecond(float time) { return ToInt(time * SECOND_TO_MS); }
int32_t ConvertMinutesToMillsecond(float time) { return ToInt(time * MINUTES_TO_SECOND * SECOND_TO_MS); }

} // namespace Define::Common

namespace Define::Common::DefineTypeHelper {

DefineType ConvertTypeString(std::string_view typeName) {
    for (const EnumEntry& entry : EnumOf<DefineType>.Entries())
        if (entry.Name == typeName) return static_cast<DefineType>(entry.Value);
    return DefineType::Object;
}

Text GetTypeString(DefineType type) {
    return type >= DefineType::Int && type <= DefineType::DataAsset ? EnumName(type) : Text("Nullable");
}

} // namespace Define::Common::DefineTypeHelper
