#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Label;
class TextMarks;
struct KeyPress;

// A single-line text field. While it is selected, it has the focus and receives the keys.
class TextField : public Selectable, public DragHandler, public SelectHandler {
public:
    // Raised inside the setter, too, but only if the text really changes. A handler may change the text:
    //     m_Name->OnChanged.Append(this, [this](const Text& name) { m_Name->SetText(Cleaned(name)); });
    UiEvent<Text> OnChanged;
    // Raised when the field loses the focus, such as with Enter, by a tap elsewhere, or when it is disabled.
    UiEvent<Text> OnFinished;
    UiEvent<Text> OnEntered; // raised only for Enter

    const Text& GetText() const { return m_Text; }
    void SetText(Text text);
    void SetTextQuietly(Text text);
    // The maximum number of characters that the player can enter; 0 for no limit.
    void SetCharacterLimit(int limit) { m_CharacterLimit = limit; }
    // If true, the whole text is selected when the field gets the focus, so that typing replaces it.
    void SetMarksAll(bool marks) { m_MarksAll = marks; }
    bool IsOpen() const { return m_IsOpen; }

    Ref<Label> TextLabel() const;
    void SetTextLabel(Ref<Label> label);
    // Visible while the field is empty.
    Ref<Graphic> Placeholder() const;
    void SetPlaceholder(Ref<Graphic> placeholder);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    friend class TextMarks;

    void Take(const KeyPress& key);
    void GoToNeighbour(int way);
    // Replaces the selection by this text.
    void Write(const Text& more);
    void MoveCaret(int to, bool selects);
    // Returns the position of the next or previous character.
    int Step(int from, int way) const;
    int UnitAt(const PointerEvent& event) const;
    float PlaceOf(int unit) const;
    void Show();
    void KeepCaretInSight();

    Text m_Text = "";
    int32_t m_CharacterLimit = 0;
    Ref<Label> m_Label;
    Ref<Graphic> m_Placeholder;

    bool m_IsOpen = false;
    // Positions in UTF-16 units, like the characters of the label. The text between them is selected.
    int m_Caret = 0;
    int m_Anchor = 0;
    Text m_Composition; // text of an input method, shown at the caret
    Ref<TextMarks> m_Marks;
    uint64_t m_TabFrame = 0; // the frame in which the Tab key gave the focus to this field
    float m_Shift = 0;       // how far a text is scrolled that is longer than the field
    bool m_MarksAll = false;
    bool m_IsSecret = false;   // shows dots, and copies nothing
    bool m_KeepsMarks = false; // keeps the selection during the press that gave the field its focus

    DESCRIBED(TextField);
};

} // namespace engine
