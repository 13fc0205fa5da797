#include "popups/player/FriendListUnitController.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarIcon.h"
#include "core/DateTimeUtil.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(FriendListUnitController, FIELD(TextIndex), FIELD(TextName), FIELD(TextActivity), FIELD(TextQuest),
          FIELD(RirePower), FIELD(TextButtonGreen), FIELD(BlockQuest), FIELD(selectedFrame), FIELD(ButtonGreen),
          FIELD(ButtonRed), FIELD(ButtonCancel), FIELD(Avatar), OPERATION(OnClick_Green), OPERATION(OnClick_Red),
          OPERATION(OnClick_Cancel), OPERATION(OnClick_Select), OPERATION(OnClickAvatarIcon));

using namespace Extensions;
using Type = TableFriendListViewData::TYPE;
using State = PlayerInfoData::PlayerState;

namespace {

constexpr struct Look {
    Type Of;
    const char* Green = nullptr;
    bool Red = false, Cancel = false, Quest = false;
} Looks[] = {
    {.Of = Type::FrienList, .Quest = true},
    {.Of = Type::Reception, .Green = "OPTIONFRIEND_APPROVE_BTN", .Red = true},
    {.Of = Type::Search, .Green = "OPTIONFRIEND_SEND_BTN"},
    {.Of = Type::Requesting, .Cancel = true},
    {.Of = Type::Request, .Green = "OPTIONFRIEND_SEND_BTN"},
    {.Of = Type::EatingContest, .Quest = true},
};

} // namespace

void FriendListUnitController::Setup(const Row& row, const Callback<Row, Tap>& tapped) {
    m_Row = row;
    m_Tapped = tapped;
    const Look& look = *std::ranges::find(Looks, row->Type, &Look::Of);
    TextIndex->SetText(ToText(row->Index));
    TextName->SetText(row->Name);
    TextActivity->SetText(look.Quest ? row->UserActivity.GetMessage() : Text(""));
    TextQuest->SetText(ToText(row->StageId));
    BlockQuest->SetActive(look.Quest);
    RirePower->SetText(ToText(row->RirePower));

    // Whoever was asked elsewhere isn't asked again.
    const Shared<PlayerInfoData> known = PlayerProfiles::FindKnown(row->FriendId);
    const bool isOffer = row->Type == Type::Search || row->Type == Type::Request;
    if (isOffer && known && known->m_PlayerState == State::FriendRequest) row->ApplyStatus = 1;
    const bool isAsked = row->ApplyStatus > 0;
    SafeSetActive(ButtonGreen, look.Green != nullptr);
    if (look.Green)
        TextButtonGreen->SetText(LocalizeManager::GetWording(isAsked ? "OPTIONFRIEND_SEND_BTN2" : look.Green));
    ButtonGreen->SetInteractable(!isOffer || (!isAsked && (!known || known->m_PlayerState == State::NotFriend)), true);
    SafeSetActive(ButtonRed, look.Red);
    SafeSetActive(ButtonCancel, look.Cancel);
    Selected(row->IsSelected);

    const bool hasRibbon = row->RibbonLimitedAt >= DateTimeUtil::NowSeconds();
    const auto outfit =
        row->UserMewkinData ? row->UserMewkinData->GetDressUpSaveData() : New<Data::User::DressUp::DrsssUpSetData>();
    Avatar->SetData(*outfit, hasRibbon ? row->RibbonId : 0);
}

void FriendListUnitController::Selected(bool isSelected) { selectedFrame->SetActive(isSelected); }
