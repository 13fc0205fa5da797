/*
 * Turns a click into a preview of the ids in itemIds. The press decides which ids those are, or
 * pauses the button if the validation fails or no id is found. The click, which OnStart connects
 * to Preview, then shows what the press has left there.
 */
#include "ui/buttons/PreviewButton.h"

#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Parse.h"
#include "engine/text/Regex.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(PreviewButton, BASE(TavroButton));

void PreviewButton::OnStart() {
    TavroButton::OnStart();
    OnClick.Append(this, &PreviewButton::Preview);
}

void PreviewButton::SetItems(const List<int32_t>& itemIds) {
    autoItemIdSet = false;
    this->itemIds = itemIds;
}

void PreviewButton::OnPointerDown(PointerEvent& event) {
    if (PreClickValidation && !PreClickValidation()) {
        PauseFunction(CoolTime);
        return;
    }
    if (autoItemIdSet) {
        // The search runs at each press, so a sprite swapped since the last one is noticed.
        itemIds = FindItems();
        if (itemIds.IsEmpty()) {
            PauseFunction(CoolTime);
            return;
        }
    }
    TavroButton::OnPointerDown(event);
}

List<int32_t> PreviewButton::FindItems() const {
    constexpr int32_t Companions = 200000;
    // Takes six digits after an underscore. "resident_100012" gives 100012, which is returned as
    // 300012 if it isn't clothes and the companion table knows it.
    static const Regex Number("_(\\d{6})");
    for (const Ref<Image>& image : GetSceneObject()->GetComponents<Image>(Search::Below)) {
        const Shared<Sprite> sprite = image->GetSprite();
        const List<Text> match = sprite ? Number.Match(sprite->Name().View()) : List<Text>();
        if (match.Count() < 2) continue;
        const int32_t id = ParseOr<int32_t>(match[1].View(), 0);
        if (ItemHelper::IsDressUpItem(id)) return {id};
        const Shared<MewkinData> companions = GetTables().MewkinMasterData;
        if (sprite->Name().Contains("resident_") && companions && companions->GetMewkinInfoFromDictWithId(id))
            return {id + Companions};
    }
    return {};
}

void PreviewButton::Preview() {
    m_BeforePreview();
    // During a tutorial the closing callback comes at once, without a preview.
    if (itemIds.IsEmpty() || UiHooks::IsTutorialProcessing()) OnClosePreviewDressPopup();
    else UiHooks::PreviewDress(itemIds, {this, [this] { OnClosePreviewDressPopup(); }});
}
