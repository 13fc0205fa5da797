/*
 * Shows one icon and reports presses to its parent, separately for usable and locked icons.
 * UpdateContent shows the loading mark until the sprite arrives.
 */
#include "popups/player/PlayerIcon.h"

#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"

COMPONENT(PlayerIcon, FIELD(mIconLoading), FIELD(mFrame), FIELD(mSelectedFrame), FIELD(mLocked), FIELD(mIcon),
          OPERATION(OnClick_SelectBtn));

void PlayerIcon::SetData(IPlayerIconParent* parent, const Data& data, bool isUsable) {
    mParent = parent;
    mData = data;
    SetSelect(false);
    UpdateContent(isUsable);
}

// Reads mData, so SetData must have run before.
void PlayerIcon::UpdateContent(bool isUsable) {
    mUsable = isUsable;
    mLocked->SetActive(!isUsable);
    mIconLoading->SetActive(true);
    mIcon->GetSceneObject()->SetActive(false);
    const auto show = [this, data = mData](const Shared<Sprite>& icon) {
        // If the icon changes from A to B before A's sprite is there, A's callback ends here and
        // the loading mark stays until B's arrives.
        if (data != mData) return; // shows another icon meanwhile
        mIcon->SetSprite(icon);
        mIcon->GetSceneObject()->SetActive(true);
        mIconLoading->SetActive(false);
    };
    ItemHelper::GetIconSprite(mData->id, {this, show});
}

void PlayerIcon::SetSelect(bool isSelected) {
    mFrame->SetActive(!isSelected);
    mSelectedFrame->SetActive(isSelected);
}

void PlayerIcon::OnClick_SelectBtn() {
    if (!mParent) return;
    if (mUsable) mParent->SelectPlayerIcon(mData, this);
    else mParent->SelectUnusablePlayerIcon(mData, this);
}
