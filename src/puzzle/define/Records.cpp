/*
 * Compares two steps of a piece's path by content; positions are reduced to x and y first, so
 * steps that differ just in z are equal.
 */
#include "puzzle/define/Records.h"

namespace Define::Puzzle {

bool operator==(const MoveInfoDetail& a, const MoveInfoDetail& b) {
    const auto place = [](const Vector3& p) { return Vector2(p.x, p.y); };
    return place(a.startpos) == place(b.startpos) && place(a.distpos) == place(b.distpos) && a.grvdir == b.grvdir &&
           a.warp == b.warp && a.warpindex == b.warpindex && a.warpmask == b.warpmask &&
           a.collectable == b.collectable && a.traileffect == b.traileffect;
}

} // namespace Define::Puzzle
