#pragma once

#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"
#include "engine/values/Vector3.h"

namespace engine {
class Camera;
class CanvasGroup;
class Image;
class Label;
class Sprite;
} // namespace engine
class TavroButton;

// The marker of a ruin on the map, with its progress.
class SearchEventRuins : public Component {
public:
    ENUM(State, int32_t, Opend = 0, Complete, Completed, Unopned);

    void Initialize(int32_t id, int32_t maxHp, const Shared<Sprite>& icon, const Shared<Sprite>& awake,
                    const Ref<Camera>& view, Vector3 worldPosition, std::function<void(int32_t)> onClick);
    int32_t Id() const { return m_Id; }
    State CurrentState() const { return m_State; }
    void SetState(State state);

    // Sets the gauge at once.
    void SetHpGauge(int32_t damage);
    // Fills the gauge with an animation. Returns false if there is nothing to fill.
    bool HpGaugeUpdate(int32_t damage, int32_t rate, float delay);
    bool IsGaugeAnimationPlaying() const { return m_Filling.IsRunning(); }
    int32_t ShownDamage() const { return m_Shown; }
    // Returns how far the gauge moves in a sixtieth of a second.
    static int32_t Step(int32_t gap, int32_t rate);

    void SetInteractable(bool isActive);
    void SetSeen(bool isSeen); // the gauge continues while it is hidden
    void ChangeScale(float rate, float seconds);

    void OnLateUpdate() override;

private:
    Routine Fill(int32_t after, int32_t rate, float delay);
    void ShowGauge();

    Ref<TavroButton> Button;
    Ref<CanvasGroup> Group;
    Ref<Image> Disc, Icon, HpGaugeFillImage;
    Ref<Label> HpText, DamageText;
    Ref<SceneObject> HpPlate, CompleteText, LockImage, Check;
    Shared<Sprite> Open, Found, Locked;
    Shared<Sprite> m_Asleep, m_Awake;

    int32_t m_Id = 0, m_Most = 1, m_Shown = 0;
    State m_State = State::Opend;
    Ref<Camera> m_View;
    Vector3 m_Place;
    Routine m_Filling;
    Tween m_Scaling;
    DESCRIBED(SearchEventRuins);
};
