#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

class CameraRenderingScaler;

// Keeps the load of drawing in line with what is on the screen and with the player's energy-saving option: how many
// frames are drawn, how finely the island is, and whether there are shadows.
class ODRManager : public SceneSingleton<ODRManager> {
public:
    ENUM(Mode, int32_t, None, Island, Puzzle, Event, Other, Debug);
    ENUM(Performance, int32_t, High, Low);

    // Takes the performance from the player's option.
    void Init();
    void SetMode(Mode mode);
    void Enter(Mode mode); // the same, and it slows down on the island alone
    void SetPerformance(Performance performance);
    // While it is on, the island slows down as long as nobody touches the screen.
    bool Enable() const { return mEnable; }
    void SetEnable(bool enable) { mEnable = enable; }
    // The map needs none: false when it opens, true when it closes.
    void SwitchShadowForMapUI(bool isOn);
    // How many friends an event may show at each of its places.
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
