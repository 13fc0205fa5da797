/*
 * Turns touches on the island into taps on the things that stand there. CheckTouchFunctionCollider
 * picks the first touch that isn't a drag, and Tap sends a ray from that point into the scene. The
 * hits are walked from near to far, and the tag on each collider selects a handler from s_Rows.
 * The handler's answer decides whether the walk goes on to the next hit. GetRayHitGroundPos uses
 * the same sorted hits, but sends its ray straight ahead from the camera and looks for ground
 * only.
 */
#include "island/IslandTouch.h"

#include "characters/AvatarLife.h"
#include "core/hooks/IslandHooks.h"
#include "engine/colliders/Collider.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "island/IslandFocus.h"
#include "island/IslandItemColliderData.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "island/companions/IslandOffers.h"
#include "island/companions/MewkinBaseController.h"
#include "island/signs/FunctionColliderController.h"
#include "island/signs/IslandHintSpot.h"
#include "island/tapevents/IslandTapEventController.h"
#include "ui/buttons/DoubleTap.h"

#include <algorithm>

namespace {

using Tag = IslandItemColliderData::ENUM_ATTR;

// Size of the list that a cast may fill. The ray for the ground gets more room, since everything
// in front of the ground takes up a place as well.
constexpr int32_t MostHits = 32, MostHitsOfGround = 128;
constexpr float TapLength = 100;

// Whether things behind the tapped one get the tap, too.
enum class Behind : bool { Silent, Answers };

// The tag alone isn't enough: the parent must carry one of the two controllers. If it has both,
// only the companion reacts. If it has neither, the tap goes on to what is behind.
Behind TapCompanion(const IslandItemColliderData& tag) {
    const auto companion = tag.mParent ? tag.mParent->GetComponent<MewkinBaseController>() : nullptr;
    const auto visitor = tag.mParent ? tag.mParent->GetComponent<AvatarFriendIslandController>() : nullptr;
    if (!companion && !visitor) return Behind::Answers;
    companion ? companion->CallTapReaction() : visitor->OnTap();
    return Behind::Silent;
}

// Lets the tap through in every case, so a companion that stands behind the cat reacts to the same
// tap.
Behind TapOwnCat(const IslandItemColliderData& tag) {
    const IslandManager& island = *IslandManager::Instance();
    if (const auto cat = tag.mParent ? tag.mParent->GetComponent<AvatarLife>() : nullptr;
        cat && !island.IsEditMode && !island.Focus->IsPhotoMode())
        cat->Tap();
    return Behind::Answers;
}

// Only the wardrobe has a screen that opens from the island.
Behind TapFunction(const IslandItemColliderData& tag) {
    const auto place = tag.mParent ? tag.mParent->GetComponent<FunctionColliderController>() : nullptr;
    if (place && place->IsOpen() && place->Function == FunctionReleaseManager::eFunction::DressUp)
        IslandHooks::OpenWardrobe();
    return Behind::Silent;
}

// The tapped object belongs to a find, which stands above it in the scene.
Behind TapFind(const IslandItemColliderData& tag) {
    const auto spot = tag.mParent ? tag.mParent->GetComponent<IslandTapEventController>(Search::Above) : nullptr;
    if (!spot) return Behind::Answers;
    IslandHooks::TouchTapEvent(spot);
    return Behind::Silent;
}

Behind TapHint(const IslandItemColliderData& tag) {
    const auto place = tag.mParent ? tag.mParent->GetComponent<IslandHintSpot>() : nullptr;
    if (!place) return Behind::Answers;
    place->OnClickHint();
    return Behind::Silent;
}

Behind TapOffer(const IslandItemColliderData& tag) {
    if (!IslandManager::Instance()->IsEditMode) IslandOffers::Tap(tag);
    return Behind::Silent;
}

// A tag without a row here is passed over like a hit without a tag, and doesn't stop the tap.
constexpr struct {
    Tag What;
    Behind (*Tap)(const IslandItemColliderData& tag);
} s_Rows[] = {
    {Tag::PURRLET, TapCompanion},       {Tag::MYMEWKIN, TapOwnCat},        {Tag::FUNCTION, TapFunction},
    {Tag::TAP_EVENT, TapFind},          {Tag::MEWKIN_HINT, TapHint},       {Tag::ADMOB_MEWKIN, TapOffer},
    {Tag::ADMOB_MEWKIN_ICON, TapOffer}, {Tag::SURVEY_MEWKIN, TapOffer},    {Tag::SURVEY_MEWKIN_ICON, TapOffer},
    {Tag::VOTE_MEWKIN, TapOffer},       {Tag::VOTE_MEWKIN_ICON, TapOffer},
};

} // namespace

void IslandTouch::CheckTouchFunctionCollider() {
    if (!IsEnableTouchFunction || !mIsland.Camera) return;
    const bool isLesson = TutorialUIManager::HasInstance() && TutorialUIManager::Instance()->IsRequestProcessing;
    // Looks at all touches, since the first one may be a thumb that rests on the screen.
    for (int32_t id = 0; const auto* finger = IslandInputManager::Instance()->GetTouchInfo(id); ++id) {
        // Comes before the tap below, so a mark that this tap opens isn't closed again by the same
        // touch. During a lesson the marks stay as they are.
        if (finger->mIsTouchTrg && !isLesson) mIsland.Markers->CloseNextProgressUI3D();
        if (finger->mIsTouch && !IsDrag(*finger)) return Tap(Vector2(finger->mCurrentPosition));
    }
}

// Measures the way in units of a 1920 by 1080 screen, so the limit feels alike on all sizes. On a
// screen of 960 by 540, 7 pixels to the right count as 14 and are still a tap, while 8 count as 16
// and are a drag.
bool IslandTouch::IsDrag(const IslandInputManager::TouchInfo& finger) {
    const Vector3 way = finger.mCurrentPosition - finger.mStartPosition;
    const float x = way.x * 1920 / static_cast<float>(std::max(Screen::Get().Width, 1));
    const float y = way.y * 1080 / static_cast<float>(std::max(Screen::Get().Height, 1));
    return x * x + y * y > LongestTap * LongestTap;
}

List<RayHit> IslandTouch::Hits(const Ray& ray, int32_t most) {
    List<RayHit> hits = List<RayHit>::OfSize(most);
    // The cast fills the list and returns how many hits it found, and the list is cut to that.
    // Without this, empty entries would be sorted among the real hits.
    hits.Resize(Collider::CastRay(ray, hits, TapLength));
    hits.Sort([](const RayHit& a, const RayHit& b) { return a.Distance < b.Distance; });
    return hits;
}

void IslandTouch::Tap(Vector2 at) {
    if (DoubleTap::IsSecondHalf(at)) return; // meant for what stood there before the first tap
    for (const RayHit& hit : Hits(mIsland.Camera->ScreenRay(at), MostHits)) {
        const Ref<IslandItemColliderData> tag = hit.What ? hit.What->GetComponent<IslandItemColliderData>() : nullptr;
        // Both ways to find nothing, no tag and no row, end up as the end of the table, so one
        // comparison below covers them.
        const auto* row =
            tag ? std::ranges::find(s_Rows, tag->mAttr, [](const auto& each) { return each.What; }) : std::end(s_Rows);
        if (row != std::end(s_Rows) && row->Tap(*tag) == Behind::Silent) return;
    }
}

// The origin is also returned without a camera, so a caller can't tell that case from a missing
// ground.
Vector3 IslandTouch::GetRayHitGroundPos() const {
    if (!mIsland.Camera) return {};
    const Ref<Transform> eye = mIsland.Camera->GetTransform();
    for (const RayHit& hit : Hits({eye->Position(), eye->Forward()}, MostHitsOfGround)) {
        const Ref<IslandItemColliderData> tag = hit.What ? hit.What->GetComponent<IslandItemColliderData>() : nullptr;
        if (tag && tag->mAttr == Tag::GROUND) return hit.Point;
    }
    return {};
}
