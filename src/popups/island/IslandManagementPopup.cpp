/*
 * Runs the island's menu as one dialog with tabs and returns what the player wants to do next. The
 * Pages table gives the rows, the first selection and the notice test for each tab. Clicks on tabs
 * change CurrentTab or PictType and call ShowPage, which shows either Status or Book. Buttons that
 * lead out of the menu store m_Wish before they call Close, and Show hands it to the caller.
 */
#include "popups/island/IslandManagementPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryChapterPanelController.h"
#include "island/IslandProgressMaking.h"
#include "popups/island/IslandMenuBook.h"
#include "popups/island/IslandMenuStatus.h"
#include "popups/island/PictureBook.h"
#include "popups/items/ItemShortPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

DESCRIBE(IslandManagementPopup::Tab, FIELD(Button), FIELD(Selected), FIELD(Notice));
COMPONENT(IslandManagementPopup, BASE(PopupBase), FIELD(Tabs), FIELD(Picts), FIELD(Status), FIELD(Book),
          FIELD(BlockPict), FIELD(BlockNextReward), FIELD(BlockStories), FIELD(RewardGetButton),
          FIELD(TextPossessionNum), FIELD(TextNextReward), OPERATION(OnClickedGetItem), OPERATION(OnClickedTab),
          OPERATION(OnClickedPict), OPERATION(OnClickProgressButton), OPERATION(OnClickStories));

namespace {

using TAB = IslandManagementPopup::TAB_TYPE;
using Rows = IslandMenuPages::Rows;

const Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }

bool HasUnreadReport() { return !Player().IslandMenuData->UnConfirmedIdList.IsEmpty(); }
// Zero missing entries means that the reward can be taken now; a negative count means there is
// none to show.
bool HasReward() { return PictureBook::CountMissing() == 0; }
bool HasNewCrystal() { return !Player().IslandMenuMemoryStoryData->UnConfirmedIdList.IsEmpty(); }

int32_t LastReport() { return Player().IslandMenuData->LastClearReportMasterId; }
// Returns a new crystal, or else the one that the player is collecting.
int32_t NextCrystal() {
    const Rows rows = IslandMenuPages::Crystals();
    const auto* next = rows.Find([](const auto& row) { return row->IsNew; });
    if (!next) next = rows.Find([](const auto& row) { return row->Need > 0; });
    if (next) return (*next)->Id;
    return rows.IsEmpty() ? 0 : rows.Last()->Id;
}

// By tab.
constexpr struct {
    Rows (*List)();
    int32_t (*Selected)();
    bool (*HasNotice)();
} Pages[] = {
    {nullptr, nullptr, nullptr},
    {IslandMenuPages::Companions, nullptr, HasReward},
    {IslandMenuPages::Reports, LastReport, HasUnreadReport},
    {IslandMenuPages::Materials, nullptr, nullptr},
    {IslandMenuPages::Honors, nullptr, nullptr},
    {IslandMenuPages::Crystals, NextCrystal, HasNewCrystal},
};
// Stops the build if a tab is added without its entry; it cannot detect entries in the wrong
// order.
static_assert(std::size(Pages) == static_cast<size_t>(TAB::MAX));

} // namespace

Task<IslandManagementPopup::Wish> IslandManagementPopup::Show() {
    const auto fill = [](const Ref<IslandManagementPopup>& popup) { popup->InitPopup(); };
    const Ref<IslandManagementPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<IslandManagementPopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->m_Wish : Wish::None;
}

void IslandManagementPopup::InitPopup() {
    m_Wish = Wish::None;
    // Starts at 1 because the status tab has no List to call and its button needs no condition.
    for (int32_t i = 1; i < Tabs.Count(); ++i) {
        const auto canSee = [](const Shared<IslandMenuRow>& row) { return row->CanSelect; };
        // The reports page also holds the link to the stories, so its tab is needed as soon as a
        // story has been told, even without a report to select.
        const bool leadsToStories =
            TAB(i) == TAB::MIREL_REPORT && !StoryChapterPanelController::ToldStories().IsEmpty();
        Tabs[i].Button->SetActive(leadsToStories || Pages[i].List().Find(canSee));
    }
    CurrentTab = TAB::DEVELOPMENT_STATUS;
    ShowPage();
}

void IslandManagementPopup::OnUpdate() {
    // The notices are asked for anew on each update, so they vanish without further calls once the
    // player has read the entry or taken the reward.
    for (int32_t i = 0; i < Tabs.Count(); ++i) Tabs[i].Notice->SetActive(Pages[i].HasNotice && Pages[i].HasNotice());
}

void IslandManagementPopup::OnClickedTab(int32_t tab) {
    if (TAB(tab) == CurrentTab) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_192, {.Priority = 127});
    CurrentTab = TAB(tab);
    // The picture book starts with the cats again whenever the player returns to it from another
    // tab.
    PictType = PICT_TYPE::MEWKIN;
    ShowPage();
}

void IslandManagementPopup::OnClickedPict(int32_t pictType) {
    if (PICT_TYPE(pictType) == PictType) return;
    PictType = PICT_TYPE(pictType);
    ShowPage();
}

void IslandManagementPopup::ShowPage() {
    const auto tab = static_cast<int32_t>(CurrentTab);
    for (int32_t i = 0; i < Tabs.Count(); ++i) Tabs[i].Selected->SetActive(i == tab);
    const bool isList = Pages[tab].List, isPictureBook = CurrentTab == TAB::RESIDENT_REGISTER;
    Status->GetSceneObject()->SetActive(!isList);
    Book->GetSceneObject()->SetActive(isList);
    if (!isList) return Status->Show();
    BlockPict->SetActive(isPictureBook);
    BlockStories->SetActive(CurrentTab == TAB::MIREL_REPORT);
    UpdateDispResidentReward();
    const bool areCreatures = isPictureBook && PictType == PICT_TYPE::ENVIRONMENT_BIOLOGY;
    // The creatures share the picture book's tab and have no entry in Pages, so their rows replace
    // the tab's own here. Without a Selected function, -1 makes Book choose the first row that can
    // be selected.
    Book->Show(areCreatures ? IslandMenuPages::Creatures() : Pages[tab].List(),
               Pages[tab].Selected ? Pages[tab].Selected() : -1);
}

void IslandManagementPopup::UpdateDispResidentReward() {
    for (int32_t i = 0; i < Picts.Count(); ++i) Picts[i].Selected->SetActive(PICT_TYPE(i) == PictType);
    Picts[1].Button->SetActive(!IslandMenuPages::Creatures().IsEmpty());
    TextPossessionNum->SetText(Format("{0}/{1}", PictureBook::CountOwned(), PictureBook::CountListed()));
    const int32_t missing = PictureBook::CountMissing();
    // With 3 missing, the block shows the text and no button; with 0, the button and no text; with
    // a negative count, the whole block is hidden.
    BlockNextReward->SetActive(CurrentTab == TAB::RESIDENT_REGISTER && missing >= 0);
    RewardGetButton->SetActive(missing == 0);
    TextNextReward->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_PICTBOOK_BONUS_000"), missing));
    TextNextReward->GetSceneObject()->SetActive(missing > 0);
}

void IslandManagementPopup::OnClickedGetItem() {
    // The popup is a parameter and not a capture, because the lambda object is gone when this
    // method returns, while the task may still be waiting. Parameters are kept in the coroutine
    // itself.
    const auto take = [](Ref<IslandManagementPopup> popup) -> Task<> {
        co_await PictureBook::Take();
        popup->UpdateDispResidentReward();
    };
    StartTask(this, take(this));
}

void IslandManagementPopup::OnClickProgressButton() {
    const auto next = IslandMenuStatus::NextStep();
    // If the acorns don't suffice for the next step, the menu stays open and offers a stage
    // instead. If there is no next step, it closes with Progress as usual.
    if (next && !IslandManager::Instance()->Making->IsEnoughAcornForProgress(next->id)) {
        StartTask(this, OfferStage());
        return;
    }
    m_Wish = Wish::Progress;
    Close();
}

void IslandManagementPopup::OnClickStories() {
    m_Wish = Wish::Stories;
    Close();
}

Task<> IslandManagementPopup::OfferStage() {
    // If the player declines, the menu stays open and m_Wish is unchanged.
    if (!co_await ItemShortPopup::Show("AcornShortPopup")) co_return;
    m_Wish = Wish::Play;
    Close();
}
