#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "events/seasonpass/PassLevels.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class RewardUnit;
class TavroButton;

// A level of the pass on the washing line, with what hangs there.
class SeasonPassUnitController : public Component {
public:
    using Track = PassLevels::Track;

    void Setup(const PassLevels& levels, int32_t level, bool hasTicket, int32_t reached);
    Callback<int32_t, Track> OnTake; // the player wants what is ready

    void OnClickFreeRewardReceive() { OnTake(m_Level, Track::Free); }
    void OnClickTicketRewardReceive() { OnTake(m_Level, Track::Ticket); }
    void Shake(float strength);                           // a breeze, or the joy of a new level
    void Drop(Track track, const Ref<Transform>& basket); // what has just been taken

    void OnUpdate() override;

private:
    struct Present {
        Ref<Transform> Cloth; // swings
        Ref<Image> Linen;
        Ref<RewardUnit> Item;
        Ref<SceneObject> Ready, Folded, Lock;
        DESCRIBED(Present);
    };
    static void Show(const Present& present, const PassLevels& levels, int32_t level, Track track, bool isLocked,
                     const Shared<Sprite>& linen);

    Present Free, Ticket;
    List<Shared<Sprite>> Linens; // in turn
    Shared<Sprite> Silk, BestLinen, BestSilk, LevelOn, LevelOff, LevelBest;
    Ref<Image> Level;
    Ref<Label> LevelText;
    Ref<SceneObject> Pole; // behind the last level that was reached
    int32_t m_Level = 0;
    float m_Strength = 1;
    DESCRIBED(SeasonPassUnitController);
};
