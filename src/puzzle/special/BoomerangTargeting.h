#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangScores.h"

#include <functional>

class BoomerangFlights;

// What a boomerang flies to.
class BoomerangTargeting : public PuzzleConcern {
public:
    using Targets = List<HomingCalData>;

    explicit BoomerangTargeting(PuzzleGame& game);
    ~BoomerangTargeting();
    void Reset() { mBoomerangTargetList.Clear(); }

    const std::unique_ptr<BoomerangFlights> Flights;

    // The cells that are worth a hit, the best first.
    Targets CalcBoomerangTargets(bool isCarpetEnable) const;
    Targets SearchBoomerangTargets(bool isCarpetEnable) const; // for a hit on a single cell
    // By what the whole line or square brings.
    Targets SearchBoomerangLineTargets(bool isCarpetEnable, bool isVertical) const;
    Targets SearchBoomerangBombTargets(bool isCarpetEnable) const;
    // Takes out the first one, with the other cells of a large piece.
    HomingCalData TakeTarget(Targets& list) const;

    void CrushSP_HomingAround(const AreaCrush::Shot& shot, Vector2Int crushpos);
    // Those of one match never fly to the same target.
    void CrushSP_BoomerangTarget(const AreaCrush::Shot& shot, int32_t crushnum);
    void CrushSP_HomingTarget_SPMixStripe(const AreaCrush::Shot& shot, bool vertical);
    void CrushSP_BoomerangTarget_SPMixBomb(const AreaCrush::Shot& shot);
    void CreateTripleBoomerang(const AreaCrush::Shot& shot, Vector2Int startPos, int32_t crushnum);
    void ThrowFromOutside(int32_t crushnum); // as the cats do
    // From the pieces of a large match, all but four of them.
    void CreateInstantBoomerang(const AreaCrush::Shot& shot, const PieceList& polist);

private:
    // From where each one starts, by its number.
    using Starts = std::function<Vector2Int(int32_t)>;

    void Throw(const AreaCrush::Shot& shot, Targets& targets, int32_t count, int32_t key, const Starts& start);
    void ThrowMore(const AreaCrush::Shot& shot, int32_t most);
    // True when a vortex has swallowed it.
    bool FlyLoaded(const AreaCrush::Shot& shot, int32_t key, const HomingCalData& target);

    Targets mBoomerangTargetList;
    int32_t mPreBoomerangMatchId = 0;
};
