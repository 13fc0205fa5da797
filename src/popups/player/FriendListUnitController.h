#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "social/TableFriendListViewData.h"
#include "ui/lists/TableViewController.h"

namespace engine {
class Image;
class Label;
class RawImage;
class Sprite;
} // namespace engine
class PortraitStudio;
class TavroButton;

// A player in a list of friends. The type of the row decides which buttons it has; the owner of the list handles their
// taps.
class FriendListUnitController : public TableViewCellBase<TableFriendListViewData> {
public:
    using Row = Shared<TableFriendListViewData>;

    enum class Tap : uint8_t { Green, Red, Cancel, Select, Portrait };

    void Setup(const Row& row, const Callback<Row, Tap>& tapped);
    void UpdateItemData(const Row& row) override;
    const Row& Shown() const { return m_Row; }
    Ref<Transform> Portrait() const;

private:
    void OnClick_Green() { m_Tapped(m_Row, Tap::Green); }
    void OnClick_Red() { m_Tapped(m_Row, Tap::Red); }
    void OnClick_Cancel() { m_Tapped(m_Row, Tap::Cancel); }
    void OnClick_Select() { m_Tapped(m_Row, Tap::Select); }
    void OnClickAvatarIcon() { m_Tapped(m_Row, Tap::Portrait); }

    Ref<Label> TextIndex, TextName, TextActivity, TextQuest, RirePower, PowerBelow, TextButtonGreen;
    Ref<SceneObject> BlockQuest, BlockPower; // BlockQuest is shown for friends, and BlockPower for all others
    Ref<SceneObject> selectedFrame, Wool;    // Wool is the thread to the next row
    Ref<TavroButton> ButtonGreen, ButtonRed, ButtonCancel;
    Ref<RawImage> Face;
    Ref<PortraitStudio> Portraits;
    Ref<Image> Pin;
    List<Shared<Sprite>> PinColors = List<Shared<Sprite>>::Empty();
    List<Ref<SceneObject>> MastersRanks; // by rank, from the first
    Row m_Row;
    Callback<Row, Tap> m_Tapped;
    DESCRIBED(FriendListUnitController);
};

class FriendListVerticalViewController : public VerticalViewController<TableFriendListViewData> {
public:
    Callback<FriendListUnitController::Row, FriendListUnitController::Tap> OnTapped;
    DESCRIBED(FriendListVerticalViewController);
};
