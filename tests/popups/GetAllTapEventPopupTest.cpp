#include "popups/island/GetAllTapEventPopup.h"

#include "ui/PopupTest.h"

namespace {

struct GetAllTapEventPopupTest : PopupTest {};

// Only an explicit confirmation collects everything.
TEST_F(GetAllTapEventPopupTest, TellsWhatThePlayerWants) {
    using Answer = GetAllTapEventPopup::SelectedItem;
    const struct {
        const char* Button;
        Answer Expected;
    } cases[] = {
        {"Buttons/Cancel", Answer::CANCEL},
        {"Buttons/OK", Answer::OK},
        {"Panel/Close", Answer::CANCEL}, // closing the dialog must not repeat the last answer
    };
    for (const auto& row : cases) {
        const auto asked =
            StartProcessTask(GetAllTapEventPopup::Show({{.ItemId = 5, .Num = 20}, {.ItemId = 2, .Num = 3}}));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Press(row.Button);
        RunUntil([&] { return !asked.IsRunning(); });
        EXPECT_EQ(*asked.Result(), row.Expected) << row.Button;
        Frames(5);
    }
}

} // namespace
