#pragma once

#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class Ruins;
class SearchEventField;
class SearchEventMiningReward;
class SearchEventRuins;
class TavroButton;

// The player digs at a ruin. Finds pop up around it, and at the end its cat wakes up.
class SearchEventMiningPopup : public PopupBase {
public:
    enum class Left : uint8_t { Done, NoPickaxes };
    struct Site {
        Shared<Ruins> Rules;
        Ref<SearchEventField> Field;
        Ref<SearchEventRuins> Marker;
        int32_t EventId = 0;          // the id on the server
        bool IsDoneByFriends = false; // only the animation of the waking cat is left
    };
    static Task<Left> Show(Site site);

    void OnClickUsePickaxe();
    void OnClickGetCompleteReward() { m_IsOpened = true; }
    using PopupBase::Close;
    void Close(bool muteSe) override;

    void PushBackKey() override; // presses the button that leads on
    void Open(bool autoLock, bool muteSe) override;
    void OnUpdate() override;

    // Returns where a prize lands around the ruin, relative to the ring. The lower part is excluded.
    static Vector2 GenerateRandomPointInDonut(float innerRadius, float outerRadius);

private:
    Vector2 FreePoint(const List<Vector2>& taken) const;
    void Fill();
    void ShowUse();
    Task<> Dig();
    Task<> Celebrate(List<WinEntry> held);
    Task<> PopOut(List<WinEntry> found);
    Task<> Refuse();
    float Left_() const;

    Ref<TavroButton> miningButton, getCompleteRewardButton, closeButton;
    Ref<Image> HpGaugeFillImage, Icon;
    Ref<Label> SearchItemCountText, HpText, DamageText;
    Ref<SceneObject> HpGaugeOutlineImage, TitleBoard, Hint, Petals;
    Ref<Transform> rewardRoot;
    Ref<SearchEventMiningReward> miningRewardTemplate;
    float innerRadius = 0.3f, outerRadius = 0.7f;

    Site m_Site;
    Left m_Left{};
    bool m_IsDigging = false, m_IsOpened = false;
    DESCRIBED(SearchEventMiningPopup);
};
