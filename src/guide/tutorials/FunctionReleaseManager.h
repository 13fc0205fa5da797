#pragma once

#include "core/SceneSingleton.h"
#include "engine/describe/Enum.h"

class TavroButton;

// Which features of the game the player has: some open with the island's progress, others with a stage. Buttons that
// belong to one are locked until then.
class FunctionReleaseManager : public SceneSingleton<FunctionReleaseManager> {
public:
    ENUM(eFunction, int32_t, None, PlayPuzzle, Booster, Shop, Recruit, PictureBook, Cashbox, FriendIsland, Photo,
         Expedition, Acorn, DressUp, IslandEdit, LoginBonus, SurveyMewkin, AttackToMonster, InAppAchievement, Max);

    void Init(); // from the save, once
    bool IsReleaseFunction(eFunction function) const;
    void SetObjectToDictionary(eFunction function, const Ref<TavroButton>& button);

    // The player has come further. The first time its tutorial is queued, too.
    void ReleaseFunctionProgress(eFunction function);
    void ReleaseFunctions(); // all that are open by now, but for those of stages that are asked for one by one
    void ReleaseFunctionPuzzleProgress(eFunction function, bool checkTutorial);
    void ReleaseFunction(eFunction function);
    void ReleaseFunctionWithoutPerformance(eFunction function);

private:
    void Release(eFunction function, bool hasTutorial);
    void ShowState(eFunction function);

    Dict<eFunction, bool> FunctionReleaseDic = Dict<eFunction, bool>::Empty();
    Dict<eFunction, List<Ref<TavroButton>>> FunctionReleaseObjectDic = Dict<eFunction, List<Ref<TavroButton>>>::Empty();
    DESCRIBED(FunctionReleaseManager);
};
