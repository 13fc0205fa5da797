/*
 * Sets the frame rate, the scale of the island and the shadows in one step, Apply, from the mode,
 * the performance level and the time since the last input. OnUpdate measures that time and calls
 * Apply, so a value that was only stored, as by Init or SetEnable, takes effect with the next
 * update.
 */
#include "assets/ODRManager.h"

#include "core/define/LocalSettingFlag.h"
#include "core/drawing/CameraRenderingScaler.h"
#include "core/hooks/IslandHooks.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderSettings.h"
#include "engine/frame/Pacing.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"

COMPONENT(ODRManager);

namespace {

constexpr float c_RestSeconds = 2; // idle time starts this many seconds after a touch
constexpr int32_t c_FrameRate = 60;
constexpr float c_SlowingSeconds = 20; // the time for the change from the first of these frame rates to the second
constexpr int32_t c_IslandRates[][2] = {{60, 30}, {30, 15}};

} // namespace

void ODRManager::Init() {
    const bool isSaving = PlayerHooks::Option(Define::LocalSettingFlag::Id::EnergySaving);
    m_Performance = isSaving ? Performance::Low : Performance::High;
}

void ODRManager::SetMode(Mode mode) {
    if (mode == m_Mode) return;
    m_Mode = mode;
    Apply();
}

void ODRManager::Enter(Mode mode) {
    // Set before SetMode, whose Apply already reads it. If the mode stays the same, SetMode
    // returns early and the next OnUpdate uses the new value.
    mEnable = mode == Mode::Island;
    SetMode(mode);
}

void ODRManager::SetPerformance(Performance performance) {
    m_Performance = performance;
    Apply();
}

void ODRManager::SwitchShadowForMapUI(bool isOn) {
    // While this is set, Apply leaves the shadows alone; otherwise the next update could switch
    // them on again under the map.
    IsForceShadowSetting = !isOn;
    if (isOn) Apply();
    else RenderSettings::SetShadows(ShadowQuality::Disabled);
}

int32_t ODRManager::GetShowFriendAvatarNum() const {
    if (m_Mode != Mode::Event) return 0;
    return IsLow() ? 1 : 6;
}

void ODRManager::OnUpdate() {
    const bool isUsed = !Input::Touches().IsEmpty() || !Input::Keys().IsEmpty() || Input::WheelTurn() != 0;
    mNoTouchTime = isUsed ? -c_RestSeconds : mNoTouchTime + Time::Delta();
    Apply();
}

int32_t ODRManager::FrameRate(int32_t idlingSec) const {
    if (m_Mode != Mode::Island) return c_FrameRate;
    // Row 0 is for High, row 1 for Low. After 10 idle seconds the share is 0.5, which gives 45 at
    // High and 22 at Low, as 22.5 is cut off. Negative times count as 0, and from 20 seconds on
    // the rate stays at 30 or 15.
    const auto& [first, second] = c_IslandRates[IsLow()];
    const float share = std::clamp(static_cast<float>(idlingSec) / c_SlowingSeconds, 0.0f, 1.0f);
    return static_cast<int32_t>(static_cast<float>(first) + share * static_cast<float>(second - first));
}

void ODRManager::Apply() {
    const int32_t frameRate = FrameRate(mEnable ? static_cast<int32_t>(mNoTouchTime) : 0);
    if (Pacing::TargetRate() != frameRate) Pacing::SetTargetRate(frameRate);
    ScaleIsland();
    if (!IsForceShadowSetting)
        RenderSettings::SetShadows(ShowsIsland() && IsLow() ? ShadowQuality::Disabled : ShadowQuality::HardOnly);
}

void ODRManager::ScaleIsland() {
    const Ref<Camera> camera = IslandHooks::IslandCamera();
    if (!camera) return;
    if (!renderingScaler) {
        renderingScaler = camera->GetComponent<CameraRenderingScaler>();
        if (!renderingScaler) renderingScaler = camera->GetSceneObject()->AddComponent<CameraRenderingScaler>();
    }
    // Only the island is scaled. This has no effect while nobody calls CreateCamera(): energy is saved by the frame
    // rate and the shadows alone.
    const float scale = IsLow() ? 0.7f : 1;
    if (ShowsIsland() && renderingScaler && renderingScaler->GetScale() != scale) renderingScaler->SetScale(scale);
}
