/*
 * Builds a dropdown with three cities by hand and plays it through presses. The fixture makes the
 * frame, the list, a template item with label and mark, and the caption, then records in Told what
 * OnChanged reports. The tests press objects by name and compare the value, the caption and the
 * open state with that record.
 */
#include "engine/ui/Dropdown.h"

#include "engine/ui/DropdownItem.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

struct CityList : Dropdown {
    // The base class makes the item first, so that the notice has a parent to hang from.
    Ref<DropdownItem> CreateItem(Ref<DropdownItem> itemTemplate) override {
        const Ref<DropdownItem> item = Dropdown::CreateItem(itemTemplate);
        SceneObject::CreateRect("Notice", item->GetTransform());
        return item;
    }
};

struct DropdownTest : UiTest {
    DropdownTest() {
        const Ref<SceneObject> list = Box("list", Frame, {0, -150}, {200, 200});
        const Ref<DropdownItem> item = Box("item", list, {}, {200, 40})->AddComponent<DropdownItem>();
        item->SetTextLabel(SceneObject::CreateRect("text", item->GetTransform())->AddComponent<Label>());
        item->SetMark(Box("mark", item->GetSceneObject())->GetComponent<Image>());
        Cities->SetList(list, item);
        Cities->SetCaption(SceneObject::CreateRect("caption", Frame->GetTransform())->AddComponent<Label>());
        Cities->SetOptions({"Harbour", "Hills", "Lake"});
        Cities->OnChanged.Append(Cities, [this](int value) { Told.Add(value); });
    }

    // Members are initialised in this order and before the constructor's body, so Frame must stay
    // above Cities.
    Ref<SceneObject> Frame = Box("cities", Screen, {}, {200, 50});
    Ref<CityList> Cities = Frame->AddComponent<CityList>();
    List<int> Told;
};

TEST_F(DropdownTest, ThePlayerChoosesFromTheList) {
    Press("cities");
    Frames();
    EXPECT_TRUE(FindObject<DropdownItem>("Harbour")->Mark()->IsEnabled());
    EXPECT_FALSE(FindObject<DropdownItem>("Lake")->Mark()->IsEnabled());
    EXPECT_TRUE(FindObject("Lake/Notice")) << "derived classes add to the items";
    Press("Lake");
    EXPECT_EQ(Told, List<int>({2}));
    EXPECT_EQ(Cities->Caption()->GetText(), "Lake");
    EXPECT_FALSE(Cities->IsOpen());
    Press("cities");
    Press("Lake");
    EXPECT_EQ(Told, List<int>({2})) << "it was chosen already";
}

TEST_F(DropdownTest, ATapBesideTheListClosesIt) {
    // At x = 600 the button lies beside the list, which is 200 wide, so it is the cover that
    // blocks it.
    Box("button", Screen, {600, 0});
    Press("cities");
    EXPECT_THROW(Press("button"), Error) << "the open list keeps it covered";
    Press("DropdownCover");
    EXPECT_FALSE(Cities->IsOpen());
    Press("button");
    EXPECT_EQ(Told.Count(), 0);
}

TEST_F(DropdownTest, TheValueStaysWithinTheOptions) {
    Cities->SetValue(9);
    // Three options end at index 2, so 9 is cut down to 2.
    EXPECT_EQ(Cities->Value(), 2);
    Cities->SetOptions({"Hills"});
    EXPECT_EQ(Cities->Caption()->GetText(), "Hills");
    Cities->SetOptions({});
    EXPECT_EQ(Cities->Caption()->GetText(), "");
}

} // namespace
} // namespace engine
