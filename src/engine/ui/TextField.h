#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Label;
class TextMarks;
struct KeyPress;

// A line of text that the player writes. It is open while it is the selected object: then it takes the keys.
class TextField : public Selectable, public DragHandler, public SelectHandler {
public:
    // Raised inside the setter too, and only when the text really changes. A filter may write the text back:
    //     m_Name->OnChanged.Append(this, [this](const Text& name) { m_Name->SetText(Cleaned(name)); });
    UiEvent<Text> OnChanged;
    // The player has pressed Enter or something else.
    UiEvent<Text> OnFinished;
    UiEvent<Text> OnEntered; // and it was Enter

    const Text& GetText() const { return m_Text; }
    void SetText(Text text);
    void SetTextQuietly(Text text);
    // How many characters it takes; 0 is no limit.
    void SetCharacterLimit(int limit) { m_CharacterLimit = limit; }
    // Whoever opens it can write something else at once: its text is marked.
    void SetMarksAll(bool marks) { m_MarksAll = marks; }
    bool IsOpen() const { return m_IsOpen; }

    Ref<Label> TextLabel() const;
    void SetTextLabel(Ref<Label> label);
    // Shows while there is no text.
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
    // Puts this in place of what is selected.
    void Write(const Text& more);
    void MoveCaret(int to, bool selects);
    // From one character to the next or to the one before.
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
    // In UTF-16 units, like the characters of the label. What lies between them is selected.
    int m_Caret = 0;
    int m_Anchor = 0;
    Text m_Composition; // shows at the caret
    Ref<TextMarks> m_Marks;
    uint64_t m_TabFrame = 0; // in which it was opened by a key that is none of its own
    float m_Shift = 0;       // of a text that is longer than the field
    bool m_MarksAll = false;
    bool m_IsSecret = false;   // a dot stands for each character, and nothing is copied
    bool m_KeepsMarks = false; // during the press that has opened it

    DESCRIBED(TextField);
};

} // namespace engine
