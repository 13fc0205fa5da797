#pragma once

#include "popups/puzzle/LostRewards.h"
#include "popups/shop/SellingPopup.h"

class PuzzleGame;
class RewardUnit;
class SeasonPassTicketEffects;
class UnitNoticeLostItemController;

// Offered when the player has run out of moves: they can pay jewels to continue with more, or give up.
//     const auto bonuses = co_await ContinuePopup::Show(type, continues, game);
//     if (bonuses.IsAbsent()) Lose(); else Continue(bonuses);
class ContinuePopup : public SellingPopup {
public:
    ENUM(PopupType, int32_t, MOVES_LIMIT, OUT_OF_MOVES);
    using Bonuses = List<Shared<ShopItemDatas::Item>>;

    // "continues" counts those that were bought earlier in this stage. Returns the items that come with the purchase,
    // which have been granted already, or an absent list if the player gives up. Giving up forfeits the prize that was
    // drawn for the stage. The player's very first continue is free.
    static Task<Bonuses> Show(PopupType type, int32_t continues, Ref<PuzzleGame> game);

    void Close() override; // gives up; if that loses anything, the first call only warns of it
    void PushBackKey() override;
    void OnUpdate() override;

private:
    void InitPopup(PopupType type, int32_t continues, const Ref<PuzzleGame>& game);
    void ShowOffer();
    void ShowTicket() const;    // shows the ticket of a season pass, whose extra moves are part of the offer
    Bonuses AllBonuses() const; // the items of the product, and those that the board needs
    bool WarnOfLoss();          // returns false if nothing would be lost, or if the player has been warned
    void OnClick_Buy() { StartTask(this, Continue()); }
    void OnClick_Board() { ShowBoard(true); }
    void OnClick_Return() { ShowBoard(false); }
    void ShowBoard(bool isShown);
    Task<> Continue();
    void Leave();
    Task<> AskForJewels(Define::ActionLog::CHARGE_LIST_TYPE store) override;
    void OfferJewels(Ref<CommonPopup> dialog); // adds links to all current sales of jewels
    void Tell(bool isContinued) const;         // informs the analytics

    Ref<SceneObject> Panel, Return, Goals, Lost;
    Ref<Label> Title, Offered, Moves, LostText;
    List<Ref<RewardUnit>> Items;
    Ref<UnitNoticeLostItemController> Losses;
    Ref<SeasonPassTicketEffects> Ticket;

    Ref<PuzzleGame> m_Game;
    PopupType m_Type{};
    int32_t m_Continues = 0;
    bool m_IsFree = false, m_IsWarned = false;
    bool m_IsContinuing = false; // the player has tapped, and the purchase is about to start
    int64_t m_OpenTime = 0, m_WarnTime = 0;
    List<LostReward> m_Lost;
    Bonuses m_Bonuses;
    DESCRIBED(ContinuePopup);
};
