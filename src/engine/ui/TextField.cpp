/*
 * Edits one line of text with a caret, a selection and the text of an input method. Selecting the
 * field opens it; from then on OnUpdate passes keys to Take, which moves the caret or calls Write.
 * Changes of the text go through SetTextQuietly, which clamps the caret and anchor and calls Show
 * to refill the label, scroll it and wake the marks. Positions count UTF-16 units, while the
 * character limit in Write counts whole characters.
 */
#include "engine/ui/TextField.h"

#include "engine/fonts/TextMesh.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/TextMarks.h"

#include <climits>

namespace engine {

COMPONENT(TextField, BASE(Selectable), FIELD_AS(m_Text, "Text"), FIELD_AS(m_CharacterLimit, "CharacterLimit"),
          FIELD_AS(m_Label, "TextLabel"), FIELD_AS(m_Placeholder, "Placeholder"), FIELD_AS(m_MarksAll, "MarksAll"),
          FIELD_AS(m_IsSecret, "Secret"), FIELD(OnChanged), FIELD(OnFinished), FIELD(OnEntered));

namespace {

// The count is in UTF-16 units, and a dot is one unit itself, so caret positions fit the dots as
// well as the text.
Text Dots(int count) {
    std::string dots;
    for (int i = 0; i < count; ++i) dots += "•";
    return dots;
}

// The second half of a surrogate pair. The caret must not stand before it, or an edit would split
// the character.
bool IsLowHalf(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

} // namespace

Ref<Label> TextField::TextLabel() const { return m_Label; }
void TextField::SetTextLabel(Ref<Label> label) {
    m_Label = label;
    Show();
}
Ref<Graphic> TextField::Placeholder() const { return m_Placeholder; }
void TextField::SetPlaceholder(Ref<Graphic> placeholder) {
    m_Placeholder = placeholder;
    Show();
}

void TextField::SetText(Text text) {
    const Text before = m_Text;
    SetTextQuietly(std::move(text));
    if (m_Text != before) OnChanged(m_Text);
}

void TextField::SetTextQuietly(Text text) {
    m_Text = text.IsAbsent() ? "" : std::move(text);
    const int length = static_cast<int>(m_Text.Length16());
    // Keeps both positions within a shorter text: for "abc", a caret at 5 moves to 3.
    m_Caret = std::min(m_Caret, length);
    m_Anchor = std::min(m_Anchor, length);
    Show();
}

void TextField::Show() {
    if (m_Placeholder) m_Placeholder->SetEnabled(m_Text.IsEmpty() && m_Composition.IsEmpty());
    if (!m_Label) return;
    // Typed text must not be read as tags, and KeepCaretInSight scrolls only sideways, so the text
    // stays on one line.
    m_Label->SetTags(false);
    m_Label->SetWrapping(false);
    const Text whole =
        m_Composition.IsEmpty() ? m_Text : m_Text.Slice16(0, m_Caret) + m_Composition + m_Text.Slice16(m_Caret);
    m_Label->SetText(m_IsSecret ? Dots(whole.Length16()) : whole);
    KeepCaretInSight();
    if (m_Marks) m_Marks->Wake();
}

void TextField::KeepCaretInSight() {
    RectTransform& rect = *m_Label->GetTransform()->AsRect();
    const Rect area = rect.GetRect();
    // A closed field uses the left edge, which brings the shift back to 0 and shows the start of
    // the text.
    const float caret = m_IsOpen ? PlaceOf(m_Caret) : area.x;
    const float hidden = PlaceOf(m_Label->Characters().Count()) - area.Max().x;
    // The clamp shifts the text just far enough to show the caret, and the outer limits prevent a
    // gap at either end. In an area from 0 to 100, with the caret at 130 and the text ending at
    // 150, a shift of 0 becomes 30.
    const float shift = std::max(0.0f, std::min(hidden, std::clamp(m_Shift, caret - area.Max().x, caret - area.x)));
    // Applies only the difference, so the label keeps the offset it was given.
    rect.SetAnchoredPosition(rect.AnchoredPosition() - Vector2(shift - m_Shift, 0));
    m_Shift = shift;
}

float TextField::PlaceOf(int unit) const {
    const List<TextCharacter>& characters = m_Label->Characters();
    if (unit < characters.Count()) return characters[unit].Left;
    if (!characters.IsEmpty()) return characters.Last().Right;
    // The caret is shown before the placeholder text, not within it.
    const Ref<Label> hint = m_Placeholder ? m_Placeholder.As<Label>() : nullptr;
    if (hint && hint->IsEnabled() && !hint->Characters().IsEmpty()) return hint->Characters()[0].Left;
    const Rect area = m_Label->GetTransform()->AsRect()->GetRect();
    return m_Label->Align() == TextAlign::Left     ? area.x
           : m_Label->Align() == TextAlign::Center ? area.Center().x
                                                   : area.Max().x;
}

int TextField::UnitAt(const PointerEvent& event) const {
    const float at = event.PositionIn(m_Label->GetTransform()).x;
    const List<TextCharacter>& characters = m_Label->Characters();
    int unit = 0;
    while (unit < characters.Count() && at > (characters[unit].Left + characters[unit].Right) / 2) ++unit;
    // Stepping on and back keeps the start of a character, but moves a position within a surrogate
    // pair to the start of the pair.
    return unit < characters.Count() ? Step(Step(unit, 1), -1) : unit;
}

int TextField::Step(int from, int way) const {
    const std::u16string units = m_Text.Units();
    const int end = static_cast<int>(units.size());
    // The loop below passes over low halves: with a pair at 1 and 2, a step to the right from 1
    // tries 2 and ends at 3.
    int to = std::clamp(from + way, 0, end);
    while (to > 0 && to < end && IsLowHalf(units[static_cast<size_t>(to)])) to += way;
    return to;
}

void TextField::OnPointerDown(PointerEvent& event) {
    // Read first, because the base class selects the field, which can open it.
    const bool wasOpen = m_IsOpen;
    Selectable::OnPointerDown(event);
    // With m_MarksAll, the press that opens the field leaves the whole text selected, even if the
    // finger moves. The next press sets the caret.
    m_KeepsMarks = m_MarksAll && !wasOpen;
    if (m_IsOpen && m_Label && !m_KeepsMarks) MoveCaret(UnitAt(event), false);
}
void TextField::OnDrag(PointerEvent& event) {
    if (m_IsOpen && m_Label && !m_KeepsMarks) MoveCaret(UnitAt(event), true);
}

void TextField::MoveCaret(int to, bool selects) {
    m_Caret = to;
    if (!selects) m_Anchor = to;
    if (m_Label) KeepCaretInSight();
    if (m_Marks) m_Marks->Wake();
}

void TextField::OnSelect() {
    if (!CanInteract()) return;
    m_IsOpen = true;
    if (m_Label && !m_Marks) {
        const Ref<SceneObject> marks = SceneObject::CreateRect("Marks", m_Label->GetTransform());
        // The same pivot and stretched anchors give the marks the label's coordinates, so results
        // of PlaceOf can be drawn as they are. As a child of the label, they scroll with it.
        marks->GetRect()->SetPivot(m_Label->GetTransform()->AsRect()->Pivot());
        marks->GetRect()->SetAnchorMin({0, 0});
        marks->GetRect()->SetAnchorMax({1, 1});
        marks->GetRect()->SetSizeDelta({0, 0});
        m_Marks = marks->AddComponent<TextMarks>();
        m_Marks->SetTakesTaps(false);
        m_Marks->SetField(this);
    }
    MoveCaret(static_cast<int>(m_Text.Length16()), false);
    if (m_MarksAll) m_Anchor = 0;
}

void TextField::OnDeselect() {
    // A field that didn't open, or is closed already, raises no OnFinished.
    if (!std::exchange(m_IsOpen, false)) return;
    Input::SetTextArea({});
    m_Composition = nullptr;
    Show();
    OnFinished(m_Text);
}

void TextField::OnEnable() {
    Selectable::OnEnable();
    Show();
}
void TextField::OnDisable() {
    Selectable::OnDisable();
    if (m_IsOpen) Pointers::Select(nullptr);
}

void TextField::OnUpdate() {
    if (!m_IsOpen) return;
    const Rect area = GetTransform()->AsRect()->GetRect();
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (canvas)
        Input::SetTextArea(Rect::Between(canvas->ToScreen(GetTransform()->ToWorld(area.Min())),
                                         canvas->ToScreen(GetTransform()->ToWorld(area.Max()))));
    // A key can close the field, so this is tested before each one. The frame test keeps a Tab
    // that brought the focus here from moving it on again.
    for (const KeyPress& key : Input::Keys())
        if (m_IsOpen && m_TabFrame != Time::FrameCount()) Take(key);
    if (Input::Composition() == m_Composition) return;
    if (m_Anchor != m_Caret) Write("");
    m_Composition = Input::Composition();
    Show();
}

void TextField::Take(const KeyPress& key) {
    const int first = std::min(m_Caret, m_Anchor), last = std::max(m_Caret, m_Anchor);
    const bool isSelecting = first != last;
    const auto copy = [&] {
        if (!m_IsSecret) Desktop::Get().SetClipboard(m_Text.Slice16(first, last - first));
    };
    switch (key.Pressed) {
        case Key::Text: return Write(key.Typed);
        case Key::Paste: return Write(Desktop::Get().Clipboard());
        case Key::Copy: return isSelecting ? copy() : void();
        case Key::Cut:
            if (isSelecting) copy();
            return Write("");
        case Key::Backspace:
        case Key::Delete:
            // Selects the neighbouring character, which Write then removes. At either end of the
            // text, Step stays put and nothing is removed.
            if (!isSelecting) m_Anchor = Step(m_Caret, key.Pressed == Key::Delete ? 1 : -1);
            return Write("");
        // Without Shift, a selection from 2 to 5 collapses to 2 here, and to 5 for Right.
        case Key::Left: return MoveCaret(isSelecting && !key.WithShift ? first : Step(m_Caret, -1), key.WithShift);
        case Key::Right: return MoveCaret(isSelecting && !key.WithShift ? last : Step(m_Caret, 1), key.WithShift);
        case Key::Home: return MoveCaret(0, key.WithShift);
        case Key::End: return MoveCaret(static_cast<int>(m_Text.Length16()), key.WithShift);
        case Key::SelectAll: m_Anchor = 0; return MoveCaret(static_cast<int>(m_Text.Length16()), true);
        case Key::Tab: return GoToNeighbour(key.WithShift ? -1 : 1);
        case Key::Enter:
            if (!m_Composition.IsEmpty()) return; // the key only ends the composition
            // Comes before OnEntered, so that it can't undo a selection made by a handler.
            Pointers::Select(nullptr);
            return OnEntered(m_Text);
        case Key::Back: return Pointers::Select(nullptr);
        case Key::Up:
        case Key::Down:
        case Key::ZoomIn:
        case Key::ZoomOut: return;
    }
}

// Moves the focus to the next field that the player could press. After the last one follows the first.
void TextField::GoToNeighbour(int way) {
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!canvas) return;
    List<Ref<TextField>> fields;
    for (const Ref<TextField>& field : canvas->GetSceneObject()->GetComponents<TextField>(Search::Below)) {
        const Ref<RectTransform> place = field->GetSceneObject()->GetRect();
        // Leaves out fields whose centre is covered by something else. This field is added without
        // the tests, so that IndexOf can find it.
        const Ref<Graphic> hit = Canvas::Hit(canvas->ToScreen(place->ToWorld(place->GetRect().Center())));
        if (field == this || (field->CanInteract() && hit && hit->GetTransform()->IsChildOf(*place))) fields.Add(field);
    }
    const int count = fields.Count();
    // Adding the count keeps the index from being negative: from 0 of 3, a step back gives (0 - 1
    // + 3) % 3 = 2.
    const Ref<TextField> next = fields[(fields.IndexOf(this) + way + count) % count];
    next->m_TabFrame = Time::FrameCount();
    Pointers::Select(next->GetSceneObject());
}

void TextField::Write(const Text& more) {
    const int first = std::min(m_Caret, m_Anchor);
    const Text before = m_Text.Slice16(0, first), after = m_Text.Slice16(std::max(m_Caret, m_Anchor));
    // Counts characters, not bytes, without line ends and other control characters.
    const auto count = [](std::string_view text) {
        return std::count_if(text.begin(), text.end(), [](char byte) { return (byte & 0xC0) != 0x80; });
    };
    std::string written;
    // The selection is replaced and takes no room: with a limit of 10, 4 characters before and 3
    // after, 3 can be added.
    long long room = m_CharacterLimit > 0 ? m_CharacterLimit - count(before) - count(after) : INT_MAX;
    for (const char byte : more.View()) {
        if (static_cast<unsigned char>(byte) < 0x20 || byte == 0x7F) continue;
        // Tested only at the first byte of a character, so a longer one isn't cut in the middle.
        if ((byte & 0xC0) != 0x80 && room-- <= 0) break;
        written += byte;
    }
    // Set before SetText, since that redraws with the caret, and a handler of OnChanged may
    // replace the text.
    m_Caret = m_Anchor = first + static_cast<int>(Text(written).Length16());
    SetText(before + Text(written) + after);
}

} // namespace engine
