/*
 * Checks the two dialogs about ranks: the one that presents newly reached ranks and the list of
 * ranks. HavePoints sets the points in the save, from which the current rank follows, and the
 * tests then open a dialog and read its labels, the save or the displayed counters. Await waits
 * for a certain dialog to be in front, since the rank dialog and the item dialog take turns.
 */
#include "popups/companions/RireRankPopup.h"

#include "core/hooks/TextHooks.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/ui/Label.h"
#include "popups/companions/RireRankUpPopup.h"
#include "popups/companions/RireRankVerticalViewController.h"
#include "save/items/Item.h"
#include "save/puzzle/RirePower.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"

namespace {

struct RireRankPopupTest : PopupTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void HavePoints(int32_t points) {
        Save().RirePower->RirePowerPointDic[Define::RirePower::CalcType::NormalQuestClear]->CurrentPoint = points;
    }
    // Checks for null first, because between two dialogs there may be none in front.
    void Await(const char* dialog) {
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == dialog && front->IsPlayable();
        });
    }
};

// The presents of the ranks are saved before the skills are shown one by one.
TEST_F(RireRankPopupTest, TeachesAndGivesOnce) {
    HavePoints(400);
    ASSERT_EQ(Save().RirePower->CurrentRank(), 4);
    const int32_t acorns = Save().mItem->Acorn();
    const auto shown = StartProcessTask(RireRankUpPopup::Show());
    Await("RireRankUpPopup");
    // The game is ended here.
    Restart();
    Save().Load(false);
    // Sets the points again after loading, so the rank is 4 as before. IsDue() can then be false
    // only because the skills were already saved as learned.
    HavePoints(400);
    EXPECT_FALSE(RireRankUpPopup::IsDue());
    EXPECT_EQ(Save().RirePower->LearnedRirePowerSkillIdList.Count(), 4);
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 50);
}

// The skills are shown one after another, each with its effect.
TEST_F(RireRankPopupTest, LeadsThroughWhatIsNew) {
    HavePoints(400);
    const auto shown = StartProcessTask(RireRankUpPopup::Show());
    Await("RireRankUpPopup");
    for (int32_t skill = 1; skill <= 4; ++skill) {
        RunUntil([] { return FindObject("RireRankUpPopup/Frame/Next")->IsActiveInHierarchy(); });
        // Skills 1 and 3 are presents and open the item dialog after the tap, which has to be
        // closed before the next skill. Skills 2 and 4 lead straight on.
        const bool isPresent = skill % 2 == 1;
        EXPECT_EQ(FindObject<Label>("RireRankUpPopup/Frame/GetSkillTitle/SkillTitleText")->GetText(),
                  LocalizeManager::GetWording(isPresent ? "RIREPOWER_RANKUP_ITEM" : "RIREPOWER_RANKUP_TITLE"));
        const Text detail = FindObject<Label>("RireRankUpPopup/Frame/GetSkill/SkillDetailText")->GetText();
        EXPECT_EQ(detail.Contains("×"), isPresent) << "what is in it: " << detail.View();
        Press("RireRankUpPopup/Tap");
        if (!isPresent) continue;
        Await("GetItemPopup");
        Manager->CurrentPopup()->Close();
        Await("RireRankUpPopup");
    }
    RunUntil([&] { return !shown.IsRunning(); });
    const auto again = StartProcessTask(RireRankUpPopup::Show());
    // No frame is run between start and check, so the task must end at once, without waiting for a
    // dialog.
    EXPECT_FALSE(again.IsRunning()) << "nothing is new";
}

// The player owns all presents from the start, while the dialogs count them one by one.
TEST_F(RireRankPopupTest, CountsPresentsOneByOne) {
    HavePoints(1600);
    const int32_t acorns = Save().mItem->Acorn();
    const auto shown = StartProcessTask(RireRankUpPopup::Show());
    List<int32_t> counted;
    // Closes whatever is in front until the task ends: item dialogs after 90 frames, so their
    // amounts can reach the counter, others with the back key.
    while (shown.IsRunning()) {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        const bool isPresent = front && front->IsPlayable() && front->Id() == "GetItemPopup";
        if (isPresent) {
            Frames(90);
            const int32_t now = UserDataManager::Instance()->DisplayAcorn() - acorns;
            // Notes only changes, so a present without acorns doesn't repeat a number. The
            // expected 50 and 150 mean that 50 acorns come first and 100 later.
            if (counted.IsEmpty() || counted.Last() != now) counted.Add(now);
            front->Close();
        } else if (front) {
            front->PushBackKey();
        }
        Frames(10);
    }
    EXPECT_EQ(counted, (List<int32_t>{50, 150}));
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 150);
}

// The list opens at the next rank, or at the last one if there is no next.
TEST_F(RireRankPopupTest, OpensOnWhatComesNext) {
    constexpr struct {
        int32_t Points, Rank, Selected, Next; // 0 for none
    } Cases[] = {{400, 4, 5, 5}, {0, 0, 1, 1}, {10'800, 30, 30, 0}, {10'150, 29, 0, 0}};
    for (const auto& [points, rank, selected, next] : Cases) {
        HavePoints(points);
        ASSERT_EQ(Save().RirePower->CurrentRank(), rank);
        const auto shown = Ask(RireRankPopup::Show());
        Frames(3);
        const auto list = FindObject<RireRankVerticalViewController>("RireRankPopup/Frame/Panel/Ranks");
        // Find gives a pointer that is null if no row matches, which becomes the 0 of the table
        // above.
        const auto rankOf = [&](auto test) {
            const auto* row = list->GetItemListData().Find(test);
            return row ? (*row)->Rank : 0;
        };
        EXPECT_EQ(rankOf([](const auto& row) { return row->IsSelected; }), selected) << rank;
        EXPECT_EQ(rankOf([](const auto& row) { return row->IsNext; }), next) << rank;
        // An index beyond the list must be refused.
        EXPECT_FALSE(list->ChangeIndex(99));
        Manager->CurrentPopup()->Close();
        RunUntil([&] { return !shown.IsRunning(); });
    }
}

TEST_F(RireRankPopupTest, TellsOfTheRankThatWasTapped) {
    TextHooks::GetWording = &LocalizeManager::GetWording;
    HavePoints(400);
    const auto shown = Ask(RireRankPopup::Show());
    Frames(5);
    const auto text = [](const char* name) { return Scenes::Find(name)->GetComponent<Label>()->GetText(); };
    EXPECT_EQ(text("SelectedRankText"), "Rank 5");
    EXPECT_EQ(text("SelectedSkillDetailText"), "Jewel ×5");
    const auto list = FindObject<RireRankVerticalViewController>("RireRankPopup/Frame/Panel/Ranks");
    const int32_t row = list->GetData([](const auto& each) { return each.Rank == 4; });
    // Gives the cell of rank 4 a name of its own, by which the press can address it. The dialog
    // opened on rank 5, so the texts have to change.
    list->FindCell(row)->SetName("Found");
    Press("Contents/Found");
    EXPECT_EQ(text("SelectedRankText"), "Rank 4");
    EXPECT_EQ(text("SelectedSkillNameText"), "Longer Leap");
}

} // namespace
