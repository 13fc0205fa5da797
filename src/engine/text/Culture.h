#pragma once

namespace engine {

// Whose customs plain dates and the order of texts follow. Both group digits with "," and write "." before decimals.
enum class Culture { Japanese, English }; // "ja-JP", "en-US"

Culture CurrentCulture();
void SetCulture(Culture culture);

} // namespace engine
