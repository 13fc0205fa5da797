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

// A text in lines within its object's rectangle: what labels on a canvas and texts in the scene have in common.
class TextBlock {
public:
    const Text& GetText() const { return m_Text; }
    void SetText(Text text);
    // Whether tags like <b> and <color=#FF8000> change the look. Without, they show as they are: take that for names
    // and other texts that players wrote.
    bool HasTags() const { return m_Values.HasTags; }
    void SetTags(bool on) { Set(m_Values.HasTags, on); }

    // None stands for the engine's own font.
    const Shared<Font>& GetFont() const { return m_Font; }
    void SetFont(Shared<Font> font) { Set(m_Font, std::move(font)); }
    float FontSize() const { return m_Values.FontSize; }
    void SetFontSize(float size) { Set(m_Values.FontSize, size); }
    // A text that does not fit its area becomes smaller, down to this size. 0 keeps every text at its size.
    float SmallestSize() const { return m_Values.SmallestSize; }
    void SetSmallestSize(float size) { Set(m_Values.SmallestSize, size); }

    // Whether lines end at the area's edge.
    bool IsWrapping() const { return m_Values.IsWrapping; }
    void SetWrapping(bool on) { Set(m_Values.IsWrapping, on); }
    TextAlign Align() const { return m_Values.Align; }
    void SetAlign(TextAlign align) { Set(m_Values.Align, align); }
    TextPlace Place() const { return m_Values.Place; }
    void SetPlace(TextPlace place) { Set(m_Values.Place, place); }
    // What stays free at the left, upper, right and lower edge.
    const Vector4& Margins() const { return m_Values.Margins; }
    void SetMargins(Vector4 margins) { Set(m_Values.Margins, margins); }
    // The distance of the lines; 1 is the usual one.
    float LineSpacing() const { return m_Values.LineSpacing; }
    void SetLineSpacing(float spacing) { Set(m_Values.LineSpacing, spacing); }

    // The room that it takes at its full size, with the margins: without wrapping, and in lines of that width.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    float PreferredHeight() const; // in the present width
    // The size that it shows in, and the number of its lines.
    float ShownSize() const;
    int LineCount() const;

    // Where its characters lie, tags left out, by the UTF-16 units of the text. In the coordinates of the rectangle.
    const List<TextCharacter>& Characters() const;
    // The id of the link at that place of the rectangle, or none.
    Text LinkAt(Vector2 place) const;

    // For effects that move single characters. Each has four corners: upper left, upper right, lower right, lower left.
    // What is set shows until the text is built anew, after any change or Rebuild; OnBuilt tells of it.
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

    // Of the component that shows the text.
    virtual const Component& Host() const = 0;
    virtual Color TextColor() const = 0;
    virtual const Material* MaterialOf(int number) const = 0;
    // Something that decides on its size has another value.
    virtual void SizeChanged() {}

    void DrawText(DrawList& list);
    // The rectangle in which all of it shows, outlines and shadows included.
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
    // Each brings what it needs up to date. Clips and content write the values without a word, so they are compared.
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
