#include "popups/companions/RireRankPopup.h"

#include "design/puzzle/RirePowerSkills.h"
#include "popups/companions/RireRankUpPopup.h"
#include "save/items/Item.h"
#include "save/puzzle/RirePower.h"
#include "ui/PopupTest.h"

namespace {

struct RireRankPopupTest : PopupTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void HavePoints(int32_t points) {
        Save().RirePower->RirePowerPointDic[Define::RirePower::CalcType::NormalQuestClear]->CurrentPoint = points;
    }
    void Await(const char* dialog) {
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == dialog && front->IsPlayable();
        });
    }
};

// Skills are shown one by one, and what the ranks bring comes with the last of them.
TEST_F(RireRankPopupTest, TeachesAndGivesOnce) {
    HavePoints(400);
    ASSERT_EQ(Save().RirePower->CurrentRank(), 4);
    const int32_t acorns = Save().mItem->Acorn();
    const auto shown = StartProcessTask(RireRankUpPopup::Show());
    Await("RireRankUpPopup");
    // The game may end now.
    Restart();
    Save().Load(false);
    HavePoints(400);
    EXPECT_FALSE(RireRankUpPopup::IsDue());
    EXPECT_EQ(Save().RirePower->LearnedRirePowerSkillIdList.Count(), 4);
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 50);
}

TEST_F(RireRankPopupTest, LeadsThroughWhatIsNew) {
    HavePoints(400);
    const auto shown = StartProcessTask(RireRankUpPopup::Show());
    Await("RireRankUpPopup");
    Press("RireRankUpPopup/Next");
    Press("RireRankUpPopup/Next");
    Await("GetItemPopup");
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return !shown.IsRunning(); });

    const auto again = StartProcessTask(RireRankUpPopup::Show());
    EXPECT_FALSE(again.IsRunning()) << "nothing is new";
    const auto ranks = StartProcessTask(RireRankPopup::Show());
    Await("RireRankPopup");
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return !ranks.IsRunning(); });
}

} // namespace
