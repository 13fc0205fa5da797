#include "guide/stories/StoryWords.h"

#include "guide/stories/StoryCommands.h"

#include <algorithm>

namespace StoryWords {
namespace {

using namespace StoryCommands;

constexpr Act NoEffect = nullptr; // old scripts have them
constexpr Act ToCome = nullptr;   // what they change is not there yet

constexpr Row Rows[] = {
    // The way through the script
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

    // What is placed on the screen and on the island
    {"PREFAB_IN", CmdTemplateIn, CmdTemplateIn},
    {"PREFAB_OUT", CmdTemplateOut, SkipTemplateOut},
    {"PREFAB_3D_IN", CmdTemplate3DIn},
    {"PREFAB_3D_OUT", CmdTemplate3DOut},
    {"PREFAB_PLAY_ANIME", CmdTemplatePlayAnimation, SkipAnimation},

    // Who speaks, and what
    {"TEXT", NoEffect, SkipText},
    {"TEXT_MULTI", NoEffect},
    {"TEXT_FLUSH", CmdTextFlush, CmdTextFlush},
    {"TEXT_TUTORIAL", CmdTextTutorial},
    {"WINDOW_OFF", CmdWindowOff, CmdWindowOff},
    {"MEWKIN_TEXT", CmdMewkinText},
    {"3D_CHARACTER_TEXT", Cmd3DCharacterText},

    // What the player answers
    {"STORY_TALK_SELECT_START", CmdStoryTalkSelectStart},
    {"STORY_TALK_SELECT_END", CmdStoryTalkSelectEnd, CmdStoryTalkSelectEnd},
    {"SELECT_IMAGE", CmdSelectImage, SkipToChoice},
    {"SELECT_IMAGE_INFO", CmdSelectImageInfo, CmdSelectImageInfo},
    {"SELECT_IMAGE_END", CmdSelectImageEnd},
    {"SELECT_MASK_ON", CmdSelectMaskOn, SkipSelectMaskOn},
    {"SELECT_MASK_OFF", CmdSelectMaskOff, SkipSelectMaskOff},

    // Characters drawn flat, and the signs of their moods
    {"CHARACTER_SET", NoEffect},
    {"CHARACTER_F", NoEffect},
    {"CHARACTER_P", NoEffect},
    {"CHARACTER_MOVE", ToCome},
    {"CHARACTER_OUT", ToCome},
    {"EMOTION_IN", ToCome},
    {"EMOTION_OUT", ToCome},
    {"AVATAR_2D_POP_IN", ToCome},
    {"AVATAR_2D_POP_OUT", ToCome},

    // Covers, pictures, shaking and the sky
    {"FADE_IN", CmdFadeIn, SkipFadeIn},
    {"FADE_OUT", CmdFadeOut, SkipFadeOut},
    {"SC_FADE_OUT", CmdScFadeOut},
    {"BG_IN", CmdBgIn, SkipBgIn},
    {"BG_COLOR", CmdBgColor, SkipBgColor},
    {"BG_OUT", CmdBgOut, SkipBgOut},
    {"SHAKE", CmdShake},
    {"SKY_COLOR", CmdSkyColor, CmdSkyColor},
    {"SKY_RESET", CmdSkyReset, CmdSkyReset},

    // The camera of the island
    {"CAMERA_FOCUS_START", ToCome},
    {"CAMERA_FOCUS_END", ToCome},
    {"CAMERA_EFFECT_DOF", ToCome},
    {"CAMERA_SHAKE", ToCome},
    {"ISLAND_CAMERA_SET", ToCome},
    {"CHANGE_STATE_CAMERA_STORM", ToCome},

    // Characters who stand on the island
    {"3D_CHARACTER_SET", ToCome},
    {"3D_CHARACTER_MOVE", ToCome},
    {"3D_CHARACTER_LOOKAT", ToCome},
    {"3D_CHARACTER_ROTATE", ToCome},
    {"3D_CHARACTER_MOTION", ToCome},
    {"3D_CHARACTER_MOTION_FIXEDTIME", ToCome},
    {"3D_CHARACTER_OUT", ToCome},
    {"3D_CHARACTER_SET_EMOTION", ToCome},
    {"3D_CHARACTER_RESET_EMOTION", ToCome},
    {"3D_CHARACTER_SET_HAND_ITEM", ToCome},
    {"3D_CHARACTER_RESET_HAND_ITEM", ToCome},

    // The companions who live there
    {"CREATE_MEWKIN", ToCome},
    {"UPDATE_MEWKIN_POS", ToCome},
    {"START_MEWKIN", NoEffect},
    {"END_MEWKIN", NoEffect},
    {"SET_MEWKIN_ANIM", NoEffect},
    {"SET_MEWKIN_EMOTION", NoEffect},
    {"RESET_MEWKIN_EMOTION", NoEffect},
    {"MEWKIN_FOCUS_START", ToCome},
    {"MEWKIN_FOCUS_END", ToCome},
    {"SET_MEWKIN_HAND_ITEM", ToCome},
    {"RESET_MEWKIN_HAND_ITEM", ToCome},
    {"DISABLE_MEWKIN_RENDER", ToCome},
    {"ENABLE_MEWKIN_RENDER", ToCome},
    {"CHANGE_ANIME_REPEL_QUEST_MEWKIN", ToCome},
    {"STORY_MEWKIN_FOCUS_CAMERA_START", ToCome},
    {"STORY_MEWKIN_FOCUS_CAMERA_END", ToCome},

    // The player's cat there
    {"AVATAR_SET", ToCome},
    {"AVATAR_OUT", ToCome},
    {"AVATAR_ROTATION", ToCome},
    {"AVATAR_MOTION", ToCome},
    {"AVATAR_MOVE", ToCome},
    {"DISABLE_AVATAR_RENDER", ToCome},
    {"ENABLE_AVATAR_RENDER", ToCome},

    // Places of the island
    {"CITY_IN", NoEffect},
    {"CITY_OUT", NoEffect},
    {"CITY_PLACE", NoEffect},
    {"HIDE_MY_HOME_OBJECT", ToCome},
    {"SHOW_MY_HOME_OBJECT", ToCome},
    {"HIDE_SEASHINE", ToCome},
    {"SHOW_SEASHINE", ToCome},
    {"HIDE_UNIQUE_OBJECT", ToCome},
    {"SHOW_UNIQUE_OBJECT", ToCome},
    {"SECTION_UNIQUE", ToCome},
    {"UPDATE_SECTION_MEWKIN", ToCome},
    {"UPDATE_SECTION_MEWKIN_ALL", ToCome},
    {"UPDATE_SECTION_REPEL", ToCome},
    {"UPDATE_SECTION_BOSS", ToCome},
    {"TAP_EVENT_END", ToCome},

    // Presents and missions
    {"PRESENT_UI", ToCome},
    {"PRESENT_UI_SUB_QUEST", ToCome},
    {"PRESENT_UI_TAP_EVENT", ToCome},
    {"MISSION_START", NoEffect},
    {"MISSION_CLEAR", NoEffect},
};
static_assert(std::size(Rows) == 116);

} // namespace

const Row* Find(const Text& word) {
    const Row* found = std::ranges::find(Rows, word.View(), &Row::Word);
    return found == std::end(Rows) ? nullptr : found;
}

Text TemplateOf(const StoryLine& line) {
    return line.Command() == "PREFAB_IN" || line.Command() == "PREFAB_3D_IN" ? line.At(1) : Text("");
}

} // namespace StoryWords
