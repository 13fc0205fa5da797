#pragma once

#include "events/frame/HomeStageScreen.h"
#include "events/seasonpass/PassLevels.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class Image;
} // namespace engine
class SeasonPassHorizontalViewController;
class TavroButton;

// The screen of a season's pass: a washing line through the village, on which presents hang. Both kinds of season use
// it; they differ in the stages that count.
class SeasonPassESPopup : public HomeStageScreen {
public:
    void OnClickBuyTicket();

protected:
    void Fill() override;
    Task<> Due() override;
    bool IsThrough() const override;

private:
    using Track = PassLevels::Track;

    bool IsNS() const; // true for the season that counts the city's stages
    void ShowLine();
    void Shake(float strength); // shakes everything on the line
    void ShowTicket();
    bool IsTicketWorthIt() const;
    void ShowGauge(int32_t level, int32_t points); // the progress to the next level
    void GoTo(int32_t level, float seconds);
    Task<> Rise(); // shows the points won since the last visit
    Task<> FillGauge(int32_t from, int32_t to, int32_t need, float seconds);
    Task<> Take(int32_t level, Track track);
    Task<> TakeRest();
    Task<> End(); // the end of the season
    Task<> BuyTicket();
    Task<bool> Sell(Shared<SaleItem> ticket);
    Task<> Buy(Shared<SaleItem> sale, std::function<bool()> isStillDue);
    Task<> Bring(Text product); // delivers a ticket that was paid earlier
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
    Text m_Tried; // a paid ticket that couldn't be delivered
    bool m_HasEnded = false;
    DESCRIBED(SeasonPassESPopup);
};
