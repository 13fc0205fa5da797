/*
 * Follows one player from a home without codes to two codes that are shown, copied and found again
 * after a restart. Missions set in the save earn the codes, and the test then reads labels and
 * presses buttons as a player would. The order matters: the server must learn the player's level,
 * and the game must start again, before it offers anything.
 */
#include "HomeTest.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "popups/events/CollaboCodeListUnit.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/missions/MissionSaves.h"
#include "social/FriendManager.h"

// Tests codes for partners' products, which the local server gives to players who have reached certain stages.
namespace {

using S = HomeGame::STATE;
using Mission = Data::User::MissionSaves::MissionSave;

struct HomeCodesTest : HomeTest {
    static constexpr const char *Dialog = "CollaboCodePopup", *Choices = "CollaboCodeListPopup";

    void ComeAgain() {
        // Saving comes first, because the restarted game continues from what was saved. The method
        // ends right after Play, so callers wait for the home or a dialog themselves.
        Save().SaveAll(true);
        Restart();
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
    }
    static Text Told(const char* label) {
        return FindObject<Label>((std::string("CollaboCodePopup/Panel/") + label).c_str())->GetText();
    }
    void Win(int32_t mission) { Save().mMissions->GetMissionSave(mission)->SetStatus(Mission::MISSIONSTATUS::CLEAR); }
    // Picks a row by its visible text and fails if no row has it.
    void Choose(const char* what) {
        Await([] { return IsFront(Choices); });
        Frames(15);
        for (const auto& unit : Scenes::FindAll<CollaboCodeListUnit>()) {
            if (unit->GetTransform()->Find("Text")->GetComponent<Label>()->GetText() != what) continue;
            unit->GetSceneObject()->SetName("Chosen"); // a unique name for Press
            return Press("CollaboCodeListPopup/Contents/Chosen");
        }
        FAIL() << what;
    }
    // Waits for a dialog, and closes all others that appear before it.
    void AwaitDialog(const char* dialog) {
        Await([&] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            // The back key waits until the other dialog itself passes IsFront; being the current
            // popup isn't enough.
            if (front && front->Id() != dialog && IsFront(front->Id().Str().c_str())) PressBack();
            return IsFront(dialog);
        });
        Frames(15);
    }
};

TEST_F(HomeCodesTest, AreEarnedShownAndCopied) {
    ComeHome(1001031);
    EXPECT_TRUE(ScheduleManager::Instance()->mCurrent_CollaboCodeManifest.IsEmpty()) << "the server did not know him";
    FriendManager::SendPutMeLevel();
    // Lets the report of the level go out before the game is restarted.
    Frames(30);
    ComeAgain();
    AwaitDialog(Dialog);
    EXPECT_EQ(Told("TitleBoard/Title"), "Cat stickers");
    EXPECT_EQ(Told("CodeBlock/CodeText"), "0 / 5");
    Press("CollaboCodePopup/Panel/Buttons/OK");
    // Both codes use the same dialog, so only the title tells that the second has replaced the
    // first.
    Await([] { return IsFront(Dialog) && Told("TitleBoard/Title") == "Music of the island"; });
    PressBack();
    GoBackHome();

    // The first code is valid everywhere, the second one only for a platform that the player chooses.
    Win(2001001);
    Win(2002001);
    HomeGame::Instance()->ChangeState(S::Enter);
    AwaitDialog(Dialog);
    Press("CollaboCodePopup/Panel/Buttons/ShowCode");
    Await([] { return IsFront(Dialog) && FindObject("CollaboCodePopup/Panel/Buttons/Copy")->IsActiveInHierarchy(); });
    const Text code = Told("CodeBlock/CodeText");
    EXPECT_EQ(code.Length16(), 14) << code.View();
    Frames(15);
    Press("CollaboCodePopup/Panel/Buttons/Copy");
    EXPECT_EQ(Desktop::Get().Clipboard(), code);
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    Await([] { return IsFront(Dialog); });
    Frames(15);
    PressBack();

    // The dialog's id is the same as before, so the active ShowCode button is what marks the code
    // not yet revealed.
    Await(
        [] { return IsFront(Dialog) && FindObject("CollaboCodePopup/Panel/Buttons/ShowCode")->IsActiveInHierarchy(); });
    Frames(15);
    Press("CollaboCodePopup/Panel/Buttons/ShowCode");
    Choose("Computers");
    Choose("Europe");
    Choose("Germany");
    // Closing the confirmation requests nothing and returns to the choice of platforms, so that
    // another one can be taken.
    Answer("CollaboCodeConfirmPopup", "Panel/Close");
    Choose("Game consoles"); // available in a single region, so there are no further questions
    Answer("CollaboCodeConfirmPopup", "Panel/Buttons/Request");
    Await([] { return IsFront(Dialog) && FindObject("CollaboCodePopup/Panel/Buttons/Copy")->IsActiveInHierarchy(); });
    EXPECT_NE(Told("CodeBlock/CodeText"), code);
    EXPECT_TRUE(Told("Chosen/PlatformText").Contains("Game consoles"));
    PressBack();
    GoBackHome();

    // The codes remain available in the menu.
    ComeAgain();
    GoBackHome();
    HomeGame::Instance()->ChangeState(S::Option_ConfirmCode);
    Choose("Cat stickers");
    Await([] { return IsFront(Dialog) && FindObject("CollaboCodePopup/Panel/Buttons/Copy")->IsActiveInHierarchy(); });
    // The same text as before the restart: the player gets his code back and not a new one.
    EXPECT_EQ(Told("CodeBlock/CodeText"), code);
    PressBack();
    // Closing the code leads back to the list, which needs a back key of its own.
    Await([] { return IsFront(Choices); });
    PressBack();
    GoBackHome();
}

} // namespace
