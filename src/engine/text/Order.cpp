#include "engine/text/Order.h"

#include "engine/text/Culture.h"
#include "engine/values/Error.h"

#include <unicode/ucol.h>
#include <memory>

namespace engine {

static UCollator* Open(const char* language) {
    UErrorCode error = U_ZERO_ERROR;
    UCollator* collator = ucol_open(language, &error);
    if (U_FAILURE(error)) ThrowError(ErrorKind::NotSupported, std::string("no order of texts for ") + language);
    return collator;
}

bool ComesBefore(std::string_view a, std::string_view b) {
    // Kept for the whole run, because opening a collator reads large tables.
    static UCollator* const japanese = Open("ja");
    static UCollator* const english = Open("en");
    UErrorCode error = U_ZERO_ERROR;
    const UCollationResult result =
        ucol_strcollUTF8(CurrentCulture() == Culture::Japanese ? japanese : english, a.data(),
                         static_cast<int32_t>(a.size()), b.data(), static_cast<int32_t>(b.size()), &error);
    // Texts that the collator calls equal still need a fixed order.
    return result == UCOL_EQUAL ? a < b : result == UCOL_LESS;
}

} // namespace engine
