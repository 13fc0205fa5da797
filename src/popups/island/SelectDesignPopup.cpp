/*
 * Runs a dialog whose result travels back through a Reply. Show registers the close handler and
 * fills the dialog, and tapping a row places a preview in the island section. Deciding checks that
 * the design is owned or can be paid for, then stores it in m_Choice. Close removes the preview,
 * and the close handler sends m_Choice to the waiting Show. A dialog closed without a decision
 * therefore answers -1.
 */
#include "popups/island/SelectDesignPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "engine/async/Reply.h"
#include "island/IslandSectionManager.h"
#include "island/designs/IslandDesigns.h"
#include "island/designs/IslandEditModeData.h"
#include "island/designs/SelectBuildingHorizontalScrollViewController.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SelectDesignPopup, BASE(PopupBase), FIELD(Designs), OPERATION(OnClick_Decide));

using Row = SelectBuildingHorizontalScrollViewController::Row;

// Returns null when there is no IslandManager, so callers must test the result before they touch a
// preview.
static Ref<IslandSectionBaseController> FindSection(int32_t id) {
    return IslandManager::HasInstance() ? IslandManager::Instance()->Sections->GetSectionDataFromSectionId(id)
                                        : nullptr;
}

Task<int32_t> SelectDesignPopup::Show(int32_t sectionId, int32_t selectIndex) {
    const Reply<Nullable<int32_t>> chosen;
    const Callback<Nullable<int32_t>> tell = chosen;
    const auto fill = [=](const Ref<SelectDesignPopup>& popup) {
        popup->OnClose.Append(popup, [=] { tell(popup->m_Choice); }); // set first, in case something below fails
        popup->InitPopup(sectionId, selectIndex);
    };
    PopupManager::Instance()->ShowSimple<SelectDesignPopup>(AddressableKeyEnum::SelectDesignPopup, {Process, fill},
                                                            chosen.Tells<>({}));
    const Nullable<int32_t> design = co_await chosen.Get();
    // An answer without a value gives the same -1 as a dialog that was closed without a decision.
    co_return design.HasValue() ? design.Value() : -1;
}

void SelectDesignPopup::InitPopup(int32_t sectionId, int32_t selectIndex) {
    m_Section = sectionId;
    m_Place = selectIndex;
    // A value left from an earlier use would block OnClick_Selected and be returned on cancel.
    m_Choice = -1;
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // Set and saved on the first opening already, so it stays on even if the player cancels.
    if (!player.OtherFlag.IsOn(Define::OtherFlag::Id::EndFirstSelectDesign)) {
        player.OtherFlag.On(Define::OtherFlag::Id::EndFirstSelectDesign);
        Data::UserData::Instance()->SavePlayerData();
    }
    const auto table = GetTables().IslandSelectBuildingMasterData;
    Designs->Fill(table->GetInfosFromSectionIdAndSelection(sectionId, selectIndex, true),
                  {this, &SelectDesignPopup::OnClick_Selected});
    // Selects the first row at once, so a preview stands there and OnClick_Decide has a row
    // without any tap.
    if (!Designs->GetItemListData().IsEmpty()) OnClick_Selected(Designs->GetItemListData().First()->Info->choiceid);
}

void SelectDesignPopup::OnClick_Selected(int32_t choiceId) {
    const Shared<Row> before = Designs->Selected();
    // Ignores taps after the decision, and taps on the selected row, whose preview has been
    // requested already.
    if (m_Choice >= 0 || (before && before->Info->choiceid == choiceId)) return;
    Designs->Select(choiceId);
    if (const auto section = FindSection(m_Section))
        StartTask(section, section->CreateCompletionObjectForSelectBuilding(m_Place, choiceId));
}

void SelectDesignPopup::OnClick_Decide() {
    const Shared<Row> chosen = Designs->Selected();
    if (!chosen) return Close();
    if (!IslandEditModeData::IsOwned(*chosen->Info) && !IslandDesigns::SaleOf(*chosen->Info).CanPay()) {
        StartTask(this, TellShortage());
        return;
    }
    // Must be set before Close, because the close handler reads it.
    m_Choice = chosen->Info->choiceid;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_048, {.Volume = 80});
    Close();
}

Task<> SelectDesignPopup::TellShortage() {
    const Shared<Row> wanted = Designs->Selected();
    // Closing here leaves m_Choice at -1, so Show reports no design.
    if (co_await IslandDesigns::TellShortage(*wanted->Info)) co_return Close();
    Designs->UpdateItemDisp(); // the player may have bought jewels
}

// Removes the preview, so that the building can begin.
void SelectDesignPopup::Close(bool muteSe) {
    if (const auto section = FindSection(m_Section)) section->DestroyCompletionObject(m_Place);
    PopupBase::Close(muteSe);
}
