#pragma once

#include "events/frame/HomeStageScreen.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class CanvasGroup;
}
struct EventFashionFortuneData;
struct FashionFortuneVerticalViewData;
namespace Data::User {
class EventFashionFortuneSave;
}
class FashionChests;
class FashionFortuneVerticalViewController;
class RewardUnit;
class TavroButton;

// The screen of the attic: shelves with boxes, a rail with the clothes that are in them, and a mirror to try them on.
class FashionFortunePopup : public HomeStageScreen {
public:
    void OnClickUseLoupe() { Do(BuyLoupe()); }
    void OnClickRedrawDress(int32_t slot);
    void OnClickRewardForcus(int32_t slot); // shows the clothes of this slot in the mirror, and scrolls to their shelf

    using HomeStageScreen::Close;
    void Close() override;

protected:
    void Fill() override;
    Task<> Due() override;
    bool MayPlay() const override;

private:
    using Chest = FashionFortuneVerticalViewData;
    struct DressRewardObject {
        Ref<SceneObject> RewardItemObject, RewardGradeImage, CheckedObject, Glow;
        Ref<RewardUnit> RewardItemImage;
        Ref<Label> Grade;
        Ref<TavroButton> RewardButton;
        DESCRIBED(DressRewardObject);
    };

    void ResetChest();
    void OnClickChestBox(const Chest& chest);
    void Select(int32_t chest); // -1 for none
    void ShowWhatCanBeHad();
    void ShowPoints();
    void InitDressIcon();
    void ShowInMirror(int32_t slot);
    void ShowNextInMirror();
    void LetCat(const Text& act, int32_t wearing = 0);
    int32_t GetGradeScrollPosition(int32_t grade) const;
    void PointAtLowestShelf() const;

    Task<> Open(int32_t chest);
    Task<> Present(List<WinEntry> dress);
    Task<> Unlock();
    Task<> Peek();
    Task<> BuyLoupe();
    Task<> Redraw(int32_t grade);
    Task<> TellLocked();
    Task<> TellShortage();
    Task<> TakeHonor();
    Task<> OfferRest();

    Ref<SceneObject> BackButtonObject, AllCompleteEffectObject, FortunePointObject, LoupeModeObject,
        HonorItemCheckObject, RenderImage, Mirror;
    Ref<RewardUnit> HonorItem;
    Ref<Label> FortunePointCountText, OpenedText, LoupeCostText;
    Ref<CanvasGroup> PeekShade, Darkness; // the dark areas around the boxes and around the cat
    List<DressRewardObject> RewardObjects;
    Ref<FashionFortuneVerticalViewController> VerticalViewController;

    Shared<EventFashionFortuneData> m_Design;
    Shared<Data::User::EventFashionFortuneSave> m_Reached;
    Shared<FashionChests> m_Chests;
    List<Shared<Chest>> m_Shown = List<Shared<Chest>>::Empty(); // by their index in the design
    int32_t m_Selected = -1, m_Peeked = -1;
    bool m_IsPeeking = false, m_WantsStage = false;
    DESCRIBED(FashionFortunePopup);
};
