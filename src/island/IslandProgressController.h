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

// A place of the island that a step of the progress changes. Its object has the step's key as its name. Below it are
// the things that disappear, and those that appear:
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

    int32_t ProgressId = -1;                   // from the name of its object; -1 if the island's table has no such step
    Ref<Transform> IconOrigin, ProgressOrigin; // where its marker floats, and where the camera looks
    float OffsetYForcusIcon = 0;
    bool IsFixedFocus = true;       // the camera stays here during the change; otherwise the player may look elsewhere
    bool mDefaultCameraMove = true; // the camera may go there at all
    CameraDistanceType mCameraDistanceType = CameraDistanceType::NORMAL;
    float mPerformCameraZoom = 0.25f;
    Vector3 PerformPositionOffset;
    float WaitTimePerObject = 0.3f, WaitTimeEndObjectControll = 0.3f;
    bool IsNoWaitOnToOff = false; // new things don't wait until the old ones have disappeared
    bool IsNoAnimNoEffect = false;
    bool IsUseAccelCurve = false; // AccelCurve gives the pause before each thing, in place of WaitTimePerObject
    Curve AccelCurve;
    bool IsUserPerformCamera = false; // uses PerformanceVirtualCamera in place of the island's camera
    Ref<VirtualCamera> PerformanceVirtualCamera;
    bool IsUseMewkinGun = false; // a troop of cats helps
    MewkinGun::MewkinGunData m_Troop;
    // The change is the animator's state "Progress".
    bool IsUseAnimator = false;
    Ref<Animator> mAnimator;
    CreateSoundKind mCreateSoundKind = CreateSoundKind::NORMAL;
    CleanSoundKind mCleanSoundKind = CleanSoundKind::NORMAL;
    bool CantPlaySeINCameraMove = false; // silent while the camera goes from one thing to the next
    bool IsSkipCameraReturn = false;     // the camera stays where the change has led it

    static int32_t SoundOf(CreateSoundKind kind); // the key of the sound's asset, or -1
    static int32_t SoundOf(CleanSoundKind kind);

    Vector3 GetProgressIconPosition() const;
    Vector3 GetProgressPerformPosition() const;
    Vector3 GetProgressPerformPositionOffset(bool isNormal) const;

    // Shows the place as it is before or after its step, without animations.
    void Init(bool isPassed);
    bool HasChanged() const; // whether the new things show
    // Plays the change: the camera comes, old things disappear, new ones appear, and the camera returns.
    Task<> PerformObjectControl();
    // Plays the change without the camera.
    Task<> ObjectControl();

private:
    Task<> ObjectControlAllChildren(Text group, bool isOnToOff);
    // True for things that only lead the camera to the next ones.
    static bool LeadsCamera(const Ref<Transform>& thing);
    Task<> FollowCamera(Ref<Transform> thing);
    void ReturnCamera();
    void TellLoader() const;
    void PutAwayOld() const;
    // Makes a thing disappear or appear. Returns the seconds to wait after it, if it is the last one.
    float Exchange(const Ref<Transform>& thing, bool isOnToOff) const;
    Task<> LendHand() const;
    Task<> PlayProgress() const;
    bool IsEmpty() const; // the step changes nothing here
    Ref<Transform> Group(std::string_view name) const;

    // Virtual cameras that have taken over during the change.
    List<Ref<VirtualCamera>> mProgressVCs = List<Ref<VirtualCamera>>::Empty();
    DESCRIBED(IslandProgressController);
};
