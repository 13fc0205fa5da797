#include "popups/island/IslandManagementPopup.h"

#include "assets/LocalizeManager.h"
#include "characters/CompanionPicture.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/IslandData.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/IslandSectionManager.h"
#include "popups/island/IslandMenuList.h"
#include "popups/island/PictureBookRewards.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

DESCRIBE(IslandManagementPopup::Tab, FIELD(Button), FIELD(Selected), FIELD(Notice));
COMPONENT(IslandManagementPopup, BASE(PopupBase), FIELD(Tabs), FIELD(Status), FIELD(Book), FIELD(ProgressGaugeText),
          FIELD(TextVillageRank), FIELD(TextTask), FIELD(GaugeImage), FIELD(IconMewkin), FIELD(GaugeProgressRect),
          FIELD(Items), FIELD(TitleText), FIELD(DetailText), FIELD(Picture), FIELD(Companion), FIELD(BlockNextReward),
          FIELD(RewardGetButton), FIELD(TextNextReward), OPERATION(OnClickedGetItem), OPERATION(OnClickedTab),
          OPERATION(OnClickProgressButton));

namespace {

using TAB = IslandManagementPopup::TAB_TYPE;

constexpr IslandMenuPages::Rows (*Pages[])() = {nullptr, IslandMenuPages::Companions, IslandMenuPages::Reports,
                                                IslandMenuPages::Materials, IslandMenuPages::Honors};

Data::UserData& Save() { return *Data::UserData::Instance(); }

IslandMenuPages::Rows RowsOf(TAB tab) {
    return Pages[static_cast<int32_t>(tab)] ? Pages[static_cast<int32_t>(tab)]() : IslandMenuPages::Rows::Empty();
}

} // namespace

Task<bool> IslandManagementPopup::Show() {
    const auto fill = [](const Ref<IslandManagementPopup>& popup) { popup->InitPopup(); };
    const Ref<IslandManagementPopup> closed = co_await PopupManager::Instance()->ShowAndWait<IslandManagementPopup>(
        "IslandManagementPopup", PopupManager::CloseType::Close, fill);
    co_return closed && closed->m_WantsProgress;
}

void IslandManagementPopup::InitPopup() {
    m_WantsProgress = false;
    for (int32_t i = 1; i < Tabs.Count(); ++i) {
        const auto rows = RowsOf(TAB(i));
        const auto isOpen = [](const Shared<IslandMenuRow>& row) { return row->IsOpen; };
        Tabs[i].Button->SetActive(i == static_cast<int32_t>(TAB::MIREL_REPORT) ? rows.Find(isOpen) != nullptr
                                                                               : !rows.IsEmpty());
    }
    CurrentTab = TAB::MAX;
    OnClickedTab(0);
}

void IslandManagementPopup::OnClickedTab(int32_t tab) {
    if (TAB(tab) == CurrentTab) return;
    CurrentTab = TAB(tab);
    for (int32_t i = 0; i < Tabs.Count(); ++i) {
        Tabs[i].Selected->SetActive(i == tab);
        Tabs[i].Notice->SetActive(i == static_cast<int32_t>(TAB::MIREL_REPORT) &&
                                  !Save().mPlayer->IslandMenuData->UnConfirmedIdList.IsEmpty());
    }
    Status->SetActive(tab == 0);
    Book->SetActive(tab != 0);
    if (tab == 0) return ShowStatus();
    UpdateDispResidentReward();

    const IslandMenuPages::Rows rows = RowsOf(CurrentTab);
    Items->ClearData();
    for (const Shared<IslandMenuRow>& row : rows) {
        row->OnClickIconAction = {this, &IslandManagementPopup::Select};
        Items->AddData(row);
    }
    Items->UpdateView();
    const auto* last = rows.Find([](const Shared<IslandMenuRow>& row) {
        return row->Id == Save().mPlayer->IslandMenuData->LastClearReportMasterId;
    });
    if (CurrentTab == TAB::MIREL_REPORT && last && (*last)->IsOpen) Select((*last)->Id);
    else if (!rows.IsEmpty()) Select(rows.First()->Id);
}

void IslandManagementPopup::Select(int32_t id) {
    const auto* found = Items->GetItemListData().Find([=](const auto& row) { return row->Id == id; });
    if (!found) return;
    const Shared<IslandMenuRow> row = *found;
    if (std::exchange(row->IsNew, false) && CurrentTab == TAB::MIREL_REPORT) {
        Save().mPlayer->IslandMenuData->UnConfirmedIdList.Remove(id);
        Save().SavePlayerData();
    }
    Items->SetSelect([=](const IslandMenuRow& each) { return each.Id == id; });
    TitleText->SetText(row->Title);
    DetailText->SetText(row->Detail);

    // Cats come in person.
    const bool isCat = row->IsOpen && ItemHelper::IsMewkin(row->Icon);
    Companion->SetActive(isCat);
    Picture->GetSceneObject()->SetActive(!isCat);
    if (isCat) {
        const auto cat = MewkinData::Find(row->Icon - static_cast<int32_t>(Define::Item::Id::ShopMewkin));
        if (cat) CompanionPicture::ShowMewkin(Companion, cat->mewkinid, cat->pictwaitanimation);
        return;
    }
    Picture->SetColor(row->IsOpen ? Color(1, 1, 1) : Color(0.3f, 0.24f, 0.2f, 0.55f));
    const auto show = [this, row](const Shared<Sprite>& icon) { Picture->SetSprite(icon); };
    ItemHelper::GetIconSprite(row->Icon, {this, show});
}

void IslandManagementPopup::UpdateDispResidentReward() {
    const int32_t missing = PictureBookRewards::CountMissing();
    BlockNextReward->SetActive(CurrentTab == TAB::RESIDENT_REGISTER && missing >= 0);
    RewardGetButton->SetActive(missing == 0);
    TextNextReward->SetText(Format(LocalizeManager::GetWording("COMMON_PICTBOOK_BONUS_000"), missing));
    TextNextReward->GetSceneObject()->SetActive(missing > 0);
}

void IslandManagementPopup::OnClickedGetItem() {
    const auto take = [](Ref<IslandManagementPopup> popup) -> Task<> {
        co_await PictureBookRewards::Take();
        popup->UpdateDispResidentReward();
    };
    StartTask(this, take(this));
}

void IslandManagementPopup::ShowStatus() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const IslandSectionManager* sections =
        IslandManager::HasInstance() ? IslandManager::Instance()->Sections.get() : nullptr;
    if (!table || !sections) return;
    TextVillageRank->SetText(
        Format(LocalizeManager::GetWording("ISLAND_UI_SAVED_MEWKIN_NUM"), sections->GetNumSavedMewkin()));
    // The section that is being restored, or the one that is next.
    const auto isOpen = [&](const IslandSectionManager::Section& section) {
        return section->StartProgressNo >= 0 && !sections->IsSectionClear(section->SectionId);
    };
    const auto* now = sections->SectionDataList.Find(isOpen);
    ProgressGaugeText->SetText(LocalizeManager::GetWording(now ? Text("ISLAND_EPISODE_") + (*now)->MissionKeyword
                                                               : Text("ISLAND_EPISODE_COMPLETE")));
    GaugeProgressRect->SetActive(now != nullptr);
    IconMewkin->GetSceneObject()->SetActive(now != nullptr);
    if (!now) return;
    int32_t paid = 0, priced = 0;
    for (const auto& step : table->ProgressGroupDic.Get((*now)->MissionKeyword)) {
        if (step->price < 1) continue;
        ++priced;
        paid += Save().mIsland->IsPassedProgressId(step->id);
    }
    GaugeImage->SetFillAmount(priced ? static_cast<float>(paid) / static_cast<float>(priced) : 0);
    TextTask->SetText(Format("{0} / {1}", paid, priced));
    const auto show = [this](const Shared<Sprite>& icon) { IconMewkin->SetSprite(icon); };
    ItemHelper::GetIconSprite(static_cast<int32_t>(Define::Item::Id::ShopMewkin) + (*now)->MewkinIcon, {this, show});
}

void IslandManagementPopup::OnClickProgressButton() {
    m_WantsProgress = true;
    Close();
}
