/*
 * Dresses a picture of the player's cat in the given items, or shows a companion instead if one is
 * among them. InitPopup logs the items first, then lets ShowCompanion decide between the two, and
 * only without a companion builds an outfit from the item ids. The outfit goes to the avatar
 * picture, whose callback then sets the wallpaper and shows or hides the cat.
 */
#include "popups/companions/PreviewDressPopup.h"

#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "characters/CompanionPicture.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/GameEvent.h"
#include "save/UserData.h"
#include "save/events/IEventSave.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PreviewDressPopup, BASE(PopupBase), FIELD(Picture), FIELD(Companion), FIELD(WallPaperRoot),
          FIELD(Discription), FIELD(IconImage));

using namespace Extensions;

void PreviewDressPopup::Show(const List<int32_t>& itemIds, const Callback<>& closed) {
    // Captures copies of the list and the callback, since the references may be gone by the time
    // the dialog is filled.
    const auto fill = [=](const Ref<PreviewDressPopup>& popup) {
        popup->OnClose.Append(popup, [closed] { closed(); }); // set first, in case something below fails
        popup->InitPopup(itemIds);
    };
    PopupManager::Instance()->Show<PreviewDressPopup>(AddressableKeyEnum::PreViewDressPopup,
                                                      PopupManager::CloseType::Back, {Process, fill}, closed);
}

// Shows the first companion among the items. If there is one, all other items are ignored.
bool PreviewDressPopup::ShowCompanion(const List<int32_t>& itemIds) const {
    // Companion items are the ids from 200000 to 299999, and the rest is the companion's own id:
    // item 200012 is companion 12, while 300000 is no companion.
    constexpr int32_t First = 200000, End = 300000;
    const int32_t* item = itemIds.Find([](int32_t id) { return id >= First && id < End; });
    // An id in the range that has no data counts as no companion, and the dialog goes on to show
    // clothes.
    const auto info = item ? MewkinData::Find(*item - First) : Shared<MewkinData::MewkinInfo>();
    Companion->SetActive(static_cast<bool>(info));
    if (!info) return false;
    CompanionPicture::ShowMewkin(Companion, info->mewkinid, info->pictwaitanimation);
    Discription->SetText(Format(LocalizeManager::GetWording("COMMON_RESIDENT_PREVIEW"), info->LocalizeMewkinName()));
    return true;
}

void PreviewDressPopup::InitPopup(const List<int32_t>& itemIds) {
    TellAnalytics(itemIds);
    const bool isCompanion = ShowCompanion(itemIds);
    Picture->GetSceneObject()->SetActive(!isCompanion);
    SafeSetActive(WallPaperRoot, !isCompanion);
    SafeSetActive(IconImage, false);
    if (isCompanion) return;
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const Data::User::DressUp& worn = *Data::UserData::Instance()->mDressUp;
    // Face and material start with what the player wears, so they change only if an item belongs
    // to them. The other slots start at -1, which means that no item was chosen.
    Data::User::DressUpItems outfit{-1, worn.FaceItemId, -1, -1, -1, -1, -1, worn.MaterialItemId, -1, -1};
    Text names = "";
    for (const int32_t item : itemIds) {
        const ClothesKind* kind = ClothesKind::Find(item);
        const auto clothes = table ? table->GetMyMewkinClothesInfoFromClothesDict(item) : nullptr;
        if (!kind || !clothes) continue;
        // The kind points to the slot that the item fills. Of two items for the same slot the
        // later one is worn, but both names are listed, as in "A / B".
        outfit.*(kind->Worn) = item;
        names = names + (names.IsEmpty() ? "" : " / ") + LocalizeManager::GetWording(clothes->itemnamekey);
    }
    Discription->SetText(names);

    const bool isWallPaper = outfit.WallPaperItemId >= 0;
    // Runs after Show has been asked for the picture, so the avatar is fetched here and may be
    // missing. For clothes, SetWallPaper gets -1.
    const auto show = [=, this] {
        const Ref<AvatarController> cat = Picture->Avatar();
        if (!cat) return;
        cat->Dress.SetWallPaper(outfit.WallPaperItemId, WallPaperRoot, false);
        isWallPaper ? cat->HideMewkin() : cat->ShowMewkin();
    };
    Picture->Show(outfit, {this, show});

    // An icon can stand for one item only. For a wallpaper it stays hidden.
    IconImage->GetSceneObject()->SetActive(itemIds.Count() == 1 && !isWallPaper);
    const auto icon = [this](const Shared<Sprite>& sprite) { IconImage->SetSprite(sprite); };
    // The count also guards itemIds[0] against an empty list.
    if (itemIds.Count() == 1) ItemHelper::GetIconSprite(itemIds[0], {this, icon});
}

// Looks for the picture at each drag, and does nothing if there is none below Companion. Only
// sideways movement turns it.
void PreviewDressPopup::OnDrag(PointerEvent& event) {
    if (const Ref<CompanionPicture> picture = Companion->GetComponent<CompanionPicture>(Search::Below))
        picture->Turn(event.Movement.x);
}

// Sends one entry per item. The event id is 0 unless the route leads to an event that has stages
// and a save.
void PreviewDressPopup::TellAnalytics(const List<int32_t>& itemIds) const {
    const Text route = ActionLog::RouteToDialog();
    const GameEvent* event = GameEvent::FindByDialog(route.View());
    const auto save = event && event->Stages != Define::Stage::EventType::None ? event->Save() : nullptr;
    const int32_t eventId = save ? save->GetActionLogEventID() : 0;
    for (const int32_t item : itemIds)
        ActionLog::Send_preview_dialog({.enter_route = route, .item_id = item, .ev_id = eventId}, false);
}
