#pragma once

namespace engine {

// The culture that decides on the format of dates and the order of texts. Both write 1,234.5.
enum class Culture { Japanese, English }; // "ja-JP", "en-US"

Culture CurrentCulture();
void SetCulture(Culture culture);

} // namespace engine
