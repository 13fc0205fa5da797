#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceMark.h"

// Machines that are charged during the player's moves, and act at the end of the turn.
class Machines : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetUp();   // for each phase
    void EndTurn(); // resets the machines that have fired
    // Called when a machine has taken all its hits. Returns false if it has nothing to do.
    bool RequestAction(PuzzleObject& machine);
    bool IsActionRequested(const PuzzleObject& machine) const;

    // The grill turns three pieces into meat, and breaks.
    bool CanMakeMeat() const; // true if a grill is due, and there are enough pieces for it
    void MakeMeat();
    bool IsMakingMeat() const { return m_IsMakingMeat; }

    // A full lever makes all ballistas shoot.
    bool IsBallistaCharged() const; // also after they have shot, if their own shots have filled another lever
    void ShootBallistas();
    bool IsShooting() const { return m_Ballistas == Shots::Shooting; }

    // The cats' cannon fires once for each loaded ball, at the cell that the player has chosen.
    void LoadCannon(PuzzleObject& ball);
    bool IsCannonLoaded() const { return m_Balls > 0; }
    void FireCannon();
    bool IsFiring() const { return m_IsFiring; }
    bool SetCannonTarget(Vector2Int cell); // returns false if the cannon can't fire there
    Vector2Int CannonTarget() const { return m_Target; }

    bool IsShotDue() const { return m_Ballistas != Shots::None || m_Balls > 0 || m_IsFiring; }

private:
    // A grill, and the pieces that it will turn into meat.
    struct Meal {
        PieceMark Grill;
        List<PieceMark> Pieces = List<PieceMark>::Empty();
    };
    enum class Shots { None, Charged, Shooting, Done };

    PieceList PiecesForMeat() const;
    List<Meal> ChooseMeat();
    Steps<float> Grill(List<Meal> meals);

    PieceList FullLevers(bool isPulled) const;
    PieceList Ballistas() const;
    Steps<float> Shoot();

    PuzzleObject* Cannon() const; // the cannon of the current phase, or null
    void SetUpCannon();
    void CrushNekoCannonBomb(Vector2Int cell);
    Steps<float> Fire();

    List<PieceMark> m_Grilled = List<PieceMark>::Empty(); // grills that have yet to make their meat
    bool m_IsMakingMeat = false;
    Shots m_Ballistas = Shots::None;
    int32_t m_Balls = 0, m_BallsOnTheWay = 0;
    bool m_IsFiring = false;
    Vector2Int m_Target;
};
