#include "app/states/GameStatePuzzle.h"

#include "app/loading/LoadingGaugeController.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "popups/system/CommonPopup.h"
#include "puzzle/PuzzleUtil.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameStatePuzzle);

Routine GameStatePuzzle::LoadGameState() {
    const auto island = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("ComingSoon");
    for (const Ref<Scene>& scene : Scenes::Loaded())
        if (island && scene->Name() == "PuzzleScene") Scenes::Move(Instantiate(island->Root()), scene);
    // From now on the game can also be played without the server.
    if (GetTables().mSettingManifest) {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        save->mPlayer->OtherFlag.On(Define::OtherFlag::Id::IsInitScheduleSetting);
        save->SavePlayerData();
    }
    GameStateManager::Instance()->ManualFadeInSkip = false;
    LoadingGaugeController::SetPercentage(1, true);
    const auto leave = [] {
        const Ref<GameStateManager> manager = GameStateManager::Instance();
        manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, TipsDisplay::GameToTitle);
        manager->SetNextGameState(GameStateManager::GameStateType::Title);
    };
    const auto fill = [this, leave](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::Ok, LocalizeManager::GetWording("COMINGSOON_TITLE"),
                         LocalizeManager::GetWording("COMINGSOON_BODY"));
        popup->OnClose.Append(this, leave);
    };
    PopupManager::Instance()->Show<CommonPopup>("CommonPopupMini", PopupManager::CloseType::Close, {this, fill},
                                                {this, leave});
}

Routine GameStatePuzzle::UnloadGameState() {
    PuzzleUtil::ClearPuzzleSpriteCache(); // it would keep the atlas of the board
    co_return;
}
