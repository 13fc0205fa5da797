/*
 * Opens puzzle screens by their address and records the callbacks as words in one string, so a
 * single comparison checks which ones ran, how often and in what order.
 */
#include "popups/puzzle/PuzzleFieldScreenController.h"

#include "../ui/PopupTest.h"

// The stage waits while this screen is open, so its callbacks must be called.
struct PuzzleFieldScreenTest : PopupTest {
    void Show(const Text& address) {
        const auto note = [this](const char* what) {
            return Callback<>{Process, [this, what] { Heard = Heard + what; }};
        };
        PuzzleFieldScreenController::Show(address, {note("opened "), note("closed "), note("skipped ")});
    }
    Text Heard = "";
};

TEST_F(PuzzleFieldScreenTest, LeadsToTheStageAndCanBeSkipped) {
    Show("PuzzleOpeningScreen");
    RunUntil([&] { return Heard == "opened closed "; }, 1000);
    Heard = "";
    Show("PuzzleFieldScreen_0001");
    RunUntil([&] { return Heard == "opened "; });
    Frames(30);
    Press("Skip");
    RunUntil([&] { return Heard == "opened skipped closed "; }, 60);
    Heard = "";
    // No screen can be opened for this address. The error is expected, but opened and closed must
    // still be called.
    ExpectError("PuzzleFieldScreen_9999");
    Show("PuzzleFieldScreen_9999");
    RunUntil([&] { return Heard == "opened closed "; });
}
