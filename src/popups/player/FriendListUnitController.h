#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class AvatarIcon;
class TavroButton;
struct TableFriendListViewData;

// A player in a list. The type of the row says which buttons there are; whoever fills the list does what they ask for.
class FriendListUnitController : public Component {
public:
    using Row = Shared<TableFriendListViewData>;

    enum class Tap : uint8_t { Green, Red, Cancel, Select, Portrait };

    void Setup(const Row& row, const Callback<Row, Tap>& tapped);
    void Redraw() { Setup(Row(m_Row), Callback<Row, Tap>(m_Tapped)); } // what is known of the player has changed
    void Selected(bool isSelected);
    const Row& Shown() const { return m_Row; }

private:
    void OnClick_Green() { m_Tapped(m_Row, Tap::Green); }
    void OnClick_Red() { m_Tapped(m_Row, Tap::Red); }
    void OnClick_Cancel() { m_Tapped(m_Row, Tap::Cancel); }
    void OnClick_Select() { m_Tapped(m_Row, Tap::Select); }
    void OnClickAvatarIcon() { m_Tapped(m_Row, Tap::Portrait); }

    Ref<Label> TextIndex, TextName, TextActivity, TextQuest, RirePower, TextButtonGreen;
    Ref<SceneObject> BlockQuest, selectedFrame;
    Ref<TavroButton> ButtonGreen, ButtonRed, ButtonCancel;
    Ref<AvatarIcon> Avatar;
    Row m_Row;
    Callback<Row, Tap> m_Tapped;
    DESCRIBED(FriendListUnitController);
};
