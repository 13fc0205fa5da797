/*
 * Maps the words of story scripts to the functions that carry them out. All the knowledge lies in
 * one constant table, which pairs each word with an action for normal play and, where there is
 * one, another for skipping. Find gives access to a single row and All to the whole table, while
 * TemplateOf reads from a line which template its command needs. Nothing here runs a command or
 * holds changing state, so a new command needs a row here, and a case in TemplateOf if it creates
 * an object from a template.
 */
#include "guide/stories/StoryWords.h"

#include "guide/stories/StoryCommands.h"

#include <algorithm>

namespace StoryWords {
namespace {

using namespace StoryCommands;

// A row with this action isn't necessarily without use: END, SKIPPOINT and TEXT have it for normal
// play but still act during skipping. The words are also still found by Find, which tells them
// apart from unknown ones.
constexpr Act NoEffect = nullptr; // words of old scripts that are ignored

// Each row holds the word, the action for normal play and the action for skipping. The third is
// left out where skipping needs nothing, as for WAIT or PLAY_SE. It repeats the second where the
// result has to be the same either way, as for 3D_CHARACTER_OUT, which must also take effect in a
// skipped story. It differs where skipping needs its own way, as for FADE_IN with SkipFadeIn.
// Several words may share an action, as UPDATE_SECTION_REPEL and UPDATE_SECTION_BOSS do. When
// adding a word, decide what a skipped story must still leave behind.
constexpr Row Rows[] = {
    // The flow of the script
    {"JUMP", CmdJump},
    {"LABEL", NoEffect},
    {"END", NoEffect, SkipToEnd},
    {"SKIPPOINT", NoEffect, SkipToPoint},
    {"SKIP_DISABLE", CmdSkipDisable, CmdSkipDisable},
    {"SKIP_ENABLE", CmdSkipEnable, CmdSkipEnable},
    {"WAIT", CmdWait},
    {"TAP_WAIT", CmdTapWait, SkipTapWait},
    {"UI_IN", CmdUIIn, CmdUIIn},
    {"UI_OUT", CmdUIOut, CmdUIOut},
    {"SHOW_POPUP", CmdShowPopup, SkipToName},
    {"CLEAN", CmdClean, CmdClean},

    // Sounds and music
    {"PLAY_SE", CmdPlaySe},
    {"PLAY_JINGLE", CmdPlayJingle},
    {"PLAY_BGM", CmdPlayBgm},
    {"VOLUME_BGM", CmdVolumeBgm},
    {"STOP_BGM", CmdStopBgm},
    {"MUTE_BGM", CmdMuteBgm, CmdMuteBgm},
    {"UNMUTE_BGM", CmdUnMuteBgm, CmdUnMuteBgm},

    // Objects on the screen and on the island
    {"PREFAB_IN", CmdTemplateIn, CmdTemplateIn},
    {"PREFAB_OUT", CmdTemplateOut, SkipTemplateOut},
    {"PREFAB_3D_IN", CmdTemplate3DIn},
    {"PREFAB_3D_OUT", CmdTemplate3DOut},
    {"PREFAB_PLAY_ANIME", CmdTemplatePlayAnimation, SkipAnimation},

    // Text and speakers
    {"TEXT", NoEffect, SkipText},
    {"TEXT_MULTI", NoEffect},
    {"TEXT_FLUSH", CmdTextFlush, CmdTextFlush},
    {"TEXT_TUTORIAL", CmdTextTutorial},
    {"WINDOW_OFF", CmdWindowOff, CmdWindowOff},
    {"MEWKIN_TEXT", CmdMewkinText},
    {"3D_CHARACTER_TEXT", Cmd3DCharacterText},

    // Choices of the player
    {"STORY_TALK_SELECT_START", CmdStoryTalkSelectStart},
    {"STORY_TALK_SELECT_END", CmdStoryTalkSelectEnd, CmdStoryTalkSelectEnd},
    {"SELECT_IMAGE", CmdSelectImage, SkipToChoice},
    {"SELECT_IMAGE_INFO", CmdSelectImageInfo, CmdSelectImageInfo},
    {"SELECT_IMAGE_END", CmdSelectImageEnd},
    {"SELECT_MASK_ON", CmdSelectMaskOn, SkipSelectMaskOn},
    {"SELECT_MASK_OFF", CmdSelectMaskOff, SkipSelectMaskOff},

    // Flat characters, and emotion symbols
    {"CHARACTER_SET", NoEffect},
    {"CHARACTER_F", NoEffect},
    {"CHARACTER_P", NoEffect},
    {"CHARACTER_MOVE", NoEffect},
    {"CHARACTER_OUT", NoEffect},
    {"EMOTION_IN", CmdEmotionIn, CmdEmotionIn},
    {"EMOTION_OUT", CmdEmotionOut, CmdEmotionOut},
    {"AVATAR_2D_POP_IN", CmdAvatar2dPopIn, CmdAvatar2dPopIn},
    {"AVATAR_2D_POP_OUT", CmdAvatar2dPopOut},

    // Fades, backgrounds, shaking and the sky
    {"FADE_IN", CmdFadeIn, SkipFadeIn},
    {"FADE_OUT", CmdFadeOut, SkipFadeOut},
    {"SC_FADE_OUT", CmdScFadeOut},
    {"BG_IN", CmdBgIn, SkipBgIn},
    {"BG_COLOR", CmdBgColor, SkipBgColor},
    {"BG_OUT", CmdBgOut, SkipBgOut},
    {"SHAKE", CmdShake},
    {"SKY_COLOR", CmdSkyColor, CmdSkyColor},
    {"SKY_RESET", CmdSkyReset, CmdSkyReset},

    // The island's camera
    {"CAMERA_FOCUS_START", CmdCameraFocusStart},
    {"CAMERA_FOCUS_END", CmdCameraFocusEnd, SkipCameraFocusEnd},
    {"CAMERA_EFFECT_DOF", CmdCameraEffectDof},
    {"CAMERA_SHAKE", CmdCameraShake},
    {"ISLAND_CAMERA_SET", CmdIslandCameraSet},
    {"CHANGE_STATE_CAMERA_STORM", CmdChangeStateCameraStorm, CmdChangeStateCameraStorm},

    // Characters on the island
    {"3D_CHARACTER_SET", Cmd3DCharacterSet},
    {"3D_CHARACTER_MOVE", Cmd3DCharacterMove},
    {"3D_CHARACTER_LOOKAT", Cmd3DCharacterLookAt},
    {"3D_CHARACTER_ROTATE", Cmd3DCharacterRotate},
    {"3D_CHARACTER_MOTION", Cmd3DCharacterMotion},
    {"3D_CHARACTER_MOTION_FIXEDTIME", Cmd3DCharacterMotionFixedTime},
    {"3D_CHARACTER_OUT", Cmd3DCharacterOut, Cmd3DCharacterOut},
    {"3D_CHARACTER_SET_EMOTION", Cmd3DCharacterSetEmotion},
    {"3D_CHARACTER_RESET_EMOTION", Cmd3DCharacterResetEmotion, Cmd3DCharacterResetEmotion},
    {"3D_CHARACTER_SET_HAND_ITEM", Cmd3DCharacterSetHandItem},
    {"3D_CHARACTER_RESET_HAND_ITEM", Cmd3DCharacterResetHandItem, Cmd3DCharacterResetHandItem},

    // The island's residents
    {"CREATE_MEWKIN", CmdBlink},
    {"UPDATE_MEWKIN_POS", CmdBlink},
    {"START_MEWKIN", NoEffect},
    {"END_MEWKIN", NoEffect},
    {"SET_MEWKIN_ANIM", NoEffect},
    {"SET_MEWKIN_EMOTION", NoEffect},
    {"RESET_MEWKIN_EMOTION", NoEffect},
    {"MEWKIN_FOCUS_START", NoEffect},
    {"MEWKIN_FOCUS_END", NoEffect},
    {"SET_MEWKIN_HAND_ITEM", CmdSetMewkinHandItem},
    {"RESET_MEWKIN_HAND_ITEM", CmdResetMewkinHandItem, CmdResetMewkinHandItem},
    {"DISABLE_MEWKIN_RENDER", CmdDisableMewkinRender},
    {"ENABLE_MEWKIN_RENDER", CmdEnableMewkinRender, CmdEnableMewkinRender},
    {"CHANGE_ANIME_REPEL_QUEST_MEWKIN", CmdChangeAnimeRepelQuestMewkin},
    {"STORY_MEWKIN_FOCUS_CAMERA_START", CmdStoryMewkinFocusCameraStart},
    {"STORY_MEWKIN_FOCUS_CAMERA_END", CmdStoryMewkinFocusCameraEnd, CmdStoryMewkinFocusCameraEnd},

    // The player's cat on the island
    {"AVATAR_SET", CmdAvatarSet},
    {"AVATAR_OUT", CmdAvatarOut, CmdAvatarOut},
    {"AVATAR_ROTATION", CmdAvatarRotation},
    {"AVATAR_MOTION", CmdAvatarMotion},
    {"AVATAR_MOVE", CmdAvatarMove},
    {"DISABLE_AVATAR_RENDER", CmdDisableAvatarRender, CmdDisableAvatarRender},
    {"ENABLE_AVATAR_RENDER", CmdEnableAvatarRender, CmdEnableAvatarRender},

    // Places of the island
    {"CITY_IN", NoEffect},
    {"CITY_OUT", NoEffect},
    {"CITY_PLACE", NoEffect},
    {"HIDE_MY_HOME_OBJECT", CmdHideMyHomeObject, CmdHideMyHomeObject},
    {"SHOW_MY_HOME_OBJECT", CmdShowMyHomeObject, CmdShowMyHomeObject},
    {"HIDE_SEASHINE", CmdHideSeaShine, CmdHideSeaShine},
    {"SHOW_SEASHINE", CmdShowSeaShine, CmdShowSeaShine},
    {"HIDE_UNIQUE_OBJECT", CmdHideUniqueObject, CmdHideUniqueObject},
    {"SHOW_UNIQUE_OBJECT", CmdShowUniqueObject, CmdShowUniqueObject},
    {"SECTION_UNIQUE", CmdSectionUnique},
    {"UPDATE_SECTION_MEWKIN", CmdUpdateSectionMewkin, CmdUpdateSectionMewkin},
    {"UPDATE_SECTION_MEWKIN_ALL", CmdUpdateSectionMewkin, CmdUpdateSectionMewkin},
    {"UPDATE_SECTION_REPEL", CmdUpdateSectionQuests, CmdUpdateSectionQuests},
    {"UPDATE_SECTION_BOSS", CmdUpdateSectionQuests, CmdUpdateSectionQuests},
    {"TAP_EVENT_END", CmdTapEventEnd, CmdTapEventEnd},

    // Presents and missions
    {"PRESENT_UI", CmdPresentUI},
    {"PRESENT_UI_SUB_QUEST", CmdPresentUISubQuest},
    {"PRESENT_UI_TAP_EVENT", CmdPresentUITapEvent},
    {"MISSION_START", NoEffect},
    {"MISSION_CLEAR", NoEffect},
};
// Stops the build if a row is lost or added by accident, for example in a merge, so the number has
// to change together with the table. It doesn't notice a word that is listed twice.
static_assert(std::size(Rows) == 116);

} // namespace

// The span refers to the constant table itself, so it stays valid for the whole run of the program
// and copies nothing.
std::span<const Row> All() { return Rows; }

// Compares the whole word with one row after another. If a word were listed twice, the first row
// would win and the second would never be used. The result points into the table, so it must not
// be deleted, and it is null for an unknown word, which callers have to check.
const Row* Find(const Text& word) {
    const Row* found = std::ranges::find(Rows, word.View(), &Row::Word);
    return found == std::end(Rows) ? nullptr : found;
}

// The position of the template depends on the command, and parameters count from 0: PREFAB_IN with
// "hat" and "Props/Hat" gives "Props/Hat". A command that uses no template gives an empty text,
// and so does one whose parameter is missing, so callers can't tell the two apart.
Text TemplateOf(const StoryLine& line) {
    const Text word = line.Command();
    if (word == "PREFAB_IN" || word == "PREFAB_3D_IN") return line.At(1);
    // The section and the character's name take the first two parameters, and the template is the
    // fourth.
    if (word == "3D_CHARACTER_SET") return line.At(3);
    // An emotion has no template at a fixed position in its line; EmotionOf works it out from the
    // whole line.
    return word == "EMOTION_IN" ? StoryCommands::EmotionOf(line) : Text("");
}

} // namespace StoryWords
