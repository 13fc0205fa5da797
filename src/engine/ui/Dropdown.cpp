/*
 * Lets the user pick one of several texts from a list that opens above everything else. Open puts
 * an invisible cover over the root canvas and fills the list with copies of the item template; a
 * click on an item closes the list and sets the value, a click on the cover only closes it. All
 * changes of the value pass through SetValueQuietly, which keeps it in range and updates the
 * caption.
 */
#include "engine/ui/Dropdown.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropdownItem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowLayoutGroup.h"
#include "engine/ui/SizeFitter.h"

namespace engine {

COMPONENT(Dropdown, BASE(Selectable), FIELD_AS(m_Options, "Options"), FIELD_AS(m_Value, "Value"),
          FIELD_AS(m_Caption, "Caption"), FIELD_AS(m_List, "List"), FIELD_AS(m_ItemTemplate, "ItemTemplate"),
          FIELD(OnChanged));

namespace {

// Above everything that screens and dialogs put in front of others.
constexpr int ListOrder = 30000;

void BringToFront(Ref<SceneObject> object, int order) {
    Ref<Canvas> canvas = object->GetComponent<Canvas>();
    if (!canvas) canvas = object->AddComponent<Canvas>();
    // Without an order of its own, an inner canvas follows the outer one and its sorting order has
    // no effect.
    canvas->SetOwnOrder(true);
    canvas->SetSortingOrder(order);
}

// Arranges the items in a column, whatever layout their parent has.
void StackChildren(Ref<SceneObject> holder) {
    // A holder that already has a layout keeps it.
    if (holder->GetComponent<LayoutController>()) return;
    holder->AddComponent<VerticalLayoutGroup>()->SetExpands(true, false);
    holder->AddComponent<SizeFitter>()->SetFits(false, true);
}

} // namespace

void Dropdown::SetOptions(List<Text> options) {
    m_Options = std::move(options);
    // Brings the value into the new range without raising OnChanged: value 4 becomes 2 if three
    // options are left.
    SetValueQuietly(m_Value);
}

void Dropdown::SetValue(int value) {
    const int before = m_Value;
    SetValueQuietly(value);
    // Compares the value after clamping, so setting 9 while the last of three options is chosen
    // raises nothing.
    if (m_Value != before) OnChanged(m_Value);
}

void Dropdown::SetValueQuietly(int value) {
    // Without options the value is 0, which is no valid index then; ShowCaption checks for this.
    m_Value = std::clamp(value, 0, std::max(0, m_Options.Count() - 1));
    ShowCaption();
}

void Dropdown::ShowCaption() {
    if (m_Caption) m_Caption->SetText(m_Options.IsEmpty() ? "" : m_Options[m_Value]);
}

Ref<Label> Dropdown::Caption() const { return m_Caption; }
void Dropdown::SetCaption(Ref<Label> caption) {
    m_Caption = caption;
    ShowCaption();
}

void Dropdown::SetList(Ref<SceneObject> list, Ref<DropdownItem> itemTemplate) {
    m_List = list;
    m_ItemTemplate = itemTemplate;
    list->SetActive(false);
}

Ref<DropdownItem> Dropdown::CreateItem(Ref<DropdownItem> itemTemplate) {
    // The copy gets the template's parent, so it lands in the column that StackChildren arranges.
    return Instantiate(itemTemplate, itemTemplate->GetTransform()->Parent());
}

void Dropdown::Open() {
    if (IsOpen() || !m_List || !m_ItemTemplate) return;
    const Ref<Canvas> root = GetSceneObject()->GetComponent<Canvas>(Search::Above)->Root();
    m_Cover = SceneObject::CreateRect("DropdownCover", root->GetTransform());
    m_Cover->SetLayer(GetSceneObject()->Layer());
    m_Cover->GetRect()->SetSize(root->GetTransform()->AsRect()->Size());
    m_Cover->AddComponent<Image>()->SetColor(Color::Clear);
    // Catches clicks beside the list. The list is one order higher, so its items stay within
    // reach.
    m_Cover->AddComponent<Button>()->OnClick.Append(this, &Dropdown::Close);
    BringToFront(m_Cover, ListOrder);
    BringToFront(m_List, ListOrder + 1);

    // The template only serves as a pattern and stays hidden; each copy is activated on its own
    // below.
    m_ItemTemplate->GetSceneObject()->SetActive(false);
    StackChildren(m_ItemTemplate->GetTransform()->Parent()->GetSceneObject());
    m_List->SetActive(true);
    for (int i = 0; i < m_Options.Count(); ++i) {
        const Ref<DropdownItem> item = m_Items.Add(CreateItem(m_ItemTemplate));
        item->GetSceneObject()->SetName(m_Options[i]);
        item->GetSceneObject()->SetActive(true);
        if (item->TextLabel()) item->TextLabel()->SetText(m_Options[i]);
        if (item->Mark()) item->Mark()->SetEnabled(i == m_Value);
        item->OnClick.Append(this, [this, i] {
            // Closes first, so that handlers of OnChanged find the list closed.
            Close();
            SetValue(i);
        });
    }
}

void Dropdown::Close() {
    if (!IsOpen()) return;
    // The members are emptied before their objects are destroyed, so no later code finds the old
    // references in them.
    Destroy(std::exchange(m_Cover, nullptr));
    // An item may already be gone, for example together with the list.
    for (const Ref<DropdownItem>& item : std::exchange(m_Items, {}))
        if (item) Destroy(item->GetSceneObject());
    if (m_List) m_List->SetActive(false);
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (CanInteract()) Open();
}

void Dropdown::OnEnable() {
    Selectable::OnEnable();
    ShowCaption();
}
void Dropdown::OnDisable() {
    Selectable::OnDisable();
    // The cover lies below the root canvas and not below this object, so it wouldn't disappear
    // along with the dropdown.
    Close();
}

} // namespace engine
