/*
 * Decides between two stages whether files have to be loaded, and records the outcome in the
 * player's save. Find() turns the player's flags into a question and changes nothing; Check()
 * measures the size of the labels in question, asks through a dialog and, after a download, sends
 * the game into the puzzle state again.
 */
#include "puzzle/stage/StageDownloads.h"

#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/dialogs/AssetsDLPopup.h"

namespace StageDownloads {
namespace {

using Define::Common::DownloadResourceMode;
using Flag = Define::OtherFlag::Id;

struct Question {
    bool IsAsked = false, IsForced = true, WantsAll = true;
    const char* Key = "RESOURCEDL_NEED_UPDATE";
};

Question Find(const Data::User::Player& player) {
    const bool isOutdated = AddressablePseudo::Instance()->HasUpdatableCatalog || player.CatalogChanged;
    const bool isFull = player.DLResMode == DownloadResourceMode::Full;
    const bool isWanted = player.OtherFlag.IsOn(Flag::VerifyDownloadResource);
    Question question;
    // An outdated catalogue counts only together with its flag, whereas the wish for all files
    // counts until the mode is Full.
    question.IsAsked =
        (isOutdated && player.OtherFlag.IsOn(Flag::FirstResourceDownloadedAfterReloaded)) || (isWanted && !isFull);
    question.WantsAll = isFull || isWanted;
    // A pending update comes before the wish for more: with both, the download is forced but still
    // covers all labels.
    if (isFull || isOutdated || !isWanted) return question;
    question.IsForced = false; // the player may continue with the parts that are there
    question.Key = "RESOURCEDL_NEED_FULL";
    return question;
}

} // namespace

Task<Answer> Check() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::Player& player = *data->mPlayer;
    const Question question = Find(player);
    if (!question.IsAsked || GetService().OfflineMode) co_return Answer::GoOn; // downloads need a connection
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = question.WantsAll ? layer->GetAllLabels() : layer->FirstDownloadLabels;
    const DownloadResourceMode mode = question.WantsAll ? DownloadResourceMode::Full : DownloadResourceMode::Compact;
    // Nothing is missing, so the mode is recorded as if the download had just taken place.
    if (co_await layer->GetDownloadSizeAsync(labels) < 1) {
        player.DLResMode = mode;
        player.CatalogChanged = false;
        data->SavePlayerData();
        co_return Answer::GoOn;
    }
    player.AutoTitleResCheck = true; // in case the app is closed during the download
    data->SavePlayerData();
    const auto choice = co_await AssetsDLPopup::ShowDownload(labels, question.Key, question.IsForced);
    // AutoTitleResCheck stays set and saved in this case.
    if (choice != AssetsDLPopup::SELECT::DL) co_return Answer::GoHome;
    player.AutoTitleResCheck = false;
    player.DLResMode = mode;
    data->SavePlayerData();
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, TipsDisplay::PuzzleToPuzzle);
    // The caller must not start a stage itself after StartOver, since the change of state is
    // already requested here.
    manager->SetNextGameState(GameStateManager::GameStateType::Puzzle);
    co_return Answer::StartOver;
}

} // namespace StageDownloads
