#pragma once

#include "events/frame/EventScreen.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class CanvasGroup;
class Image;
class Material;
class Template;
} // namespace engine
struct EventLogTrialData;
namespace Data::User {
class EventLogTrialSave;
}
class LogTrialRender;
class RewardUnit;
class River;

// The screen of the river: the player taps a log, and the cat jumps there.
class LogTrialPopup : public EventScreen {
public:
    LogTrialPopup();
    ~LogTrialPopup() override;

    void OnClickTap(int32_t row); // a log of the next line, counted from the left
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;
    Task<> ShowHelp() override;
    bool IsThrough() const override;

private:
    void ShowPoints();
    void ShowRewards();
    void ShowLevel();
    void ShowTargets(bool isShown); // the logs that can be tapped, and an instruction
    Task<> Jump(int32_t row);
    Task<> Sink();
    Task<> Celebrate(List<WinEntry> prize);
    Task<> Fade(float to) const; // 1 hides the creek
    void PlaySound(int32_t sound) const;

    Ref<CanvasGroup> Curtain;
    Ref<Label> GaugeText, TicketText;
    Ref<Image> GaugeImage, TicketImage;
    List<Ref<RewardUnit>> LevelRewardItemUnits; // by level, each with an object "Checked"
    Ref<Transform> CurrentLevelRewardCursor;
    Ref<SceneObject> PlayMessageText, ShortageMessageText;
    Shared<Template> FieldObjectTemplate;
    Ref<LogTrialRender> m_Field;
    List<Ref<SceneObject>> LogCursorObjectList; // the marks on logs that can be tapped, by row

    Shared<EventLogTrialData> m_Design;
    Shared<Data::User::EventLogTrialSave> m_Reached;
    std::unique_ptr<River> m_River;
    Shared<Material> m_Rim; // the outline of the number of jumps
    DESCRIBED(LogTrialPopup);
};
