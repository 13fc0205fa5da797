#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class DropdownItem;
class Label;

// Shows the chosen one of several texts, and opens a list of all when it is pressed. The list is an inactive object
// with one item, which is the template of the others.
class Dropdown : public Selectable, public ClickHandler {
public:
    // Raised inside the setter, and only if the value really changes, with the index of the chosen text.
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
    // Creates an item, which has no text yet.
    virtual Ref<DropdownItem> CreateItem(Ref<DropdownItem> itemTemplate);

private:
    void ShowCaption();

    List<Text> m_Options = List<Text>::Empty();
    int32_t m_Value = 0;
    Ref<Label> m_Caption;
    Ref<SceneObject> m_List;
    Ref<DropdownItem> m_ItemTemplate;
    List<Ref<DropdownItem>> m_Items;
    Ref<SceneObject> m_Cover; // covers the screen to close the list when the player taps beside it

    DESCRIBED(Dropdown);
};

} // namespace engine
