#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

class CameraRenderingScaler;

// Adapts the rendering load to the current screen and to the player's energy-saving option: the frame rate, the
// resolution of the island, and the shadows.
class ODRManager : public SceneSingleton<ODRManager> {
public:
    ENUM(Mode, int32_t, None, Island, Puzzle, Event, Other, Debug);
    ENUM(Performance, int32_t, High, Low);

    // Reads the player's option.
    void Init();
    void SetMode(Mode mode);
    void Enter(Mode mode); // like SetMode, and also lowers the frame rate while the island is idle
    void SetPerformance(Performance performance);
    // If true, the frame rate of the island decreases while nobody touches the screen.
    bool Enable() const { return mEnable; }
    void SetEnable(bool enable) { mEnable = enable; }
    // Switches the shadows off while the map is open: call it with false when the map opens, and with true when it
    // closes.
    void SwitchShadowForMapUI(bool isOn);
    // Returns how many friends an event may show at each of its places; 0 outside of events.
    int32_t GetShowFriendAvatarNum() const;

    void OnUpdate() override;

private:
    void Apply();
    int32_t FrameRate(int32_t idlingSec) const;
    bool ShowsIsland() const { return m_Mode == Mode::Island || m_Mode == Mode::Event; }
    bool IsLow() const { return m_Performance == Performance::Low; }
    void ScaleIsland();

    Mode m_Mode = Mode::None;
    Performance m_Performance = Performance::High;
    bool mEnable = false;
    float mNoTouchTime = 0; // counts from below 0, so that a short rest changes nothing
    bool IsForceShadowSetting = false;
    Ref<CameraRenderingScaler> renderingScaler;
    DESCRIBED(ODRManager);
};
