#pragma once

#include "core/Prelude.h"
#include "design/player/PlayerIconDatas.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}
class PlayerIcon;

// Implemented by dialogs that offer icons to choose from.
class IPlayerIconParent {
public:
    using Data = Shared<PlayerIconDatas::PlayerIconData>;

    virtual ~IPlayerIconParent() = default;
    virtual void SelectPlayerIcon(const Data& data, const Ref<PlayerIcon>& icon) = 0;
    // Called for a locked icon.
    virtual void SelectUnusablePlayerIcon(const Data& data, const Ref<PlayerIcon>& icon) = 0;
};

// An icon that the player can choose as their picture.
class PlayerIcon : public Component {
public:
    using Data = IPlayerIconParent::Data;

    void SetData(IPlayerIconParent* parent, const Data& data, bool isUsable); // the parent must outlive this icon
    void UpdateContent(bool isUsable);
    void SetSelect(bool isSelected);
    bool IsUsable() const { return mUsable; }

private:
    void OnClick_SelectBtn();

    Ref<SceneObject> mIconLoading, mFrame, mSelectedFrame, mLocked;
    Ref<Image> mIcon;
    IPlayerIconParent* mParent = nullptr;
    Data mData;
    bool mUsable = false;
    DESCRIBED(PlayerIcon);
};
