#pragma once

#include "events/bingo/BingoRoll.h"
#include "events/frame/EventScreen.h"

namespace engine {
class ScrollView;
}
struct EventBingoData;
class BingoRewardUnitController;
class BingoSheetView;
class TavroButton;

// The picnic: won stages give treats, and each treat goes to the next plate.
class BingoPopup : public EventScreen {
public:
    void OnClickBingoRoll();
    void OnClickSkip();
    void OnClickSale() { Do(ShowSale()); }
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;

private:
    void ShowNumbers(int32_t tickets, int32_t bingos);
    void ShowTickets(int32_t tickets);
    void ShowGoals();
    void ShowButtons(bool isServing);
    void ShowOffer();
    void PraiseOffer();
    Task<> Serve();
    Task<> ServeSheet(BingoRoll::Sheet sheet, int32_t& bingos);
    Task<> ShowSale();

    Ref<Label> BingoTotalNum, BingoMaxNum, BingoTicketNum, StageDispIdText, SaleRemainTimeText;
    Ref<TavroButton> UseTicketButton, SkipButton, StagePlayButton;
    Ref<SceneObject> SaleRoot, SaleSpeechBubble, ConversionItemText, RenderImage;
    Ref<SceneObject> LeftArrow, RightArrow; // visible if there are more goals on that side
    Ref<SceneObject> Bubble;                // beside the player's cat
    Ref<Label> Words;                       // the text of the bubble
    Ref<BingoSheetView> Sheet;
    Ref<ScrollView> Goals;
    Ref<BingoRewardUnitController> Goal; // the original of all goals
    Ref<Transform> Basket;
    Ref<SceneObject> FullBasket, EmptyBasket;

    Shared<EventBingoData> m_Design;
    Shared<Data::User::EventBingoSave> m_Reached;
    List<Ref<BingoRewardUnitController>> m_Goals;
    int64_t m_OfferAt = 0; // the time of the last look at the offers
    int32_t m_Sound = 0;   // the pitch rises with each group of guests that is fed
    bool m_HasToldEnd = false;
    DESCRIBED(BingoPopup);
};
