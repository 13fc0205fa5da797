#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Curve.h"
#include "engine/values/Vector3.h"
#include "island/companions/MewkinGun.h"

namespace engine {
class Animator;
class VirtualCamera;
} // namespace engine

// A place of the island that a step of the progress changes. It has the step's key as its name, and below it what goes
// and what comes:
//     S0000_02 / ObjectControl / OnToOff, OffToOn
// Both hold things, or groups of things that change together, called Group00, Group01 and so on.
class IslandProgressController : public Component {
public:
    ENUM(CameraDistanceType, int32_t, NORMAL, NEAR, FAR);
    ENUM(CreateSoundKind, int32_t, NORMAL, BUILDING_WOOD, BUILDING_STONE, BUILDING_METAL, BUILDING_PAVEMENT,
         BUILDING_PUT_STONE, BUILDING_PLANT_FLOWERS, BUILDING_GROW_TREES, BUILDING_PUT_GENERAL, BUILDING_LARGE_OBJECT,
         BUILDING_SET_FIRE, BUILDING_ADD_WATER, NONE);
    ENUM(CleanSoundKind, int32_t, NORMAL, CLEAN_BROOM, CLEAN_BUILDING, CLEAN_WOOD, CLEAN_GRASS, NONE,
         CLEAN_PUT_GENERAL);

    int32_t ProgressId = -1; // by the name of its object; -1 while the island's table has no such step
    Ref<Transform> IconOrigin, ProgressOrigin; // where its marker floats, and where the camera looks
    float OffsetYForcusIcon = 0;
    bool IsFixedFocus = true;       // the camera stays while it changes
    bool mDefaultCameraMove = true; // the camera may go there at all
    CameraDistanceType mCameraDistanceType = CameraDistanceType::NORMAL;
    float mPerformCameraZoom = 0.25f;
    Vector3 PerformPositionOffset;
    float WaitTimePerObject = 0.3f, WaitTimeEndObjectControll = 0.3f;
    bool IsNoWaitOnToOff = false; // what comes doesn't wait for what goes
    bool IsNoAnimNoEffect = false;
    bool IsUseAccelCurve = false; // the pause after each thing follows the curve
    Curve AccelCurve;
    bool IsUserPerformCamera = false; // it has a view of its own, in place of the island's
    Ref<VirtualCamera> PerformanceVirtualCamera;
    bool IsUseMewkinGun = false; // cats lend a hand
    MewkinGun::MewkinGunData m_Troop;
    // Its animation "Progress" makes the change.
    bool IsUseAnimator = false;
    Ref<Animator> mAnimator;
    CreateSoundKind mCreateSoundKind = CreateSoundKind::NORMAL;
    CleanSoundKind mCleanSoundKind = CleanSoundKind::NORMAL;
    bool CantPlaySeINCameraMove = false; // silent while the camera goes from one thing to the next
    bool IsSkipCameraReturn = false;     // it stays where the change has led it

    static int32_t SoundOf(CreateSoundKind kind); // the key of its asset, or -1
    static int32_t SoundOf(CleanSoundKind kind);

    Vector3 GetProgressIconPosition() const;
    Vector3 GetProgressPerformPosition() const;
    Vector3 GetProgressPerformPositionOffset(bool isNormal) const;

    // As the save has it, without a show.
    void Init(bool isPassed);
    bool HasChanged() const; // the new things stand there
    // The camera comes, things go, others come, and the camera returns.
    Task<> PerformObjectControl();
    // The same without the camera.
    Task<> ObjectControl();

private:
    Task<> ObjectControlAllChildren(Text group, bool isOnToOff);
    // Some things only lead the camera to the next ones.
    static bool LeadsCamera(const Ref<Transform>& thing);
    Task<> FollowCamera(Ref<Transform> thing);
    void ReturnCamera();
    void TellLoader() const;
    void PutAwayOld() const;
    // How long it takes, as far as others wait for it.
    float Exchange(const Ref<Transform>& thing, bool isOnToOff) const;
    Task<> LendHand() const;
    Task<> PlayProgress() const;
    bool IsEmpty() const; // it changes nothing itself
    Ref<Transform> Group(std::string_view name) const;

    List<Ref<VirtualCamera>> mProgressVCs = List<Ref<VirtualCamera>>::Empty(); // that have led the view so far
    DESCRIBED(IslandProgressController);
};
