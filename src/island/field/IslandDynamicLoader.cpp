/*
 * Keeps a table with one entry for each thing of the layout and brings the scene in line with it.
 * In each update, while loading is enabled, it finds the point that the camera looks at, gathers
 * the wanted things within reach of it, and starts to load the first of them. A loaded template
 * comes back to Create, which places the object and attaches the identifier through which
 * CheckRemove is called later. Init has to fill the table before anything can load, and its round
 * number tells current loads from outdated ones.
 */
#include "island/field/IslandDynamicLoader.h"

#include "assets/ResManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/async/Wait.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "island/IslandFocus.h"
#include "island/IslandObjectController.h"
#include "island/field/IslandObjectLayoutIdentifier.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "social/FriendManager.h"

#include <algorithm>

COMPONENT(IslandDynamicLoader, FIELD(DistanceLoadPriority0), FIELD(DistanceRemovePriority0),
          FIELD(DistanceLoadPriority1), FIELD(DistanceRemovePriority1), FIELD(MapExclusionSize),
          FIELD(IslandObjectLayoutData));

namespace {

// How many things may load at once: normally, and while nobody sees the island yet.
constexpr size_t MostAtOnce = 5, MostBehindCurtain = 60;
constexpr float CommonView = 42; // distance from the camera to what it looks at

const IslandManager& Island() { return *IslandManager::Instance(); }
bool IsHidden() { return Island().IsOpening || !Island().IsEndInit; }

// A thing without a step, or in the area 9999, counts as passed. During a visit, the friend's
// progress decides instead of the player's.
bool IsPassed(const IslandDynamicLoader::Layout& what) {
    if (what.AreaId == what.WhateverTheProgress || what.ProgressId < 0) return true;
    const Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    return FriendManager::IsVisiting() ? save.IsPassedProgressIdFriend(what.ProgressId)
                                       : save.IsPassedProgressId(what.ProgressId);
}

} // namespace

Ref<IslandDynamicLoader> IslandDynamicLoader::Of(const IslandManager& island) {
    return island.IslandRoot ? island.IslandRoot->GetComponent<IslandDynamicLoader>() : nullptr;
}

// The objects are destroyed before the table is cleared, since its entries hold the loader's
// references to them. Without layout data the table stays empty.
void IslandDynamicLoader::Init() {
    RemoveAll();
    ++m_Round; // things that are still loading are dropped
    m_Things.Clear();
    IsReady = false;
    if (!IslandObjectLayoutData) return;
    for (const Shared<Layout>& what : IslandObjectLayoutData->IslandObjectLayoutList)
        m_Things.Put(what->LayoutId, {.What = what});
}

void IslandDynamicLoader::EnableDynamicLoader() {
    CallAfter(this, 0, [this] { IsLoadEnable = true; });
}

// Unknown ids are ignored. Withdrawing the permission only prevents further loading; an object
// that already exists stays until it is removed.
void IslandDynamicLoader::Permit(int32_t layoutId, bool isPermitted) {
    if (Thing* thing = m_Things.Find(layoutId)) thing->IsPermitted = isPermitted;
}

// Finds the point around which things are loaded. Stories and the view over the cat's shoulder look anywhere, also from
// close to the ground, where near things count as well. From higher up, more is seen.
void IslandDynamicLoader::FindLookPoint() {
    const Ref<IslandCameraController> rig = Island().CameraController;
    if (!rig) return;
    const Vector3 eye = rig->GetTransform()->Position(), ahead = rig->GetTransform()->Forward();
    const float farthest = DistanceLoadPriority1 + 2 * std::max(eye.y, 0.0f);
    // Follows the view down to height 0: from a height of 30 with ahead.y = -0.6 that is 30 / 0.6
    // = 50, below the limit of 26 + 2 * 30 = 86. A view that is level or goes upwards never meets
    // the ground, so it gets the limit itself.
    const float far = ahead.y < 0 ? std::clamp(eye.y / -ahead.y, 0.0f, farthest) : farthest;
    PosCameOrigin = eye + ahead * far;
    // Only widens, and at most doubles: 50 / 42 makes all distances about 1.19 times as long,
    // while anything nearer than 42 leaves them as they are.
    m_Width = std::clamp(far / CommonView, 1.0f, 2.0f);
}

// True if the thing has to be loaded. The things of a step wait until the step's group is active.
bool IslandDynamicLoader::IsWanted(Thing& thing) {
    if (!thing.IsPermitted || thing.IsLoading || thing.IsMissing || thing.Object) return false;
    // The parent is looked up once and then kept. If it isn't found, the search is repeated in the
    // next update that finds the thing within reach.
    if (!thing.Parent) thing.Parent = GetTransform()->Find(thing.What->PathParent);
    return thing.Parent && thing.Parent->GetSceneObject()->IsActiveInHierarchy();
}

void IslandDynamicLoader::OnUpdate() {
    if (!IsLoadEnable || !IslandManager::HasInstance()) return;
    FindLookPoint();
    m_Near.clear();
    size_t loading = 0;
    for (auto& [id, thing] : m_Things) {
        loading += thing.IsLoading;
        const float far = (thing.What->Position - PosCameOrigin).LengthSquared(), reach = Reach(thing.What->Priority);
        // Things that can be seen from afar are loaded first.
        if (far <= reach * reach && IsWanted(thing)) m_Near.push_back({far + (thing.What->Priority ? 1e6f : 0), id});
    }
    // Things that are missing, not permitted or below an inactive parent are in neither count, so
    // they can't hold this up.
    IsReady = m_Near.empty() && !loading;
    const size_t most = IsHidden() ? MostBehindCurtain : MostAtOnce;
    // The inner minimum keeps the unsigned difference from wrapping. If 20 things still load when
    // the limit falls from 60 to 5, the result is 5 - 5 = 0 new ones.
    const size_t count = std::min(m_Near.size(), most - std::min(most, loading));
    std::partial_sort(m_Near.begin(), m_Near.begin() + static_cast<ptrdiff_t>(count), m_Near.end());
    for (size_t i = 0; i < count; ++i) Load(m_Near[i].second);
}

void IslandDynamicLoader::Load(int32_t layoutId) {
    Thing& thing = m_Things[layoutId];
    thing.IsLoading = true;
    // The round is captured by value. If Init runs before the template arrives, the numbers differ
    // and the result is dropped, as the id may belong to a new entry by then.
    const auto create = [this, layoutId, round = m_Round](const Shared<Template>& made) {
        if (round == m_Round) Create(layoutId, made);
    };
    const Callback<> miss(this, [this, layoutId, round = m_Round] {
        if (round != m_Round) return;
        // Stays set until Init builds new entries, so that a template that can't be loaded isn't
        // requested again in every frame.
        m_Things[layoutId].IsMissing = true;
        m_Things[layoutId].IsLoading = false; // so that others can load in its place
    });
    ResManager::Instance()->AddressableLoadAsset<Template>(
        thing.What->NameTemplate, {this, create}, ResManager::CachePriority::Scene, {this, [miss] { miss(); }}, miss);
}

void IslandDynamicLoader::Create(int32_t layoutId, const Shared<Template>& made) {
    Thing& thing = m_Things[layoutId];
    thing.IsLoading = false;
    // The parent may have vanished during loading.
    if (thing.Object || !thing.Parent) return;
    const Layout& what = *thing.What;
    thing.Object = Instantiate(made->Root(), thing.Parent);
    thing.Object->SetName(what.NameObject);
    // The identifier skips its distance check without this entry, so the object would never be
    // removed for being too far away.
    Extensions::GetOrAddComponent<IslandObjectLayoutIdentifier>(thing.Object)->LayoutData = thing.What;
    const Ref<Transform> place = thing.Object->GetTransform();
    // Set after the object is below its parent, because the layout holds world positions. The
    // scale, however, is relative to the parent.
    place->SetPosition(what.Position);
    place->SetRotation(what.QuatRotaion);
    place->SetLocalScale(what.Scale);
    if (const auto body = thing.Object->GetComponent<IslandObjectController>()) {
        body->SetSclaeBase(what.Scale.x, what.Scale.y, what.Scale.z);
        IsPassed(what) ? body->InitOn() : body->InitOff();
    }
    // Behind the curtain things have their full size at once. Otherwise they grow from nothing
    // within half a second, going slightly beyond their size before they settle.
    if (IsHidden()) return;
    place->SetLocalScale(Vector3::Zero);
    TweenScale(place, what.Scale, 0.5f).SetEase(Ease::OutBack);
}

void IslandDynamicLoader::Remove(Thing& thing) {
    // The entry is emptied first, so it counts as not loaded and can be loaded again when the view
    // returns.
    if (const Ref<SceneObject> object = std::exchange(thing.Object, nullptr)) Destroy(object);
}

void IslandDynamicLoader::CheckRemove(int32_t layoutId, int32_t priority) {
    Thing* thing = m_Things.Find(layoutId);
    if (!thing) return;
    // Farther than the loading distance, so that things at the edge don't come and go. With a
    // width of 1 and priority 0, a thing at 38 isn't loaded, but stays if it is already there,
    // until it is beyond 42.
    const float reach = (priority ? DistanceRemovePriority1 : DistanceRemovePriority0) * m_Width;
    if ((thing->What->Position - PosCameOrigin).LengthSquared() > reach * reach) Remove(*thing);
}

void IslandDynamicLoader::RemoveAll() {
    for (auto& thing : m_Things) Remove(thing.Value);
}

void IslandDynamicLoader::RenderOffMapExclusion() {
    // Shows everything from an earlier call again, so that the choice is made afresh.
    RenderOnMapExclusion();
    const auto isSmall = [this](const Bounds& box) {
        // Extents are half sides: 1.0 gives a side of 2, which is still hidden, and 1.1 gives 2.2,
        // which stays.
        return 2 * std::max({box.extents.x, box.extents.y, box.extents.z}) <= MapExclusionSize;
    };
    for (const auto& thing : m_Things) {
        if (!thing.Value.Object) continue;
        const auto known = thing.Value.Object->GetComponent<IslandObjectLayoutIdentifier>();
        if (known && known->forceDisp) continue;
        for (const Ref<Renderer>& renderer : thing.Value.Object->GetComponents<Renderer>(Search::Below))
            if (renderer->IsEnabled() &&
                ((known && known->IgnoreMapExclusionSizeCheck) || isSmall(renderer->GetBounds())))
                MapExclusionList.Add(renderer);
    }
    for (const Ref<Renderer>& renderer : MapExclusionList) renderer->SetEnabled(false);
}

void IslandDynamicLoader::RenderOnMapExclusion() {
    for (const Ref<Renderer>& renderer : MapExclusionList)
        if (renderer) renderer->SetEnabled(true);
    MapExclusionList.Clear();
}
