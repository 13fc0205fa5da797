#pragma once

#include "popups/puzzle/LostRewards.h"
#include "popups/shop/SellingPopup.h"

class PuzzleGame;
class RewardUnit;
class SeasonPassTicketEffects;
class UnitNoticeLostItemController;

// The stage is lost for want of moves: the player may pay jewels to go on with more of them, or gives up.
//     const auto bonuses = co_await ContinuePopup::Show(type, continues, game);
//     if (bonuses.IsAbsent()) Lose(); else Continue(bonuses);
class ContinuePopup : public SellingPopup {
public:
    ENUM(PopupType, int32_t, MOVES_LIMIT, OUT_OF_MOVES);
    using Bonuses = List<Shared<ShopItemDatas::Item>>;

    // Continues are those that were bought in this stage. Gives the items that come with the one that was bought now,
    // which are the player's already; absent when the player gives up, who then loses what the stage has drawn. The
    // first one of all is free.
    static Task<Bonuses> Show(PopupType type, int32_t continues, Ref<PuzzleGame> game);

    void Close() override; // gives up, at the second time if something is lost by it
    void PushBackKey() override;
    void OnUpdate() override;

private:
    void InitPopup(PopupType type, int32_t continues, const Ref<PuzzleGame>& game);
    void ShowOffer();
    void ShowTicket() const;    // of a season, whose moves are among those offered
    Bonuses AllBonuses() const; // of the product, and what the board needs
    bool WarnOfLoss();          // false when nothing would be lost, or the player was warned
    void OnClick_Buy() { StartTask(this, Continue()); }
    void OnClick_Board() { ShowBoard(true); }
    void OnClick_Return() { ShowBoard(false); }
    void ShowBoard(bool isShown);
    Task<> Continue();
    void Leave();
    Task<> AskForJewels(Define::ActionLog::CHARGE_LIST_TYPE store) override;
    void OfferJewels(Ref<CommonPopup> dialog); // whatever else sells them now
    void Tell(bool isContinued) const;         // the analytics

    Ref<SceneObject> Panel, Return, Goals, Lost;
    Ref<Label> Title, Offered, Moves, LostText;
    List<Ref<RewardUnit>> Items;
    Ref<UnitNoticeLostItemController> Losses;
    Ref<SeasonPassTicketEffects> Ticket;

    Ref<PuzzleGame> m_Game;
    PopupType m_Type{};
    int32_t m_Continues = 0;
    bool m_IsFree = false, m_IsWarned = false;
    bool m_IsContinuing = false; // the player has just tapped
    int64_t m_OpenTime = 0, m_WarnTime = 0;
    List<LostReward> m_Lost;
    Bonuses m_Bonuses;
    DESCRIBED(ContinuePopup);
};
