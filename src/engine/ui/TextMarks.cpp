/*
 * Draws the selection and the blinking caret of an open TextField, in the coordinates of its
 * label. The field calls Wake when its text or caret is updated, and Draw reads the field's
 * positions and asks its PlaceOf where they lie.
 */
#include "engine/ui/TextMarks.h"

#include "engine/draw/DrawList.h"
#include "engine/fonts/TextMesh.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"

namespace engine {

namespace {

constexpr double BlinkSeconds = 1;
constexpr Color SelectionColor{0.3f, 0.6f, 1, 0.35f};

} // namespace

void TextMarks::SetField(Ref<TextField> field) { m_Field = field; }
void TextMarks::Wake() { m_Woken = Time::UnscaledSeconds(); }

void TextMarks::Draw(DrawList& list) {
    if (!m_Field || !m_Field->m_IsOpen) return;
    const Label& label = *m_Field->m_Label;
    const float size = label.ShownSize(), height = size * 1.2f;
    const List<TextCharacter>& characters = label.Characters();
    // Without characters there is no baseline, so the bar is centred on the label. Otherwise, at a
    // size of 40, it reaches from 10 below the baseline to 38 above.
    const float bottom = characters.IsEmpty() ? -height / 2 + label.GetTransform()->AsRect()->GetRect().Center().y
                                              : characters.First().Baseline - size * 0.25f;
    const auto add = [&](float from, float to, const Color& color) {
        list.AddRect({}, {from, bottom, to - from, height}, {0, 0, 1, 1}, color);
    };
    // The caret stands behind the composition, which the field inserts into the label at m_Caret.
    const float caret = m_Field->PlaceOf(m_Field->m_Caret + static_cast<int>(m_Field->m_Composition.Length16()));
    if (m_Field->m_Anchor != m_Field->m_Caret) {
        const float other = m_Field->PlaceOf(m_Field->m_Anchor);
        add(std::min(caret, other), std::max(caret, other), SelectionColor);
    }
    const float width = size / 16;
    // Lit for the first half second after Wake, so the caret stays visible while it is being
    // moved.
    const bool isLit = std::fmod(Time::UnscaledSeconds() - m_Woken, BlinkSeconds) < BlinkSeconds / 2;
    if (isLit) add(caret - width / 2, caret + width / 2, label.GetColor());
}

} // namespace engine
