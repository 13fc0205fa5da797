#pragma once

#include "engine/async/Callback.h"
#include "events/seasonpass/PassLevels.h"
#include "ui/lists/TableViewController.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class RewardUnit;
class TavroButton;

struct SeasonPassRow {
    const PassLevels& Levels;
    int32_t Level = 0, Reached = 0;
    bool HasTicket = false;
    Callback<int32_t, PassLevels::Track> Take; // called when the player taps a present
};

// The washing line with the levels of the pass.
class SeasonPassHorizontalViewController : public HorizontalViewController<SeasonPassRow> {
    DESCRIBED(SeasonPassHorizontalViewController);
};

// A level with its presents.
class SeasonPassUnitController : public TableViewCellBase<SeasonPassRow> {
public:
    using Track = PassLevels::Track;

    void UpdateItemData(const Shared<SeasonPassRow>& row) override;

    void OnClickFreeRewardReceive() { m_Row->Take(m_Row->Level, Track::Free); }
    void OnClickTicketRewardReceive() { m_Row->Take(m_Row->Level, Track::Ticket); }
    void Shake(float strength);                           // used for a breeze, and to celebrate a new level
    void Drop(Track track, const Ref<Transform>& basket); // the present that was just taken

    void OnUpdate() override;

private:
    struct Present {
        Ref<Transform> Cloth; // the swinging part
        Ref<Image> Linen;
        Ref<RewardUnit> Item;
        Ref<SceneObject> Ready, Folded, Lock;
        DESCRIBED(Present);
    };
    static void Show(const Present& present, const PassLevels& levels, int32_t level, Track track, bool isLocked,
                     const Shared<Sprite>& linen);

    Present Free, Ticket;
    List<Shared<Sprite>> Linens; // used in turn
    Shared<Sprite> Silk, BestLinen, BestSilk, LevelOn, LevelOff, LevelBest;
    Ref<Image> Level;
    Ref<Label> LevelText;
    Ref<SceneObject> Pole; // behind the last level that was reached
    Shared<SeasonPassRow> m_Row;
    float m_Strength = 1;
    DESCRIBED(SeasonPassUnitController);
};
