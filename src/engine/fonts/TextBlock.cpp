/*
 * Lays out a text within the rectangle of its object and draws it. The work is done in stages on
 * demand: Shape makes glyphs from the text, FitLines chooses the font size and divides them into
 * lines, and Build makes the mesh and lets the effects change it. Each stage compares the current
 * inputs with those stored in Built and is skipped if nothing it depends on has changed. Getters
 * therefore start with Build or Shape, and so may do the whole work although they are const.
 */
#include "engine/fonts/TextBlock.h"

#include "engine/files/Log.h"
#include "engine/fonts/Font.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/fonts/ShapedText.h"
#include "engine/fonts/TextLines.h"
#include "engine/fonts/TextMesh.h"
#include "engine/objects/RectTransform.h"

#include <limits>

namespace engine {

DESCRIBE(TextBlock, FIELD_AS(m_Text, "Text"), FIELD_AS(m_Values.HasTags, "Tags"), FIELD_AS(m_Font, "Font"),
         FIELD_AS(m_Values.FontSize, "FontSize"), FIELD_AS(m_Values.SmallestSize, "SmallestSize"),
         FIELD_AS(m_Values.IsWrapping, "Wrapping"), FIELD_AS(m_Values.Align, "Align"),
         FIELD_AS(m_Values.Place, "Place"), FIELD_AS(m_Values.Margins, "Margins"),
         FIELD_AS(m_Values.LineSpacing, "LineSpacing"));

namespace {

constexpr float Endless = std::numeric_limits<float>::infinity();
// No screen can show a longer text.
constexpr size_t LongestText = 1 << 16;
// Shrinking tries only sizes that are a multiple of this above the smallest one.
constexpr float SizeStep = 0.5f;

// Balances the lines of a centred text, so that no single word is left on the last one.
void Even(TextLines& lines, const ShapedText& text, float width, float spacing) {
    const size_t count = lines.Lines.size();
    constexpr size_t MostLines = 4; // in longer texts a short last line doesn't matter
    if (count < 2 || count > MostLines || lines.SplitsWords) return;
    // Assumes that the text won't fit in the same number of lines at this width: with two lines in
    // a width of 10 it is 5, and 7.5 is tried first. Each step halves the interval, so six steps
    // get within 0.08 of the narrowest width.
    float tooNarrow = width * static_cast<float>(count - 1) / static_cast<float>(count);
    for (int step = 0; step < 6; ++step) {
        const float middle = (tooNarrow + width) / 2;
        TextLines narrower(text, middle, spacing, lines.TotalHeight);
        // Accepts a narrower width only if it costs no additional line, no split word and no
        // phrase. The last accepted lines are always the ones in use.
        if (narrower.Lines.size() == count && !narrower.SplitsWords && narrower.KeepsPhrases >= lines.KeepsPhrases) {
            lines = std::move(narrower);
            width = middle;
        } else {
            tooNarrow = middle;
        }
    }
}

} // namespace

// The results of the last build with the inputs they were made from. The first group belongs to
// the glyphs, the second to the lines and the mesh, which can be renewed without shaping again.
struct TextBlock::Built {
    // The text from which the glyphs were made.
    Text Source;
    Shared<Font> From;
    float FontSize = 0;
    bool HasTags = false;
    uint32_t FontChanges = 0;
    std::unique_ptr<ShapedText> Shapes;
    // The width without wrapping, in units of the font size.
    float NaturalWidth = 0;

    // The settings with which the lines were made.
    Values With;
    Rect Area;
    Color32 Tint;
    // False forces Build to renew lines and mesh even if all inputs are the same.
    bool IsCurrent = false;
    // The font size in use, which is below FontSize if the text had to shrink.
    float Size = 0;
    TextLines Lines;
    TextMesh Mesh;
    std::vector<const Material*> Materials;
};

TextBlock::TextBlock() : m_Built(std::make_unique<Built>()) {}
// Defined here because deleting Built requires its complete type.
TextBlock::~TextBlock() = default;

void TextBlock::SetText(Text text) { Set(m_Text, std::move(text)); }

void TextBlock::Shape() const {
    Built& built = *m_Built;
    // The font size counts as well, although glyphs are measured relative to it, because tags such
    // as <size=30> were converted with it.
    if (built.Shapes && built.FontChanges == Font::Changes() && built.From == m_Font && built.Source == m_Text &&
        built.FontSize == m_Values.FontSize && built.HasTags == m_Values.HasTags)
        return;
    StyledText text = ReadMarkup(m_Text, m_Values.HasTags, m_Values.FontSize);
    if (text.Units.size() > LongestText) {
        Log::Warning(Host().GetSceneObject()->Path().Str() + ": a text of " + std::to_string(text.Units.size()) +
                     " characters is cut off after " + std::to_string(LongestText));
        // Spans may now start behind the end of the text; ShapedText never reaches them.
        text.Units.resize(LongestText);
    }
    built.Shapes = std::make_unique<ShapedText>(std::move(text), m_Font ? *m_Font : *Font::Default());
    built.NaturalWidth = TextLines(*built.Shapes, Endless, 1).Width;
    built.Source = m_Text;
    // Stores the font as set, null included, and not the default that replaced it, as the next
    // comparison is with m_Font.
    built.From = m_Font;
    built.FontSize = m_Values.FontSize;
    built.HasTags = m_Values.HasTags;
    built.FontChanges = Font::Changes();
    // The lines and the mesh were made from the previous glyphs.
    built.IsCurrent = false;
}

Rect TextBlock::Area() const {
    const Ref<RectTransform> rect = Host().GetSceneObject()->GetRect();
    // An empty area has no width, so FitLines neither wraps nor shrinks the text.
    if (!rect) return {};
    const Vector4& margins = m_Values.Margins;
    const Rect whole = rect->GetRect();
    // The margins are left, top, right and bottom in x, y, z and w. A width of 100 with 10 on the
    // left and 20 on the right leaves 70.
    return {whole.x + margins.x, whole.y + margins.w, std::max(0.0f, whole.width - margins.x - margins.z),
            std::max(0.0f, whole.height - margins.y - margins.w)};
}

void TextBlock::Build() const {
    Shape();
    Built& built = *m_Built;
    const Rect area = Area();
    const Color32 tint = TextColor();
    if (built.IsCurrent && built.With == m_Values && built.Area == area && built.Tint == tint) return;
    // If only the position or the colour has changed, the lines remain and just the mesh is made
    // again. This must be found out before the stored values are replaced below.
    const bool isSameSize = built.IsCurrent && built.With == m_Values && built.Area.Size() == area.Size();
    if (!isSameSize) {
        FitLines(area.Size());
        // Needs the size that FitLines has just chosen, because lines are measured in units of it.
        if (m_Values.IsWrapping && m_Values.Align == TextAlign::Center && area.width > 0)
            Even(built.Lines, *built.Shapes, area.width / built.Size, m_Values.LineSpacing);
    }
    built.With = m_Values;
    built.Area = area;
    built.Tint = tint;
    // Set before the effects run: if one of them asks for the characters or corners, the nested
    // Build returns at once instead of starting over.
    built.IsCurrent = true;
    built.Mesh.Build(
        *built.Shapes, built.Lines,
        {area, built.Size, static_cast<float>(m_Values.Align) / 2, static_cast<float>(m_Values.Place) / 2, tint});
    ApplyEffects();
    OnBuilt();
}

void TextBlock::FitLines(Vector2 area) const {
    Built& built = *m_Built;
    // Without a width, the text isn't wrapped, instead of getting a line per letter.
    const bool isFree = area.x <= 0;
    // Makes the lines for this size and leaves them in Built, whether they fit or not. The factor
    // 1.001 allows for rounding, so that a text exactly as large as its area isn't wrapped or
    // shrunk.
    const auto fits = [&](float size) {
        built.Size = size;
        built.Lines = TextLines(*built.Shapes, m_Values.IsWrapping && !isFree ? area.x / size : Endless,
                                m_Values.LineSpacing, area.y * 1.001f / size);
        return isFree || (!built.Lines.SplitsWords && built.Lines.Width * size <= area.x * 1.001f &&
                          built.Lines.TotalHeight * size <= area.y * 1.001f);
    };
    const float largest = m_Values.FontSize, smallest = m_Values.SmallestSize;
    // Without a valid range for shrinking, the full size stays even if the text doesn't fit.
    if (fits(largest) || smallest <= 0 || smallest >= largest) return;
    // A text that fits at one size fits at all smaller ones, so a binary search works.
    int low = 0, high = static_cast<int>((largest - smallest) / SizeStep);
    while (low < high) {
        // Rounds up, because otherwise low would stay the same when high is just one above it, and
        // the loop wouldn't end.
        const int middle = (low + high + 1) / 2;
        if (fits(smallest + static_cast<float>(middle) * SizeStep)) low = middle;
        else high = middle - 1;
    }
    // The last try may have been a size that was too large, so the lines are made again for the
    // one found. If none fits, this is the smallest size.
    fits(smallest + static_cast<float>(low) * SizeStep);
}

void TextBlock::ApplyEffects() const {
    List<Ref<MeshEffect>> effects = Host().GetSceneObject()->GetComponents<MeshEffect>();
    effects.RemoveIf([](const Ref<MeshEffect>& effect) { return !effect.As<Component>()->IsOn(); });
    if (effects.IsEmpty()) return;
    // Two triangles for each quad, with the corners 0, 1, 2 and 2, 3, 0.
    TextMesh& mesh = m_Built->Mesh;
    List<Vertex> corners = mesh.Corners();
    List<Vertex> triangles = List<Vertex>::Empty();
    static constexpr int Corners[] = {0, 1, 2, 2, 3, 0};
    for (int quad = 0; quad < corners.Count(); quad += 4)
        for (const int corner : Corners) triangles.Add(corners[quad + corner]);
    const int count = triangles.Count();
    for (const Ref<MeshEffect>& effect : effects) {
        // An effect that throws is logged, and the next ones still run on the vertices as it left
        // them.
        try {
            effect->ModifyMesh(triangles);
        } catch (...) {
            Log::Error(Host().GetSceneObject()->Path().Str() +
                       ": an effect on the text fails: " + DescribeError(std::current_exception()));
        }
    }
    // If an effect has changed the number of vertices, they can't be matched to quads any more;
    // the results of all effects are dropped.
    if (triangles.Count() != count) return;
    for (int quad = 0; quad * 4 < corners.Count(); ++quad) {
        for (int corner = 0; corner < 3; ++corner) corners[quad * 4 + corner] = triangles[quad * 6 + corner];
        // Corner 3 is the fifth vertex of its quad. The repeated corners, the fourth and the
        // sixth, are ignored, so an effect has to move both copies alike.
        corners[quad * 4 + 3] = triangles[quad * 6 + 4];
    }
    mesh.SetCorners(std::move(corners));
}

float TextBlock::PreferredWidth() const {
    Shape();
    // Refers to the full font size, not the shrunk one: a natural width of 5 at size 20 with
    // margins of 4 on both sides gives 108.
    return m_Built->NaturalWidth * m_Values.FontSize + m_Values.Margins.x + m_Values.Margins.z;
}

float TextBlock::PreferredHeight(float width) const {
    Shape();
    const float inside = width - m_Values.Margins.x - m_Values.Margins.z;
    const bool isFree = !m_Values.IsWrapping || inside <= 0;
    // Uses lines of its own without a height limit, so asking for a height leaves the shown lines
    // and the mesh alone.
    const TextLines lines(*m_Built->Shapes, isFree ? Endless : inside / m_Values.FontSize, m_Values.LineSpacing,
                          Endless);
    return lines.TotalHeight * m_Values.FontSize + m_Values.Margins.y + m_Values.Margins.w;
}

float TextBlock::PreferredHeight() const {
    const Ref<RectTransform> rect = Host().GetSceneObject()->GetRect();
    return PreferredHeight(rect ? rect->Size().x : 0);
}

float TextBlock::ShownSize() const {
    Build();
    return m_Built->Size;
}

int TextBlock::LineCount() const {
    Build();
    return static_cast<int>(m_Built->Lines.Lines.size());
}

const List<TextCharacter>& TextBlock::Characters() const {
    Build();
    return m_Built->Mesh.Characters();
}

Text TextBlock::LinkAt(Vector2 place) const {
    const float size = ShownSize();
    for (const TextCharacter& character : Characters()) {
        // Covers the full line height and the advance of the character, not just its image, so
        // blanks within a link count too.
        const Rect area(character.Left, character.Baseline - size * TextLines::BelowBaseline,
                        character.Right - character.Left, size * TextLines::Height);
        if (character.Link >= 0 && area.Contains(place)) return m_Built->Shapes->Links()[character.Link];
    }
    return nullptr;
}

const List<Vertex>& TextBlock::Corners() const {
    Build();
    return m_Built->Mesh.Corners();
}

void TextBlock::SetCorners(List<Vertex> corners) {
    // Builds first, since a pending build would otherwise replace these corners later. They last
    // until the next time the mesh is made.
    Build();
    m_Built->Mesh.SetCorners(std::move(corners));
}

void TextBlock::Rebuild() {
    // Keeps the glyphs unless their inputs have changed; lines, mesh and effects are done again.
    m_Built->IsCurrent = false;
    Build();
}

Rect TextBlock::Extent() const {
    Build();
    const Rect& extent = m_Built->Mesh.Extent();
    // Widens the extent by a quarter of the font size on each side, which is 5 at size 20.
    const Vector2 around = Vector2::All(m_Built->Size / 4);
    return Rect::Between(extent.Min() - around, extent.Max() + around);
}

void TextBlock::DrawText(DrawList& list) {
    Built& built = *m_Built;
    // A mesh that lacks something is built again whenever it is drawn, until it is complete.
    built.IsCurrent &= built.Mesh.IsComplete();
    Build();
    built.Materials.clear();
    int last = 0;
    // Read only after Build, which may have replaced the shapes. The list goes up to the highest
    // material in use, gaps included, so that the number in a span is its index.
    for (const StyledText::Span& span : built.Shapes->Spans()) last = std::max<int>(last, span.Style.Material);
    for (int number = 0; number <= last; ++number) built.Materials.push_back(MaterialOf(number));
    built.Mesh.Draw(list, *built.Shapes, built.Materials);
}

} // namespace engine
