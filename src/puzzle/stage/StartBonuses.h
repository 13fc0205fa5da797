#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Applies the bonuses that events give at the start of a stage, in addition to the player's own boosters.
class StartBonuses : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset(); // for a new stage
    // Places special pieces for consecutive wins. If there is no room on the board, they come after a later move.
    void EventPowerUpBonusRoutine(const Callback<>& finished);
    bool IsPowerUpDue() const; // true if they have yet to come, and weren't tried since the last move
    // Offers special pieces for watching an advert, if the player has played this stage before.
    void MovieBonusRoutine(bool hasRoom, const Callback<>& finished);
    // Gives additional moves to players with a season ticket.
    void EventMoveBonusRoutine(const Callback<>& finished);

private:
    Steps<float> PowerUp(Callback<> finished);
    List<Define::Puzzle::PO_KIND> Earned() const;
    bool IsAdvertOffered() const;
    void GiveForAdvert(const Callback<>& finished);

    bool mPowerUpBonusDone = false;
    bool m_IsShown = false;
};
