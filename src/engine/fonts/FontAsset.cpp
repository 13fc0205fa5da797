#include "engine/assets/AssetReader.h"
#include "engine/describe/Json.h"
#include "engine/fonts/Font.h"
#include "engine/fonts/FontFace.h"

namespace engine {

namespace {

// A description of an installed font, such as this one with rounded corners in two weights:
//     {"Plain": {"File": "opentype/noto/NotoSansCJK-Regular.ttc", "Index": 1, "Round": true},
//      "Bold": {"File": "opentype/noto/NotoSansCJK-Bold.ttc", "Index": 1, "Round": true}}
// In these files, index 0 is Japanese, 1 Korean, 2 simplified and 3 traditional Chinese; all have Latin letters.
struct InstalledFace {
    Text File; // relative to the folder of installed fonts
    int32_t Index = 0;
    bool Round = false;
    DESCRIBED(InstalledFace);

    Shared<FontFace> Open() const { return File.IsEmpty() ? nullptr : FontFace::Installed(File, Index, Round); }
};
DESCRIBE(InstalledFace, FIELD(File), FIELD(Index), FIELD(Round));

struct FontDescription {
    InstalledFace Plain;
    InstalledFace Bold;
    bool Last = false; // true: searched after its fallbacks
    DESCRIBED(FontDescription);
};
DESCRIBE(FontDescription, FIELD(Plain), FIELD(Bold), FIELD(Last));

struct DescriptionReader : AssetReader {
    FontDescription Description;

    void Decode(Bytes content) override { Description = Json::Read<FontDescription>(ByteView(content).View()); }
    Shared<Asset> Finish(const AssetLinks&) override {
        const auto font = New<Font>(Description.Plain.Open(), Description.Bold.Open());
        if (Description.Last) font->ComeLast();
        return font;
    }
};
const AssetFormat<DescriptionReader> s_Descriptions("Font", ".font");

struct FileReader : AssetReader {
    Bytes Content;

    void Decode(Bytes content) override { Content = std::move(content); }
    Shared<Asset> Finish(const AssetLinks&) override { return New<Font>(New<FontFace>(Content, 0, "font")); }
};
const AssetFormat<FileReader> s_Files("FontFile", ".ttf .otf .ttc");

} // namespace

} // namespace engine
