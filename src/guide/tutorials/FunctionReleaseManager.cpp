/*
 * Keeps a flag for each feature that tells whether it is unlocked, and locks or unlocks the
 * registered buttons to match. Init fills the flags by checking the rows of the release table
 * against the save. Until then the dictionary is empty, and the release methods take that as a
 * sign to do nothing. Later changes go through Release, which sets the flag, refreshes the buttons
 * and can queue a tutorial, except for two features whose flag is set directly.
 */
#include "guide/tutorials/FunctionReleaseManager.h"

#include "core/define/IslandTutorialData.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/ReleaseFunctionData.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/LoginBonusState.h"
#include "ui/buttons/TavroButton.h"

using Feature = FunctionReleaseManager::eFunction;
using Row = ReleaseFunctionData::FunctionData;
using TutorialId = Define::IslandTutorialData::Id;

COMPONENT(FunctionReleaseManager);

namespace {

// A missing table or a type without rows gives an empty list, so callers can loop without a check.
List<Shared<Row>> RowsOf(Row::ReleaseType type) {
    const Shared<ReleaseFunctionData> table = GetTables().ReleaseFunctionMasterData;
    const auto* rows = table ? table->FunctionReleaseTypeDict.Find(static_cast<int32_t>(type)) : nullptr;
    return rows ? *rows : List<Shared<Row>>::Empty();
}

// A stage row is reached when the displayed stage is at least param2, so a row with 20 counts from
// stage 20 on. Any other row names an island object in param1, whose progress id the island must
// have passed. Without a save, no row counts as reached.
bool IsReached(const Row& row) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (!data) return false;
    if (row.releasetype == static_cast<int32_t>(Row::ReleaseType::Stage))
        return data->mPlayer->CurrentStageDisplayID() >= row.param2;
    const Shared<IslandData> island = GetTables().IslandMasterData;
    return island && data->mIsland->IsPassedProgressId(island->GetProgressIdFromObjectName(row.param1));
}

TutorialId TutorialOf(Feature function) {
    return Define::IslandTutorialData::ConvertFunctionReleaseIdToId(static_cast<int32_t>(function));
}

// Reads the save without a null check. The callers first make sure that the dictionary is filled,
// which Init only does when there is a save.
bool IsTutorialDone(Feature function) {
    return Data::UserData::Instance()->mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(TutorialOf(function)));
}

// Features that other code unlocks when it can show them.
bool HasOwnTime(Feature function) {
    return function == Feature::LoginBonus || function == Feature::Cashbox || function == Feature::SurveyMewkin ||
           function == Feature::AttackToMonster;
}

// The jewel box can only be shown while it is on sale.
bool CanBeShown(Feature function) { return function != Feature::Cashbox || ShopHooks::IsOnSaleJemBox(); }

} // namespace

void FunctionReleaseManager::Init() {
    // A filled dictionary means that the work is done. Without a save it stays empty, so a later
    // call can still fill it.
    if (!FunctionReleaseDic.IsEmpty() || !Data::UserData::Instance()) return;
    // Features without a row get an entry, too, because the release methods use Contains and
    // IsEmpty to see whether Init has run.
    for (int32_t function = 0; function <= static_cast<int32_t>(Feature::Max); ++function)
        FunctionReleaseDic.GetOrAdd(static_cast<Feature>(function)) = false;
    for (const auto type : {Row::ReleaseType::Island, Row::ReleaseType::Stage})
        for (const Shared<Row>& row : RowsOf(type)) {
            const auto function = static_cast<Feature>(row->id);
            if (IsReached(*row)) {
                FunctionReleaseDic.GetOrAdd(function) = true;
                // The unlock may be old while the tutorial was never finished, so it is noted
                // again at each start until its flag is set.
                if (!IsTutorialDone(function) && function != Feature::SurveyMewkin && CanBeShown(function))
                    TutorialUIManager::Instance()->RequestTutorialBackup(TutorialOf(function));
            }
            // Rows that aren't reached need this as well: it locks the buttons that were
            // registered before Init.
            ShowState(function);
        }
}

bool FunctionReleaseManager::IsReleaseFunction(Feature function) const { return FunctionReleaseDic.Get(function); }

// Buttons may come before or after Init. Early ones are only stored and get their state from Init,
// later ones get it at once.
void FunctionReleaseManager::SetObjectToDictionary(Feature function, const Ref<TavroButton>& button) {
    List<Ref<TavroButton>>& buttons = FunctionReleaseObjectDic.GetOrAdd(function);
    // Entries whose button is gone are dropped here, so the list doesn't grow each time a screen
    // is built again.
    buttons.RemoveIf([](const Ref<TavroButton>& old) { return !old; });
    if (!buttons.Contains(button)) buttons.Add(button);
    if (FunctionReleaseDic.Contains(function)) ShowState(function);
}

void FunctionReleaseManager::ShowState(Feature function) {
    const auto* buttons = FunctionReleaseObjectDic.Find(function);
    if (!buttons) return;
    // The sale is only looked up when this runs, so its start or end shows on the buttons at the
    // next call.
    const bool isReleased = IsReleaseFunction(function) && CanBeShown(function);
    // The loop runs over a copy, so it stays valid if a button's reaction registers another one.
    for (const Ref<TavroButton>& button : List<Ref<TavroButton>>(*buttons))
        if (button) button->SetActivation(isReleased);
}

void FunctionReleaseManager::Release(Feature function, bool hasTutorial) {
    FunctionReleaseDic.GetOrAdd(function) = true;
    ShowState(function);
    if (hasTutorial) TutorialUIManager::Instance()->RequestTutorial(TutorialOf(function));
}

void FunctionReleaseManager::ReleaseFunction(Feature function) {
    // Skipping an unlocked feature keeps a repeated call from queueing the tutorial again.
    if (FunctionReleaseDic.Contains(function) && !IsReleaseFunction(function)) Release(function, true);
}

void FunctionReleaseManager::ReleaseFunctionWithoutPerformance(Feature function) {
    if (FunctionReleaseDic.Contains(function) && !IsReleaseFunction(function)) Release(function, false);
}

void FunctionReleaseManager::ReleaseFunctionProgress(Feature function) {
    // Goes by the tutorial and not by the unlock flag: a feature that is unlocked but not yet
    // explained passes, and its tutorial is queued again.
    if (FunctionReleaseDic.IsEmpty() || IsTutorialDone(function)) return;
    for (const Shared<Row>& row : RowsOf(Row::ReleaseType::Island))
        if (row->id == static_cast<int32_t>(function) && IsReached(*row)) Release(function, true);
}

void FunctionReleaseManager::ReleaseFunctions() {
    if (FunctionReleaseDic.IsEmpty()) return;
    for (const auto type : {Row::ReleaseType::Island, Row::ReleaseType::Stage})
        for (const Shared<Row>& row : RowsOf(type)) {
            const auto function = static_cast<Feature>(row->id);
            // Only stage rows wait. If such a feature had an island row, it would be unlocked
            // here.
            const bool waits = type == Row::ReleaseType::Stage && HasOwnTime(function);
            if (waits || IsReleaseFunction(function) || !IsReached(*row)) continue;
            // The unlock happens in any case, and the condition only decides about the tutorial.
            Release(function, !IsTutorialDone(function) && function != Feature::SurveyMewkin && CanBeShown(function));
        }
}

void FunctionReleaseManager::ReleaseFunctionPuzzleProgress(Feature function, bool checkTutorial) {
    // With checkTutorial off, a feature whose tutorial is done can still be unlocked, and the
    // tutorial is then queued once more.
    if (FunctionReleaseDic.IsEmpty() || (checkTutorial && IsTutorialDone(function)) || !CanBeShown(function) ||
        IsReleaseFunction(function))
        return;
    for (const Shared<Row>& row : RowsOf(Row::ReleaseType::Stage)) {
        if (row->id != static_cast<int32_t>(function) || !IsReached(*row)) continue;
        if (function == Feature::SurveyMewkin || function == Feature::AttackToMonster) {
            FunctionReleaseDic.GetOrAdd(function) = true; // it appears by itself at the right time
            continue;
        }
        if (function == Feature::LoginBonus) GetLoginBonus().mLoginBonusConnectionRequest = true;
        Release(function, true);
    }
}
