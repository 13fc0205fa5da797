#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangScores.h"

#include <functional>

class BoomerangFlights;

// Chooses the targets of boomerangs, and throws them.
class BoomerangTargeting : public PuzzleConcern {
public:
    using Targets = List<HomingCalData>;

    explicit BoomerangTargeting(PuzzleGame& game);
    ~BoomerangTargeting();
    void Reset() { mBoomerangTargetList.Clear(); }

    const std::unique_ptr<BoomerangFlights> Flights;

    // Returns all cells that are worth a hit, the best first.
    Targets CalcBoomerangTargets(bool isCarpetEnable) const;
    Targets SearchBoomerangTargets(bool isCarpetEnable) const; // for hits on a single cell
    // Rate each cell by the value of the whole line or square around it.
    Targets SearchBoomerangLineTargets(bool isCarpetEnable, bool isVertical) const;
    Targets SearchBoomerangBombTargets(bool isCarpetEnable) const;
    // Removes and returns the first target. Also removes the other cells of a large piece. A water vortex stays in the
    // list, which must not be empty.
    HomingCalData TakeTarget(Targets& list) const;

    void CrushSP_HomingAround(const AreaCrush::Shot& shot, Vector2Int crushpos);
    // The boomerangs of one match never fly to the same target.
    void CrushSP_BoomerangTarget(const AreaCrush::Shot& shot, int32_t crushnum);
    void CrushSP_HomingTarget_SPMixStripe(const AreaCrush::Shot& shot, bool vertical);
    void CrushSP_BoomerangTarget_SPMixBomb(const AreaCrush::Shot& shot);
    void CreateTripleBoomerang(const AreaCrush::Shot& shot, Vector2Int startPos, int32_t crushnum);
    void ThrowFromOutside(int32_t crushnum); // throws boomerangs from outside the board, as the cats do
    // Throws a boomerang for each piece of a large match beyond the fourth.
    void CreateInstantBoomerang(const AreaCrush::Shot& shot, const PieceList& polist);

private:
    // Returns the start of each boomerang, by its number.
    using Starts = std::function<Vector2Int(int32_t)>;

    void Throw(const AreaCrush::Shot& shot, Targets& targets, int32_t count, int32_t key, const Starts& start);
    void ThrowMore(const AreaCrush::Shot& shot, int32_t most);
    // Returns true if a water vortex swallows the boomerang.
    bool FlyLoaded(const AreaCrush::Shot& shot, int32_t key, const HomingCalData& target);

    Targets mBoomerangTargetList;
    int32_t mPreBoomerangMatchId = 0;
};
