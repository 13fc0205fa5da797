#pragma once

#include "characters/ClothesKind.h"
#include "engine/async/Task.h"
#include "popups/companions/DressUpItemListVerticalViewData.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
} // namespace engine
class AvatarPicture;
class DressUpItemListVerticalViewController;
class HeaderCounter;
class TavroButton;

// The wardrobe: the player's cat tries on the clothes that are tapped, and keeps on those that the player owns. It
// stores five outfits. New players create their cat here, with a smaller choice.
class DressUpPopupController : public PopupBase {
public:
    using Tab = ClothesKind::Types;

    static void Show(const Event& closed, bool isFirstFlow = false);
    // Returns true if the player has left for a stage, to earn what a piece of clothing costs. Calls "leaving" just
    // before the wardrobe closes, or if it can't be shown.
    static Task<bool> Show(PopupManager::CloseType closeType, Callback<> leaving = {}, bool isFirstFlow = false);
    // True while the cat is changing, and after the player has decided.
    bool IsBusy() const { return m_State != State::Idle; }

    void PushBackKey() override;
    void ScaleFit() override {} // it covers the screen
    void OnDisable() override;

private:
    using Row = DressUpItemListVerticalViewData;
    using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;
    enum class State : uint8_t { Init, Load, Idle, Close };
    struct TabButton {
        Tab Of{};
        Ref<TavroButton> Button;
        Ref<SceneObject> Select, Notice;
        DESCRIBED(TabButton);
    };

    // Prepares the wardrobe before it opens.
    void InitPopup(const Event& cbClose, const Callback<>& cbCloseToCaller, bool isFirstFlow);
    void ShowParts();
    void ShowOutfitNumber();
    bool MayAct() const;
    void ChangeTab(Tab tab);
    void OnClickedTab(int32_t type);
    void OnClickedDecideButton();
    void OnClickedCloseButton();
    Task<> Decide();
    Task<> Cheer();
    void Leave();
    void TellOutfit() const;

    // The list of clothes
    void InitMenuScroll(bool isTryingOn);
    List<Shared<Row>> ListRows(int32_t selected);
    bool IsListed(const Clothes& clothes) const;
    void ShowFilters();
    void ShowMaterialNum(int32_t itemId);
    void UpdateMenuButton();
    void OnAct(int32_t itemId, Row::Act act);
    void OnClickChangeScrollViewType();
    void OnClickFilterOwne();
    void OnClickFilterBookMark();
    void Select(int32_t itemId);
    Ref<DressUpItemListVerticalViewController> Shown() const { return Lists[m_View]; }

    // What the cat wears
    int32_t WornItem(Tab tab) const;
    void SetMyMewkinClothes(Tab tab, int32_t itemId, bool isBought = false);
    void PutOnModel(Tab tab, int32_t itemId);
    void MyMewkinRevertClothes() { PutOnModel(m_Tab, WornItem(m_Tab)); }
    void ShowOutfit(State until);
    void OnClickDressSetChange(int32_t add);
    void OnClickedRandomButton();
    Task<> Buy(int32_t itemId);
    // Returns true if the player leaves to get what is missing.
    Task<bool> TellWhatIsShort(Shared<Clothes> clothes);

    Ref<AvatarPicture> Picture;
    Ref<Transform> WallPaperRoot;
    List<TabButton> Tabs;
    Ref<Label> TitleText, SetText;
    Ref<SceneObject> SetObject, SetCursorLeft, SetCursorRight, BtnClose, NormalHeader, Filters, BlockBookmarkEmpty;
    List<Ref<SceneObject>> FirstViewObjectList; // shown only to new players
    Ref<TavroButton> CloseLimitedFirst;
    List<Ref<DressUpItemListVerticalViewController>> Lists; // the same clothes in two layouts
    Ref<SceneObject> OwneFilterMark, BookMarkFilterMark;
    Ref<Label> BlockTextMess;     // names the active filter
    Ref<HeaderCounter> Materials; // how many the player has of the item that pays for the selected clothes

    State m_State = State::Init;
    Tab m_Tab = Tab::HEAD;
    int32_t m_View = 0; // index in Lists
    bool m_IsFirstFlow = false, m_IsRandomSelect = false, m_IsBuying = false;
    bool m_IsOnlyOwned = false, m_IsOnlyMarked = false;
    Callback<> m_Leaving;
    bool m_WantsToPlay = false;
    DESCRIBED(DressUpPopupController);
};
