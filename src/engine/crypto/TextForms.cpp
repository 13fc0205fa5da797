#include "engine/crypto/TextForms.h"

#include <array>

namespace engine {
namespace {

Text ToHex(ByteView bytes, const char* digits) {
    std::string text;
    text.reserve(bytes.Size * 2);
    for (size_t i = 0; i < bytes.Size; ++i) {
        text += digits[bytes.Data[i] >> 4];
        text += digits[bytes.Data[i] & 15];
    }
    return text;
}

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    ThrowError(ErrorKind::Format, "the text is not hexadecimal");
}

constexpr char Base64Digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::array<int8_t, 256> Base64Values = [] {
    std::array<int8_t, 256> values = {};
    values.fill(-1);
    for (int i = 0; i < 64; ++i) values[static_cast<uint8_t>(Base64Digits[i])] = static_cast<int8_t>(i);
    return values;
}();

} // namespace

Text HexOf(ByteView bytes) { return ToHex(bytes, "0123456789abcdef"); }
Text UpperHexOf(ByteView bytes) { return ToHex(bytes, "0123456789ABCDEF"); }

Bytes BytesOfHex(std::string_view text) {
    if (text.size() % 2 != 0) ThrowError(ErrorKind::Format, "a hexadecimal text has an even number of digits");
    Bytes bytes = Bytes::OfSize(text.size() / 2);
    for (size_t i = 0; i < text.size(); i += 2)
        bytes.Data()[i / 2] = static_cast<uint8_t>(HexDigit(text[i]) << 4 | HexDigit(text[i + 1]));
    return bytes;
}

Text Base64Of(ByteView bytes) {
    std::string text;
    text.reserve((bytes.Size + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.Size; i += 3) {
        const size_t left = bytes.Size - i;
        const uint32_t group =
            bytes.Data[i] << 16 | (left > 1 ? bytes.Data[i + 1] << 8 : 0) | (left > 2 ? bytes.Data[i + 2] : 0);
        text += Base64Digits[group >> 18];
        text += Base64Digits[group >> 12 & 63];
        text += left > 1 ? Base64Digits[group >> 6 & 63] : '=';
        text += left > 2 ? Base64Digits[group & 63] : '=';
    }
    return text;
}

Bytes BytesOfBase64(std::string_view text) {
    const auto refuse = [] { ThrowError(ErrorKind::Format, "the text is not Base64"); };
    Bytes bytes = Bytes::Empty();
    bytes.Reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    int digits = 0, fillers = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n') continue;
        const int value = Base64Values[static_cast<uint8_t>(c)];
        if (c == '=' ? digits % 4 < 2 : value < 0 || fillers > 0) refuse();
        group = group << 6 | (c == '=' ? 0 : value);
        fillers += c == '=';
        if (++digits % 4 != 0) continue;
        for (int i = 0; i < 3 - fillers; ++i) bytes.Add(static_cast<uint8_t>(group >> (16 - 8 * i)));
        group = 0;
    }
    if (digits % 4 != 0) refuse();
    return bytes;
}

} // namespace engine
