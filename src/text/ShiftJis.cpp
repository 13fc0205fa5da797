/*
 * Tells one-byte from two-byte characters by fixed ranges first, and asks ICU's converter for code
 * page 932 only in the ranges where neighbouring characters differ.
 */
#include "text/ShiftJis.h"

#include "engine/values/Error.h"

#include <unicode/ucnv.h>
#include <string_view>

namespace {

UConverter* OpenConverter() {
    UErrorCode code = U_ZERO_ERROR;
    UConverter* converter = ucnv_open("windows-932", &code);
    // With the stop callback, a character without a code makes the conversion fail instead of
    // yielding a substitute, so it counts 1.
    ucnv_setFromUCallBack(converter, UCNV_FROM_U_CALLBACK_STOP, nullptr, nullptr, nullptr, &code);
    if (U_FAILURE(code)) engine::ThrowError(engine::ErrorKind::NotSupported, "ICU lacks the code page 932");
    ucnv_setFallback(converter, false);
    return converter;
}

bool HasDoubleByteCode(char16_t unit) {
    // A converter keeps state and can't serve two threads at once, so each thread opens its own
    // and keeps it.
    thread_local UConverter* const converter = OpenConverter();
    char bytes[8];
    UErrorCode code = U_ZERO_ERROR;
    return ucnv_fromUChars(converter, bytes, sizeof bytes, &unit, 1, &code) == 2 && U_SUCCESS(code);
}

} // namespace

int ShiftJisBytes(char16_t unit) {
    const auto within = [unit](char16_t first, char16_t last) { return unit >= first && unit <= last; };
    if (within(0x80, 0xFF)) {
        // U+00D7 is in this list and takes 2; U+00E9 isn't and counts 1.
        constexpr std::u16string_view s_Wide = u"\u00A2\u00A3\u00A7\u00A8\u00AC\u00B0\u00B1\u00B4\u00B6\u00D7\u00F7";
        return s_Wide.find(unit) == s_Wide.npos ? 1 : 2;
    }
    if (within(0x0391, 0x0451) || within(0xE000, 0xE757)) return 2;
    if (within(0x2010, 0x9FA5) || within(0xFF01, 0xFFEF)) return HasDoubleByteCode(unit) ? 2 : 1;
    return 1;
}
