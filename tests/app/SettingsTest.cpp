/*
 * Changes settings through the title's menu and checks which of them act immediately and which
 * need a new start. Both tests open the settings from the title's footer, press buttons by their
 * path in the dialog, then end the game, begin it again and wait for the title before the final
 * checks.
 */
#include "TitleTest.h"
#include "app/GameMain.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "save/UserData.h"
#include "save/player/Option.h"
#include "save/player/Player.h"

namespace {

struct SettingsTest : TitleTest {
    void OpenSettings() {
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Footer/Option");
        Answer("TitleMenuPopup", "Setting");
    }
};

TEST_F(SettingsTest, AreHeardAtOnceAndAfterARestart) {
    const auto music = [] { return SoundManager::Instance()->GetMixerGroupVolume(SoundManager::MixerGroups::BGM); };
    OpenSettings();
    Await([] { return IsFront("OptionSettingsPopup"); });
    EXPECT_EQ(music(), 0);
    Answer("OptionSettingsPopup", "Music");
    // The mixer must go from 0 to -80 without a restart, and the saved option must agree with it.
    EXPECT_EQ(music(), -80);
    EXPECT_FALSE(Data::UserData::Instance()->mOption->UseBgm());
    Answer("OptionSettingsPopup", "EnergySaving");
    Answer("OptionSettingsEnergySavingPopup", "Panel/EnergySavingCheck");
    Answer("OptionSettingsEnergySavingPopup", "Panel/Close");
    Answer("OptionSettingsPopup", "Panel/Close");
    Answer("TitleMenuPopup", "Panel/Close"); // the menu was hidden behind the settings
    Restart();
    Begin();
    Await(CanPlay);
    EXPECT_EQ(music(), -80);
    EXPECT_TRUE(Data::UserData::Instance()->mOption->GetSettingFlag(Data::User::Option::Id::EnergySaving));
}

TEST_F(SettingsTest, ChangeTheLanguageFromTheNextStartOn) {
    OpenSettings();
    Answer("OptionSettingsPopup", "Language");
    Answer("AssetsDLPopup", "Panel/Close"); // the language can't be changed without the download
    // Setting the flag stands in for a real download, so the next press of Language leads to the
    // list of languages.
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloaded);
    Answer("OptionSettingsPopup", "Language");
    Answer("OptionSettingsLanguagePopup", "Panel/Languages/English"); // the current language
    Answer("OptionSettingsPopup", "Language");
    Answer("OptionSettingsLanguagePopup", "Panel/Languages/French");
    // Choosing the current language leads back to the settings, but a different one makes the game
    // quit.
    Await([]() -> bool { return GameMain::IsQuitting; });
    Restart();
    Begin();
    Await(CanPlay);
    EXPECT_EQ(LocalizeManager::GetWording("COMMON_CLOSE"), "Fermer");
}

} // namespace
