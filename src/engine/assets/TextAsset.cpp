/*
 * Turns files with the listed extensions into text assets that keep their bytes as they were read.
 */
#include "engine/assets/TextAsset.h"

#include "engine/assets/AssetReader.h"

namespace engine {

namespace {

struct TextReader : AssetReader {
    Bytes Content = Bytes::Empty();

    void Decode(Bytes content) override { Content = std::move(content); }
    Shared<Asset> Finish(const AssetLinks&) override { return New<TextAsset>(std::move(Content)); }
};
const AssetFormat<TextReader> s_Texts("Text", ".txt .csv .json .bytes");

} // namespace

Text TextAsset::GetText() const {
    std::string_view text = ByteView(m_Content).View();
    // The mark is skipped only in this view; Content() still includes it.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return text;
}

} // namespace engine
