/*
 * Checks which rows a scrolling list shows, where they stand and how often cells are drawn. Make
 * builds a canvas with a view, a content object and an inactive template cell, adds numbered rows
 * and fills the list. Shown then turns the cells below the view into text, and ScrollTo moves the
 * content by hand. View refers to the list made last, so a second Make in the same test redirects
 * both helpers.
 */
#include "core/Prelude.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/TreeContent.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/TableViewController.h"

#include <map>

namespace {

struct TestRow {
    int32_t Number = 0;
    bool IsSelect = false, IsUpdate = false;
};

// Remembers its row for Shown and counts the drawings. The counter is shared by the cells of every
// test and is never reset by itself, so a test sets it to 0 before it counts.
struct TestCell : TableViewCellBase<TestRow> {
    void UpdateItemData(const Shared<TestRow>& row) override {
        Shown = row;
        ++s_Drawn;
    }
    Shared<TestRow> Shown;
    static inline int s_Drawn = 0;
    DESCRIBED(TestCell);
};
COMPONENT(TestCell);

// A list whose rows can have different sizes.
template <class Base>
struct TestList : Base {
    // Odd rows are higher by Uneven. With cells of 100 and an Uneven of 2000, row 1 is 2100 high
    // while rows 0 and 2 stay at 100.
    Vector2 CellSizeAtIndex(int32_t row) const override {
        return Base::CellSizeAtIndex(row) + Vector2(0, row % 2 * Uneven);
    }
    float Uneven = 0;
};
struct TestVerticalList : TestList<VerticalViewController<TestRow>> {
    DESCRIBED(TestVerticalList);
};
struct TestHorizontalList : TestList<HorizontalViewController<TestRow>> {
    DESCRIBED(TestHorizontalList);
};
COMPONENT(TestVerticalList, BASE(ViewBaseController));
COMPONENT(TestHorizontalList, BASE(ViewBaseController));

struct ListTest : GameTest {
    Ref<ScrollView> View;

    // Creates a list with this many rows, in a view of 500 by 300 units.
    template <class List>
    Ref<List> Make(const char* name, const char* settings, int rows, float uneven = 0) {
        // The name becomes the key of the list component, so it must be that of a registered type.
        // The settings follow a comma and must not be empty, so tests without a special layout
        // pass a Column of 1.
        const Text content = Text(R"([{"Name": "Canvas", "RectTransform": {}, "Canvas": {}, "Children": [
            {"Name": "View", "RectTransform": {"SizeDelta": [500, 300]}, "ScrollView": {"Content": "./Content"}, ")") +
                             name + R"(": {"CellTemplate": "./Cell", )" + settings + R"(}, "Children": [
                {"Name": "Content", "RectTransform": {"AnchorMin": [0, 1], "AnchorMax": [0, 1], "Pivot": [0, 1]}},
                {"Name": "Cell", "Active": false, "RectTransform": {"SizeDelta": [200, 100]}, "TestCell": {}}]}]}])";
        const Ref<SceneObject> made = TreeContent(content.View()).Build(Scenes::Templates(), AssetLinks({}))[0];
        const Ref<List> list = Instantiate(made)->GetComponent<List>(Search::Below);
        View = list->template GetComponent<ScrollView>();
        // This has to be set before UpdateView, which lays out the rows by their sizes.
        list->Uneven = uneven;
        for (int i = 0; i < rows; ++i) list->AddData(New<TestRow>(TestRow{i}));
        list->UpdateView();
        return list;
    }
    // Returns the visible rows with their positions: "0 at 0,-10  1 at 0,-115".
    std::string Shown() {
        // The map sorts by row number, so the text doesn't depend on the order in which cells are
        // found or reused.
        std::map<int, Vector2> shown;
        // The row is read without a check, so each cell found here must have been given one. The
        // inactive template never gets any.
        for (const Ref<TestCell>& cell : View->GetSceneObject()->GetComponents<TestCell>(Search::Below))
            shown[cell->Shown->Number] = cell->GetSceneObject()->GetRect()->AnchoredPosition();
        std::string text;
        for (const auto& [number, place] : shown) text += Format("{0} at {1},{2}  ", number, place.x, place.y).Str();
        return text;
    }
    void ScrollTo(Vector2 offset) {
        View->Content()->SetAnchoredPosition(offset);
        Frames(2);
    }
};

TEST_F(ListTest, ShowsOnlyWhatTheViewDoes) {
    const auto list = Make<TestVerticalList>("TestVerticalList", R"("Spacing": [0, 5], "Padding": {"Top": 10})", 10);
    // The height is 10 for the padding, 10 times 100 for the rows and 9 times 5 for the gaps.
    EXPECT_EQ(View->Content()->Size().y, 1055);
    EXPECT_EQ(Shown(), "0 at 0,-10  1 at 0,-115  2 at 0,-220  ");
    TestCell::s_Drawn = 0;
    // The view now covers 120 to 420. Row 0 ends at 110 and leaves, and row 3 starts at 325 and
    // comes in, which is the one drawing counted below.
    ScrollTo({0, 120});
    EXPECT_EQ(Shown(), "1 at 0,-115  2 at 0,-220  3 at 0,-325  ");
    EXPECT_EQ(TestCell::s_Drawn, 1) << "the others need no drawing";
    // This is the end of the list, since 1055 less the view's 300 is 755.
    ScrollTo({0, 755});
    EXPECT_EQ(Shown(), "7 at 0,-745  8 at 0,-850  9 at 0,-955  ");
    EXPECT_EQ(list->GetDataIndex(), 7);
    // The position depends on the place in the new data, not on the row's own number, so row 4
    // moves to the top.
    list->SetItemDataList({list->GetItemListData()[4]}, true);
    EXPECT_EQ(Shown(), "4 at 0,-10  ");
    list->ClearData();
    list->UpdateView();
    EXPECT_EQ(Shown(), "");
}

TEST_F(ListTest, StandsInRows) {
    const auto list = Make<TestVerticalList>("TestVerticalList", R"("Column": 2, "Spacing": [10, 0])", 7);
    // Two cells of 200 and a gap of 10 make 410. Seven rows in two columns need four lines of 100.
    EXPECT_EQ(View->Content()->Size(), Vector2(410, 400));
    ScrollTo({0, 100});
    // The first line ends at 100, exactly where the view begins. A line that merely touches the
    // edge keeps its cells.
    EXPECT_EQ(Shown(), "0 at 0,0  1 at 210,0  2 at 0,-100  3 at 210,-100  4 at 0,-200  5 at 210,-200  6 at 0,-300  ");
    // A negative row sets the position to 0. That is the end of a vertical list, whose first row
    // is at 1, but the start of a horizontal one.
    list->SetScrollPosition(-1);
    EXPECT_EQ(View->Position().y, 0);
    list->SetScrollPosition(0);
    EXPECT_EQ(View->Position().y, 1);
}

TEST_F(ListTest, GoesSideways) {
    const auto list =
        Make<TestHorizontalList>("TestHorizontalList", R"("Spacing": [10, 0], "Padding": {"Left": 20, "Top": 7})", 5);
    // The width is 20 for the padding, 5 times 200 for the cells and 4 times 10 for the gaps.
    EXPECT_EQ(View->Content()->Size().x, 1060);
    EXPECT_EQ(Shown(), "0 at 20,-7  1 at 230,-7  2 at 440,-7  ");
    // Going right means a negative offset. The view covers 300 to 800, so row 0, which ends at
    // 220, and row 4, which starts at 860, are outside.
    ScrollTo({-300, 0});
    EXPECT_EQ(Shown(), "1 at 230,-7  2 at 440,-7  3 at 650,-7  ");
    list->SetScrollPosition(4);
    EXPECT_EQ(View->Position().x, 1);
    list->SetScrollPosition(-1);
    EXPECT_EQ(View->Position().x, 0);
}

// A row may be larger than the view, and cells may have a size of 0.
TEST_F(ListTest, BearsOddSizes) {
    Make<TestVerticalList>("TestVerticalList", R"("Column": 1)", 3, 2000);
    ScrollTo({0, 600});
    // Row 1 reaches from 100 to 2200 and so fills the whole stretch from 600 to 900.
    EXPECT_EQ(Shown(), "1 at 0,-100  ");
    Make<TestVerticalList>("TestVerticalList", R"("Spacing": [0, -100])", 50);
    // The spacing of -100 cancels the height of each cell, so 50 rows lie on top of each other and
    // take up 100.
    EXPECT_EQ(View->Content()->Size().y, 100);
    EXPECT_FALSE(View->IsEnabled()) << "it fits";
}

// Dialogs clear their list in one frame and show the new rows in the next one. The old scroll position must not matter.
TEST_F(ListTest, CanBeFilledAnew) {
    const auto list = Make<TestVerticalList>("TestVerticalList", R"("Column": 1)", 30);
    ScrollTo({0, 2500});
    for (const int rows : {2, 30}) {
        list->ClearData();
        for (int i = 0; i < rows; ++i) list->AddData(New<TestRow>(TestRow{i}));
        list->SetScrollPosition(0);
        Frames(2);
        // New data alone shows nothing, however many frames pass. The cells come back with
        // UpdateView.
        EXPECT_EQ(Shown(), "");
        list->UpdateView();
        EXPECT_EQ(Shown(), rows == 2 ? "0 at 0,0  1 at 0,-100  " : "0 at 0,0  1 at 0,-100  2 at 0,-200  3 at 0,-300  ");
    }
    ScrollTo({0, 2500});
    list->SetItemDataList({list->GetItemListData()[7]}, false);
    EXPECT_EQ(Shown(), "7 at 0,0  ") << "it fits, so it shows from its start";
}

// The list isn't filled again when the size of the window changes.
TEST_F(ListTest, ScrollsAsSoonAsItDoesNotFitAnyMore) {
    Make<TestVerticalList>("TestVerticalList", R"("Column": 1)", 3);
    // Three rows of 100 fill the 300 of the view exactly, which still counts as fitting.
    EXPECT_FALSE(View->IsEnabled());
    const Ref<RectTransform> place = View->GetSceneObject()->GetRect();
    place->SetSizeDelta({500, 200});
    Frames(2);
    EXPECT_TRUE(View->IsEnabled());
    ScrollTo({0, 100});
    place->SetSizeDelta({500, 300});
    Frames(2);
    EXPECT_FALSE(View->IsEnabled());
    EXPECT_EQ(View->Content()->AnchoredPosition().y, 0);
}

TEST_F(ListTest, DrawsWhatChanges) {
    const auto list = Make<TestVerticalList>("TestVerticalList", R"("Column": 1)", 30);
    TestCell::s_Drawn = 0;
    // Row 1 is in view and row 29 is not, so one drawing is expected for two changed rows.
    list->GetItemListData()[1]->IsUpdate = list->GetItemListData()[29]->IsUpdate = true;
    Frames();
    EXPECT_EQ(TestCell::s_Drawn, 1);
    EXPECT_FALSE(list->ChangeIndex());
    list->SetSelect([](const TestRow& row) { return row.Number == 20; });
    // Row 20 starts at 2000, far below the view. After the selection it has a cell without any
    // frame in between, while row 1 has lost its own.
    EXPECT_TRUE(list->ChangeIndex());
    EXPECT_TRUE(list->FindCell(20)->GetComponent<TestCell>()->Shown->IsSelect);
    EXPECT_FALSE(list->FindCell(1));
}

} // namespace
