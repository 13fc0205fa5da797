#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

class TavroButton;

// Knows which features of the game the player has unlocked. Some unlock with the island's progress, others with a
// stage. The buttons of a feature are locked until then.
class FunctionReleaseManager : public SceneSingleton<FunctionReleaseManager> {
public:
    ENUM(eFunction, int32_t, None, PlayPuzzle, Booster, Shop, Recruit, PictureBook, Cashbox, FriendIsland, Photo,
         Expedition, Acorn, DressUp, IslandEdit, LoginBonus, SurveyMewkin, AttackToMonster, InAppAchievement, Max);

    void Init(); // reads the state from the save, once, and notes the tutorials that are due
    bool IsReleaseFunction(eFunction function) const;
    void SetObjectToDictionary(eFunction function, const Ref<TavroButton>& button);

    // These unlock features that the player has reached. For the first time a feature's tutorial is queued, too.
    void ReleaseFunctionProgress(eFunction function);
    void ReleaseFunctions(); // unlocks all that are due, except features of stages that other code unlocks one by one
    void ReleaseFunctionPuzzleProgress(eFunction function, bool checkTutorial);
    // These unlock a feature whatever the player has reached, with its tutorial or without it. Nothing is saved, so
    // this only lasts until the next start. Before Init, they do nothing.
    void ReleaseFunction(eFunction function);
    void ReleaseFunctionWithoutPerformance(eFunction function);

private:
    void Release(eFunction function, bool hasTutorial);
    void ShowState(eFunction function);

    Dict<eFunction, bool> FunctionReleaseDic = Dict<eFunction, bool>::Empty();
    Dict<eFunction, List<Ref<TavroButton>>> FunctionReleaseObjectDic = Dict<eFunction, List<Ref<TavroButton>>>::Empty();
    DESCRIBED(FunctionReleaseManager);
};
