/*
 * Checks where the home leads a player who asks for more of a material: to a running event that
 * gives it, or else to the popup for playing a stage. Begin() sets up an event in both places
 * where it is kept, the ScheduleManager and the save, and Ask() clicks the button and returns the
 * state that the home has changed to. The tests add events one after the other, so the order in
 * which they are considered becomes visible, and then move the time past their end.
 */
#include "home/missions/HomeMaterialTour.h"

#include "core/DateTimeUtil.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "ui/PopupTest.h"
#include "ui/buttons/TavroButton.h"

namespace {

using STATE = HomeGame::STATE;

struct HomeMaterialTourTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;
    static constexpr int32_t Shell = 998; // no tour gives this material
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();

    HomeMaterialTourTest() {
        DateTimeUtil::SetServerTime(Now);
        Home->SetEnabled(false); // the test controls the home's states
        const Ref<SceneObject> over = SceneObject::CreateRect("Over");
        Home->mPlayBtnDummyCommingSoon = over->AddComponent<TavroButton>();
        over->SetActive(false);
    }

    // Starts an event that gives the material, and ends after this many seconds.
    template <class Save, class Design>
    static void Begin(const char* id, Shared<tavro_App_API::Schedule> ScheduleManager::*schedule,
                      Shared<Design> ScheduleManager::*design, int64_t seconds) {
        // The pointers to members let one function fill the fields of different events. The
        // schedule and the save belong together through the same ID, so both must get it.
        ScheduleManager& schedules = *ScheduleManager::Instance();
        schedules.*schedule = New<tavro_App_API::Schedule>();
        (schedules.*schedule)->ScheduleID = id;
        const auto save = New<Save>();
        // The start popup counts as seen, so the event is one that the player already knows.
        save->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
        save->ValidAt = Now - 60;
        // With both dates equal there is no buffer after the end: the event is over as soon as its
        // time is up.
        save->InValidAt = save->BufferedAt = Now + seconds;
        Data::UserData::Instance()->mEventSaves->mSaves.Put(id, save);
        (schedules.*design) = New<Design>();
        // Not every design has base data, so it is created only for those that do.
        if constexpr (requires { (schedules.*design)->BaseData; })
            (schedules.*design)->BaseData = New<typename Design::BaseDataModel>();
        (schedules.*design)->EventMaterialItemList = {New<typename Design::EventMaterialItemDataModel>()};
        (schedules.*design)->EventMaterialItemList[0]->ItemId = Shell;
    }
    STATE Ask() {
        // Goes back to Idle first, or the state left by the previous question could pass for an
        // answer to this one.
        Home->ChangeState(STATE::Idle);
        HomeMaterialTour::OnClick_GoToMaterialTourButton(*Home, Shell);
        return Home->State();
    }
};

TEST_F(HomeMaterialTourTest, LeadsToTheFirstEventThatGivesTheMaterial) {
    using M = ScheduleManager;
    EXPECT_EQ(Ask(), STATE::StagePlayPopup);
    const auto search = [](int64_t seconds) {
        Begin<Data::User::EventSearchEventSave>("1", &M::mCurrentSchedule_SearchEvent,
                                                &M::mCurrentSchedule_SearchEventData, seconds);
    };
    search(60);
    EXPECT_EQ(Ask(), STATE::SearchEvent);
    // The search event is still running and gives the same material, so this shows that the season
    // pass comes first.
    Begin<Data::User::EventSeasonPassNSSave>("2", &M::mCurrentSchedule_SeasonPassNS,
                                             &M::mCurrentSchedule_SeasonPassNSData, 60);
    EXPECT_EQ(Ask(), STATE::SeasonPassNS);
    DateTimeUtil::SetServerTime(Now + 61); // both events are over
    EXPECT_EQ(Ask(), STATE::StagePlayPopup);
}

} // namespace
