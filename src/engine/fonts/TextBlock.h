#pragma once

#include "engine/async/Callback.h"
#include "engine/describe/Describe.h"
#include "engine/values/Color.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace engine {

class Component;
class DrawList;
class Font;
class Material;
struct TextCharacter;
struct Vertex;

ENUM(TextAlign, uint8_t, Left, Center, Right);
ENUM(TextPlace, uint8_t, Top, Middle, Bottom);

// The common part of labels on a canvas and texts in the scene: a text that is laid out in its object's rectangle.
class TextBlock {
public:
    const Text& GetText() const { return m_Text; }
    void SetText(Text text);
    // Whether tags such as <b> and <color=#FF8000> are interpreted. Set it to false for names and other texts written
    // by players.
    bool HasTags() const { return m_Values.HasTags; }
    void SetTags(bool on) { Set(m_Values.HasTags, on); }

    // null means the engine's default font.
    const Shared<Font>& GetFont() const { return m_Font; }
    void SetFont(Shared<Font> font) { Set(m_Font, std::move(font)); }
    float FontSize() const { return m_Values.FontSize; }
    void SetFontSize(float size) { Set(m_Values.FontSize, size); }
    // A text that doesn't fit its area is reduced to this size at most. 0 disables that.
    float SmallestSize() const { return m_Values.SmallestSize; }
    void SetSmallestSize(float size) { Set(m_Values.SmallestSize, size); }

    // Whether lines are wrapped at the edge of the area.
    bool IsWrapping() const { return m_Values.IsWrapping; }
    void SetWrapping(bool on) { Set(m_Values.IsWrapping, on); }
    TextAlign Align() const { return m_Values.Align; }
    void SetAlign(TextAlign align) { Set(m_Values.Align, align); }
    TextPlace Place() const { return m_Values.Place; }
    void SetPlace(TextPlace place) { Set(m_Values.Place, place); }
    // The margins on the left, top, right and bottom.
    const Vector4& Margins() const { return m_Values.Margins; }
    void SetMargins(Vector4 margins) { Set(m_Values.Margins, margins); }
    // The line spacing; 1 is normal.
    float LineSpacing() const { return m_Values.LineSpacing; }
    void SetLineSpacing(float spacing) { Set(m_Values.LineSpacing, spacing); }

    // The size that the text needs at its full font size, including the margins: on one line, or wrapped at a given
    // width.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    float PreferredHeight() const; // for the current width
    // The font size that is actually used, and the number of lines.
    float ShownSize() const;
    int LineCount() const;

    // The places of the characters in the rectangle's coordinates, by UTF-16 code unit. Tags are omitted.
    const List<TextCharacter>& Characters() const;
    // Returns the id of the link at this point of the rectangle, or an empty text.
    Text LinkAt(Vector2 place) const;

    // For effects that move single characters. Each has four corners: upper left, upper right, lower right, lower left.
    // Changes last until the text is rebuilt, after any change or a call of Rebuild; OnBuilt reports that.
    //     List<Vertex> corners = m_Label->Corners();
    //     for (int i = 0; i < 4; ++i) corners[character * 4 + i].Position.y += 5;
    //     m_Label->SetCorners(corners);
    const List<Vertex>& Corners() const;
    void SetCorners(List<Vertex> corners);
    void Rebuild();
    Callback<> OnBuilt;

protected:
    TextBlock();
    ~TextBlock();

    // The component that shows the text.
    virtual const Component& Host() const = 0;
    virtual Color TextColor() const = 0;
    virtual const Material* MaterialOf(int number) const = 0;
    // Called when something that affects the preferred size has changed.
    virtual void SizeChanged() {}

    void DrawText(DrawList& list);
    // The rectangle that contains all of the text, including outlines and shadows.
    Rect Extent() const;

private:
    struct Values {
        float FontSize = 36;
        float SmallestSize = 0;
        float LineSpacing = 1;
        Vector4 Margins;
        bool HasTags = true;
        bool IsWrapping = true;
        TextAlign Align = TextAlign::Left;
        TextPlace Place = TextPlace::Top;

        friend bool operator==(const Values&, const Values&) = default;
    };
    struct Built;

    template <class T>
    void Set(T& value, T to) {
        if (value == to) return;
        value = std::move(to);
        SizeChanged();
    }
    // Each of these updates what it needs. Animations and templates change values without notice, so the values are
    // compared.
    void Shape() const;
    void Build() const;
    void FitLines(Vector2 area) const;
    void ApplyEffects() const;
    Rect Area() const;

    Text m_Text;
    Shared<Font> m_Font;
    Values m_Values;
    std::unique_ptr<Built> m_Built;

    DESCRIBED(TextBlock);
};

} // namespace engine
