#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Text.h"

// Encodes bytes as text and decodes them. Malformed text throws a format error.
namespace engine {

Text HexOf(ByteView bytes); // lower case
Text UpperHexOf(ByteView bytes);
Bytes BytesOfHex(std::string_view text);

Text Base64Of(ByteView bytes);
Bytes BytesOfBase64(std::string_view text); // white space is skipped

} // namespace engine
