#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class DropdownItem;
class Label;

// Shows the chosen one of several texts, and on a press the list of all. The list is an object that is not active, with
// one item in it from which the others are made.
class Dropdown : public Selectable, public ClickHandler {
public:
    // Raised inside the setter, and only when the value really changes; with the number of the chosen text.
    UiEvent<int> OnChanged;

    const List<Text>& Options() const { return m_Options; }
    void SetOptions(List<Text> options);
    int Value() const { return m_Value; }
    void SetValue(int value);
    void SetValueQuietly(int value);

    Ref<Label> Caption() const;
    void SetCaption(Ref<Label> caption);
    void SetList(Ref<SceneObject> list, Ref<DropdownItem> itemTemplate);

    bool IsOpen() const { return static_cast<bool>(m_Cover); }
    void Open();
    void Close();

    void OnPointerClick(PointerEvent& event) override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    // The item has no text yet.
    virtual Ref<DropdownItem> CreateItem(Ref<DropdownItem> itemTemplate);

private:
    void ShowCaption();

    List<Text> m_Options = List<Text>::Empty();
    int32_t m_Value = 0;
    Ref<Label> m_Caption;
    Ref<SceneObject> m_List;
    Ref<DropdownItem> m_ItemTemplate;
    List<Ref<DropdownItem>> m_Items;
    Ref<SceneObject> m_Cover; // takes the taps beside the open list

    DESCRIBED(Dropdown);
};

} // namespace engine
