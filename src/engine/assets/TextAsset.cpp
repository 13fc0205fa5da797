#include "engine/assets/TextAsset.h"

namespace engine {

static const AssetClass<TextAsset> s_Class("Text", ".txt .csv .json .bytes");

Text TextAsset::GetText() const {
    std::string_view text = ByteView(m_Content).View();
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return text;
}

} // namespace engine
