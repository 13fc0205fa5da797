/*
 * Sends the game from the title through the download state and expects it back at a playable title
 * with remote master data loaded.
 */
#include "app/loading/DownloadScreen.h"

#include "TitleTest.h"
#include "assets/AddressablePseudo.h"
#include "session/MasterDataLoader.h"

namespace {

struct DownloadScreenTest : TitleTest {};

TEST_F(DownloadScreenTest, LeadsOnWhenAllIsThere) {
    Begin();
    Await(CanPlay);
    DownloadScreen::SetDownloadInfo(AddressablePseudo::Instance()->GetAllLabels(), State::Title);
    GameStateManager::Instance()->SetNextGameState(State::Download);
    // Seeing the screen first keeps the next wait from ending at the title just left.
    Await([] { return !Scenes::FindAll<DownloadScreen>().IsEmpty(); });
    Await([] { return IsIn(State::Title) && CanPlay(); });
    EXPECT_TRUE(MasterDataLoader::IsRemoteDataLoaded);
}

} // namespace
