#pragma once

#include "events/frame/HomeStageScreen.h"
#include "events/seasonpass/PassLevels.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class Image;
} // namespace engine
class SeasonPassHorizontalViewController;
class TavroButton;

// The season's pass: a washing line through the village, on which presents hang. Both kinds have it; they differ in the
// stages that count, and thus in who offers them.
class SeasonPassESPopup : public HomeStageScreen {
public:
    void OnClickBuyTicket();

protected:
    void Fill() override;
    Task<> Due() override;
    bool IsThrough() const override;

private:
    using Track = PassLevels::Track;

    bool IsNS() const; // the second kind
    void ShowLine();
    void Shake(float strength); // all that hangs on it
    void ShowTicket();
    bool IsTicketWorthIt() const;
    void ShowGauge(int32_t level, int32_t points); // on the way to the next level
    void GoTo(int32_t level, float seconds);
    Task<> Rise(); // to what the player has won since he was last here
    Task<> FillGauge(int32_t from, int32_t to, int32_t need, float seconds);
    Task<> Take(int32_t level, Track track);
    Task<> TakeRest();
    Task<> End(); // of the season
    Task<> BuyTicket();
    Task<bool> Sell(Shared<SaleItem> ticket);
    Task<> Buy(Shared<SaleItem> sale, std::function<bool()> isStillDue);
    Task<> Bring(Text product); // a ticket that was paid for
    Task<> Open(Shared<SaleItem> sale);
    Shared<SaleItem> FindTicket() const;
    Text FindPaidTicket();

    Ref<Label> LevelText, CurrentTokenText, NeedTokenText, AddTokenText, StageDispIdText;
    Ref<Image> GaugeFillImage, TokenIcon;
    Ref<SceneObject> AddTokenObject, ConversionItemText, RenderImage, SeasonPassTicketPurchased;
    Ref<TavroButton> StagePlayButton, SeasonPassTicketButton;
    Ref<SeasonPassHorizontalViewController> Line;

    Shared<EventSeasonPassESData> m_Design;
    Shared<Data::User::EventSeasonPassESSave> m_Reached;
    std::unique_ptr<PassLevels> m_Levels;
    Text m_Tried; // a paid ticket that has not come
    bool m_HasEnded = false;
    DESCRIBED(SeasonPassESPopup);
};
