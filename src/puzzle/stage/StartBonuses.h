#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What events give at the start of a stage, besides what the player has brought along.
class StartBonuses : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset(); // a stage is created
    // Special pieces for stages that were won in a row. Without room on the board they come after a later move.
    void EventPowerUpBonusRoutine(const Callback<>& finished);
    bool IsPowerUpDue() const; // they have yet to come, and none was offered since the last move
    // Special pieces for an advert that the player watches, on stages of a kind that he knows.
    void MovieBonusRoutine(bool hasRoom, const Callback<>& finished);
    // Moves for those who have the ticket of a season.
    void EventMoveBonusRoutine(const Callback<>& finished);

private:
    Steps<float> PowerUp(Callback<> finished);
    List<Define::Puzzle::PO_KIND> Earned() const;
    bool IsAdvertOffered() const;
    void GiveForAdvert(const Callback<>& finished);

    bool mPowerUpBonusDone = false;
    bool m_IsShown = false;
};
