#include "island/IslandBuild.h"

#include "app/loading/LoadWatch.h"
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "island/IslandFocus.h"
#include "island/IslandMusic.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "tutorials/FunctionReleaseManager.h"

static void Mark(int32_t step) { GetLoadWatch().UpdateResearchBugInfo(step); }

Routine IslandBuild::InitIslandNew(int32_t selectId) {
    mIsland.IsEndInit = false;
    Mark(300);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    if (selectId < 0) selectId = data->mIsland->SelectId;
    Mark(302);
    mIsland.Music->PlayBGM_Progress();
    Mark(309);
    if (!data->mIsland->InfoPerIslandDic.Contains(selectId)) {
        data->mIsland->InfoPerIslandDic.Put(selectId, New<Data::User::Island::InfoPerIsland>());
        data->SaveIslandData();
    }
    Mark(312);
    co_await Seconds(0);
    Mark(319);
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    mIsland.Focus->InitIslandBounds();
    mIsland.IsEndInit = true;
    Mark(321);
}
