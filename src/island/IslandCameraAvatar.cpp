#include "characters/AvatarLife.h"
#include "core/hooks/IslandHooks.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Joystick.h"
#include "engine/ui/Pointers.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"

#include <algorithm>
#include <cmath>

// The view over the shoulder of the player's cat. A touch on the right half of the screen turns it, and the joystick on
// the left half moves the cat.

namespace {

constexpr float BlendSeconds = 0.5f;
constexpr float TPSCameraFollowOffsetMin = 0.5f, TPSCameraFollowOffsetMax = 9;
constexpr float EyesOfCat = 0.7f;

Ref<AvatarLife> Cat() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    return island && island->mAgentParent ? island->mAgentParent->GetComponent<AvatarLife>(Search::Below) : nullptr;
}

Ref<Transform> EyesOf(const AvatarLife& cat) {
    if (const Ref<Transform> known = cat.GetTransform()->Find("Eyes")) return known;
    const Ref<Transform> eyes = SceneObject::Create("Eyes", cat.GetTransform())->GetTransform();
    eyes->SetLocalPosition({0, EyesOfCat, 0});
    return eyes;
}

// Returns a heading from behind the cat, turned as little as possible so that the camera stands in no house and looks
// through none.
float OpenHeading(const VirtualCamera& view, Vector3 cat) {
    constexpr float Room = 0.5f;
    const NavigationMesh* const ground = NavigationGround::Current();
    const auto isBlocked = [&](Vector3 place) {
        place.y = ground->HeightAt(place.x, place.z, cat.y - 100);
        // Places over the sea are open.
        return std::abs(place.y - cat.y) < 2 && !ground->FindNearest(place, Room).HasValue();
    };
    for (const float turn : {0, 40, -40, 80, -80, 120, -120, 180}) {
        const Vector3 way = Quaternion::Euler(0, view.Heading + turn, 0) * view.Offset;
        bool isOpen = true;
        for (const float share : {0.25f, 0.5f, 0.75f, 1.0f})
            isOpen = isOpen && (!ground || !isBlocked(cat + way * share));
        if (isOpen) return view.Heading + turn;
    }
    return view.Heading;
}

void ShowStick(bool isShown) {
    if (const Ref<Joystick> stick = IslandHooks::MoveJoyStick()) stick->GetSceneObject()->SetActive(isShown);
}

} // namespace

void IslandCameraController::SwitchTPSAvatarCamera() {
    const Ref<AvatarLife> cat = Cat();
    if (!cat || !TPSCamera || !Brain()) return;
    LetGo();
    mCameraState = CameraState::TPS_AVATAR;
    cat->SetLed(true);
    TPSCamera->Follow = cat->GetTransform();
    TPSCamera->LookAt = EyesOf(*cat);
    TPSCamera->Heading = OpenHeading(*TPSCamera, cat->GetTransform()->Position());
    TPSCamera->SetEnabled(true);
    TPSCamera->Arrive();
    m_Turned = {TPSCamera->Heading, TPSCamera->Offset.y};
    m_TurningFinger = -1;
    Brain()->BlendSeconds = BlendSeconds;
}

void IslandCameraController::DisableTPSAvatarCamera() {
    ShowStick(false);
    if (TPSCamera) TPSCamera->SetEnabled(false);
    if (Brain()) Brain()->BlendSeconds = DefaultBlendSeconds;
    const Ref<AvatarLife> cat = Cat();
    if (!cat) return;
    cat->SetLed(false);
    IslandManager::Instance()->Focus->LookAt(cat->GetTransform()->Position());
}

void IslandCameraController::FollowAvatar() {
    if (!Brain() || !TPSCamera) return;
    if (Brain()->Active().Id() == TPSCamera.Id() && !Brain()->IsBlending()) {
        Brain()->BlendSeconds = DefaultBlendSeconds;
        ShowStick(true);
    }
    TurnTPSCamera();
    // The view follows the touch smoothly.
    const float share = std::min(Time::Delta() * 6, 1.0f);
    TPSCamera->Heading += (m_Turned.x - TPSCamera->Heading) * share;
    TPSCamera->Offset.y += (m_Turned.y - TPSCamera->Offset.y) * share;
}

void IslandCameraController::TurnTPSCamera() {
    const auto width = static_cast<float>(std::max(Screen::Get().Width, 1)),
               height = static_cast<float>(std::max(Screen::Get().Height, 1));
    bool isHeld = false;
    for (const Touch& touch : Input::Touches()) {
        if (touch.Phase == TouchPhase::Canceled || Pointers::IsOverUi(touch.Finger)) continue;
        // A touch that began on the left half never turns the view.
        if (touch.Phase == TouchPhase::Began && m_TurningFinger < 0 && touch.Position.x >= width / 2) {
            m_TurningFinger = touch.Finger;
            m_TurnedAt = touch.Position;
        }
        if (touch.Finger != m_TurningFinger) continue;
        isHeld = touch.IsDown(); // with few frames, the last part of a turn comes together with its end
        const Vector2 way = touch.Position - std::exchange(m_TurnedAt, touch.Position);
        m_Turned.x += way.x * 360 / width;
        m_Turned.y = std::clamp(m_Turned.y - way.y / height * 7, TPSCameraFollowOffsetMin, TPSCameraFollowOffsetMax);
    }
    if (!isHeld) m_TurningFinger = -1;
}
