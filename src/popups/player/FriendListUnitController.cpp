/*
 * Draws one player in a friend list, with the buttons and blocks that the Looks table gives for
 * the row's type. Rows of a list arrive through UpdateItemData, which takes the tap callback from
 * the list controller above the cell; a caller without such a list can use Setup directly. Setup
 * keeps the row and the callback, and each tap passes that row back together with the kind of tap.
 */
#include "popups/player/FriendListUnitController.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarIcon.h"
#include "characters/PortraitStudio.h"
#include "core/DateTimeUtil.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "social/PlayerProfiles.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(FriendListVerticalViewController, BASE(ViewBaseController));
COMPONENT(FriendListUnitController, FIELD(TextIndex), FIELD(TextName), FIELD(TextActivity), FIELD(TextQuest),
          FIELD(RirePower), FIELD(PowerBelow), FIELD(TextButtonGreen), FIELD(BlockQuest), FIELD(BlockPower),
          FIELD(selectedFrame), FIELD(Wool), FIELD(ButtonGreen), FIELD(ButtonRed), FIELD(ButtonCancel), FIELD(Face),
          FIELD(Portraits), FIELD(Pin), FIELD(PinColors), FIELD(MastersRanks), OPERATION(OnClick_Green),
          OPERATION(OnClick_Red), OPERATION(OnClick_Cancel), OPERATION(OnClick_Select), OPERATION(OnClickAvatarIcon));

using namespace Extensions;
using Type = TableFriendListViewData::TYPE;
using State = PlayerInfoData::PlayerState;

namespace {

constexpr struct Look {
    // Green is the wording key of the green button, and a null key hides that button. Quest
    // chooses between BlockQuest and BlockPower.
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

void FriendListUnitController::UpdateItemData(const Row& row) {
    const auto list = GetSceneObject()->GetComponent<FriendListVerticalViewController>(Search::Above);
    Setup(row, list->OnTapped);
    // Index counts from 1 here, so the last row gets no thread: of 3 rows, 1 and 2 have one, and 3
    // < 3 is false.
    Wool->SetActive(row->Index < list->GetItemListData().Count());
}

Ref<Transform> FriendListUnitController::Portrait() const { return Face->GetTransform(); }

void FriendListUnitController::Setup(const Row& row, const Callback<Row, Tap>& tapped) {
    m_Row = row;
    m_Tapped = tapped;
    // The result is dereferenced without a check for the end, so a new type needs its entry in
    // Looks before a row can use it.
    const Look& look = *std::ranges::find(Looks, row->Type, &Look::Of);
    TextIndex->SetText(ToText(row->Index));
    TextName->SetText(row->Name);
    TextActivity->SetText(look.Quest ? row->UserActivity.GetMessage() : Text(""));
    TextQuest->SetText(ToText(row->StageId));
    BlockQuest->SetActive(look.Quest);
    BlockPower->SetActive(!look.Quest);
    for (const Ref<Label>& power : {RirePower, PowerBelow}) power->SetText(ToText(row->RirePower));
    // Colours repeat down the list: with 3 colours, row 4 gives (4 - 1) % 3 = 0, the first again.
    // The max keeps an index of 0 from becoming negative.
    if (!PinColors.IsEmpty()) Pin->SetSprite(PinColors[std::max(row->Index - 1, 0) % PinColors.Count()]);

    // Players who have got a request from elsewhere, such as their profile, can't get another one here.
    const Shared<PlayerInfoData> known = PlayerProfiles::FindKnown(row->FriendId);
    const bool isOffer = row->Type == Type::Search || row->Type == Type::Request;
    // This writes into the shared row, not just into the cell, so the request is still marked when
    // the same row is drawn again.
    if (isOffer && known && known->m_PlayerState == State::FriendRequest) row->ApplyStatus = 1;
    const bool isAsked = row->ApplyStatus > 0;
    SafeSetActive(ButtonGreen, look.Green != nullptr);
    if (look.Green)
        TextButtonGreen->SetText(LocalizeManager::GetWording(isAsked ? "OPTIONFRIEND_SEND_BTN2" : look.Green));
    // Approving is open to taps at any time. An offer is open only if no request has been sent and
    // the player is either not known yet or known as NotFriend, so someone who is already a friend
    // can't be asked from a search result.
    ButtonGreen->SetInteractable(!isOffer || (!isAsked && (!known || known->m_PlayerState == State::NotFriend)), true);
    SafeSetActive(ButtonRed, look.Red);
    SafeSetActive(ButtonCancel, look.Cancel);
    selectedFrame->SetActive(row->IsSelect);

    // The limit is compared in seconds, and the ribbon still counts in its last second. After
    // that, 0 is passed as the rank.
    const bool hasRibbon = row->RibbonLimitedAt >= DateTimeUtil::NowSeconds();
    const auto outfit =
        row->UserMewkinData ? row->UserMewkinData->GetDressUpSaveData() : New<Data::User::DressUp::DrsssUpSetData>();
    outfit->RightHandItemId = outfit->LeftHandItemId = outfit->EffectItemId = -1; // not visible in a portrait
    outfit->WallPaperItemId = 0;
    Portraits->Show(*outfit, Face);
    AvatarIcon::ShowRibbon(MastersRanks, hasRibbon ? row->RibbonId : 0);
}
