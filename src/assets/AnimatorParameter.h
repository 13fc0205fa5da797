/*
 * Gives typed access to the states and integer parameters of animators. Base holds the animator
 * and works with plain numbers, Controller converts these to the State enum of the struct derived
 * from it, and Requested adds two parameters shared by the controllers that use it. A view is made
 * with Create, which sets the animator that all later calls need. CurrentState then reads the id
 * from the animator, looks it up in the list of the enum and returns it as State, or throws if it
 * isn't listed.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace engine {
// Declarations are enough here, because this header only refers to Animator and names AnimationId
// in parameters. Code that calls Play needs the full types.
class Animator;
struct AnimationId;
} // namespace engine

// The states and parameters of animator controllers that code refers to. A state's value is the id of its full name,
// which can be used wherever a state is expected:
//     animator->Play(AnimatorParameter::EF_Clear::State::EF_Open);
// The same holds for parameters:
//     animator->SetInteger(AnimatorParameter::EF_Clear::AnimRequestHash, 2);
namespace AnimatorParameter {

// A view of an animator that uses one of these controllers:
//     const auto view = AnimatorParameter::Base::Create<AnimatorParameter::EF_Clear>(animator);
//     if (view->CurrentState() == AnimatorParameter::EF_Clear::State::EF_Hide) ...
class Base {
public:
    // This must come before any call that plays or reads something, because those use the animator
    // without a test. A later call makes the same view work on another animator.
    void SetAnimator(Ref<Animator> animator) { m_Animator = animator; }
    // The reference is to the view's own field: it must not outlive the view, and it shows a new
    // animator after SetAnimator.
    const Ref<Animator>& GetAnimator() const { return m_Animator; }
    // True if the current state has been played to its end at least once.
    bool IsPlayFinish(int32_t layer) const;
    void Play(AnimationId state) const;
    void Play(AnimationId state, int32_t layer, float normalizedTime) const;

    // T must derive from Base and be constructible without arguments. The animator is set
    // afterwards, so the controllers below need no constructors of their own.
    template <class T>
    static Shared<T> Create(Ref<Animator> animator) {
        const auto made = New<T>();
        made->SetAnimator(animator);
        return made;
    }

protected:
    int32_t Integer(int32_t parameter) const;
    // This can be const because it changes the animator and not the view. The setters in Requested
    // are const for the same reason.
    void SetInteger(int32_t parameter, int32_t value) const;
    // Throws if the state isn't in the list.
    int32_t FindCurrentState(const EnumInfo& states, int32_t layer) const;
    // Static, since it needs only the list and no animator. This lets GetFullStateName work
    // without a view.
    static Text FindFullName(const EnumInfo& states, int32_t state);

private:
    Ref<Animator> m_Animator;
};

// Self is the derived struct itself, as in "struct EF_Clear : Requested<EF_Clear>". It must
// declare an enum named State, which is looked up only when one of the methods here is used.
template <class Self>
class Controller : public Base {
public:
    // The return type must stay auto. Self is still incomplete when this base class is
    // instantiated, so naming Self::State in the declaration would not compile; in the body it is
    // looked up later, when Self is complete.
    auto CurrentState(int32_t layer = 0) const {
        // The cast yields a listed state, because FindCurrentState throws for any other id.
        return static_cast<typename Self::State>(FindCurrentState(EnumOf<typename Self::State>, layer));
    }
    // Returns a name such as "Base Layer.EF_Open", or an empty text if the value isn't a state.
    static Text GetFullStateName(auto state) {
        // The parameter is auto for the same reason as the return type of CurrentState. It
        // therefore also takes a plain number, for instance one read from an animator, and the
        // cast turns either into the id to look up.
        return FindFullName(EnumOf<typename Self::State>, static_cast<int32_t>(state));
    }
};

// Controllers with a parameter that requests an animation by its number, and one that contains the number of the
// current animation.
template <class Self>
class Requested : public Controller<Self> {
public:
    // Each controller derived from Requested uses these same two ids. A controller whose animator
    // lacks these parameters should derive from Controller directly.
    static constexpr int32_t AnimIdxHash = 813962393, AnimRequestHash = 1627891944;
    // The "this->" is required: the base class depends on Self, so the compiler would not look for
    // Integer there without it.
    int32_t AnimIdx() const { return this->Integer(AnimIdxHash); }
    void SetAnimIdx(int32_t value) const { this->SetInteger(AnimIdxHash, value); }
    int32_t AnimRequest() const { return this->Integer(AnimRequestHash); }
    // Writes the number to the animator and returns at once; it neither plays a state nor changes
    // AnimIdx itself.
    void SetAnimRequest(int32_t value) const { this->SetInteger(AnimRequestHash, value); }
};

// The controller of the island's companions.
struct mewkin_island_normal_deformer : Controller<mewkin_island_normal_deformer> {
    // This struct derives from Controller, so it has no AnimIdx or AnimRequest, and its states are
    // started with Play. The order of the entries has no meaning, since they are looked up by
    // value. Each value must be unique here and belong to the name beside it, because the name is
    // also used as text. A state that the animator can reach but that is missing here makes
    // CurrentState throw.
    ENUM(State, int32_t, idle01 = 1087174470, pawmo_00_001_normal_wait = 589717445, pawmo_04_160_grooming = 1516123512,
         pawmo_03_036_sleep_start = 407528712, pawmo_booster_hammer_avatar = 1522262371,
         pawmo_attack_jump = -1589441691, island_normal_run = -2049485771, island_normal_warp_in = -1557514851,
         island_normal_buy_helm = -1219451938, island_tourist_clap = -1271378670, island_angler_search = 184152178,
         island_post_load = 1787289097, inst_horn_play = 1160410401, inst_ukulele_nod = 1943287364,
         fishing_casting = -402711703, surfing_paddling = -1609970717, task_nailing_floor = 1299426469,
         flower_walk = 191343083, weapon_carry = 1932936306, pamflet_send = -1851003644,
         resident_sandbath = -1042310795, rest_idle = 1473193403, chair_swing = -87993116, sit_idle_look = 434633957,
         conversationB = 827156745, idle_expect_talk = -622712728, dance_to_idle_expect = -2042189966,
         fall_to_up = 2138974090, walk = -1527898105, swim = -1489815070, dance = -1660439827, sleep = -1971352274,
         popup_in = 1984746545, ranking_pose1 = -330064859, island_normal_walk_satiety = -615403850,
         weapon_walk = -1972775409, pamflet_walk = -1152799332, island_normal_runB = 484891718,
         island_tourist_lookat = 1553266525, ranking_pose2 = 1968885151, ranking_pose3 = 39714057,
         island_normal_wavehand = 1186874436, pawmo_04_041_interest_lowposition = 1174639775,
         pawmo_04_041_interest_highposition = 1137105772, pawmo_04_161_restless = 344621402,
         pawmo_04_163_sniffing = -441564803, popup_in_Zuri = -1776402978, popup_out_Zuri = -712765730,
         pawmo_02_030_hanabi_throw_d = -1338582590, island_normal_buy_color = 663675674,
         pawmo_02_030_pot_bom_throw_d = 1928337744, island_normal_rireskill = 1071077792,
         island_normal_rireskill_call = -2020505326, resident_question = -1822905648, chair_in = -2041790655,
         chair_idle = 174223424, chair_out = 697094201, island_normal_warp_out = -1496569780,
         island_normal_run_fire = -429418132, island_blacksmith_wait_talk = -1520142436,
         pawmo_05_040_charamake_loop = 185863936, sit_in = 921544516, island_dancer_wait = -563632098,
         island_dancer_bow = -1388455223, island_dancer_action = 473493037, island_dancer_meeting = -1366246586,
         island_tourist_clap_loop = 636876387, fishing_hit = -1158877584, fishing_fished = 1908226107,
         fishing_fished_loop = -457829928, fishing_fished_large = -1768663765, fishing_fished_large_loop = 1807331776,
         fishing_idle = -1927640089, fishing_action_loop = 2005894637, weapon_goodbye = -579798306,
         weapon_pickup = -559258600, weapon_send = -1601464681, weapon_receive = -1081338981,
         island_normal_dance = -868364502, pamflet_pick = -1357522862, pamflet_receive = -1216571914,
         island_normal_grilledmeat_tourist_success = 705416469, island_normal_grilledmeat_tourist_failure = 1687163238,
         island_post_put = -262615177, island_post_receipt = -140455831, fishing_idle_sit = -2111374452,
         island_normal_slider_in = -1075368342, island_normal_slider_play = 2042068223,
         island_normal_slider_out = -2062974232, island_normal_slider_down = 1002517118, rest_in = 1921973241,
         rest_out = -322819645, island_normal_waitB = 1320879360, pawmo_00_023_dash_loop = 1114370038,
         island_post_walk = -1039122367, island_normal_buy_hand_R = -106718229, island_normal_buy_hand_L = 61646472,
         island_normal_buy_back = -1323347300, island_normal_buy_wear = -2020829265, sit_idle_wash = -350286442,
         sit_out = 1498842542, island_normal_BetweenDashAndWait = -652002261, island_normal_buy_face = -641341236,
         island_normal_buy_effect = -1835668737, island_normal_buy_wall_paper = -38571143,
         island_normal_meat_waiting = -2041309177, island_normal_meat_eating = 1185845507,
         island_normal_dance_d = 1385507089, island_normal_wait_innocence = -1623708000,
         island_normal_wait_cry = 45576138, island_normal_wait_trouble_d = -1521466087,
         island_tourist_clap_loop_d = 741063837, island_normal_wait_d = 1744805333, pawmo_attack_dash_jump = 1372730406,
         pawmo_attack_dash_middle = -1995338787, pawmo_attack_dash_simple = -689263600,
         island_angler_expect = -1563714681, island_tourist_gutspose = 189544585, inst_horn_wait = 1716332670,
         inst_horn_nod = -1212412604, inst_jembe_play = 845901917, inst_jembe_wait = 286010626,
         inst_jembe_nod = -242620603, inst_ukulele_play = 1173232922, inst_ukulele_wait = 1720270917,
         inst_maracas_play = -856577165, inst_maracas_wait = -275319252, inst_maracas_nod = -1085685795,
         inst_doublebass_play = -1663615107, inst_doublebass_wait = -1078959582, inst_doublebass_nod = -1666413139,
         satisfaction = 747486256, conversation = 747476682, jump = -1899209660, wavehand = -1899816231,
         fan_clap = 2019415901, idle_impatient = 820942782, idle_innocence = -120106038, idle_expect = 2100604222,
         idle_florist = -2140056102, flower_idle = 1523738283, flower_pick_1 = 1253180029, flower_pick_2 = -742698041,
         flower_send = 562424179, flower_receive = 1584931672, goodby_florist = -2109262325,
         island_cook_wait = -170098255, island_donguri_wait = -1425670448, island_drunker_dance_L = -1520934252,
         island_drunker_dance_R = 1599561719, island_mediator_wait = 147550006, island_nikuyaki_stan = 4740874,
         island_expeditionparty_captain_wait = 2118274913, island_expeditionparty_member_start = -1155044631,
         island_expeditionparty_member_waitA = 664426905, island_expeditionparty_member_waitB = -1097660381,
         island_questionnaire_wait_d_2 = 530495424, island_guide_stand_grunbelrace = -2048366169,
         island_pawmo_05_023_change_equipment_2_in = 939084506, syurikendojo_NinjaPose = 939528789,
         minato_PoliteBow = -198860514, rokkaku_pose01 = -726396576, rokkaku_pose02 = 1304248538,
         yakimonoya_surprised_in = 754667776, yakimonoya_obon_walk = -1029072711, yakimonoya_obononly_walk = 1072443469,
         Dojo_konbo0 = -1438570731, Dojo_mimamori = 1399045260, Dojo_mimamori0_FIRST = 1313138093,
         Dojo_triplestrike = 1578953518, Dojo_triplestrike_loop = -1292824473, Dojo_katsugu = -2085684114);
};

struct EF_Clear : Requested<EF_Clear> {
    // For 583918793, CurrentState returns EF_Open and GetFullStateName returns "Base
    // Layer.EF_Open". For 0, which isn't listed, the first throws and the second returns an empty
    // text. One state has the same name as the struct and is written EF_Clear::State::EF_Clear.
    ENUM(State, int32_t, EF_Clear = -701214332, EF_Clear2 = -254358171, EF_ClearWait_Clear = 2013277059,
         EF_ClearWait_NotClear = -1894563747, EF_Open = 583918793, EF_Hide = 572828742);
};

struct GimmickBlindfoldUnit : Requested<GimmickBlindfoldUnit> {
    // The three values have no arithmetic relation, so the next state can't be reached by adding
    // to the current one; it has to be named.
    ENUM(State, int32_t, GimmickBlindfoldUnit_in = 1779681754, GimmickBlindfoldUnit_idle = 565255111,
         GimmickBlindfoldUnit_out = 1321059715);
};

struct POGOEffectAnimator : Requested<POGOEffectAnimator> {
    // PuzzleObjectWait, PuzzleObjectFloatAC, PuzzleObjectFloatEndAC and PuzzleObjectSmallAC also
    // occur in PuzzleObjectGOAnimator. They have the same values there because a value depends
    // only on the full name. The two enums are still different types, so a state of one can't be
    // passed as the other without a cast.
    ENUM(State, int32_t, PuzzleObjectWait = 1031521861, PuzzleObjectFloatAC = 328742451,
         PuzzleObjectFloatEndAC = 1075172474, PuzzleObjectSmallAC = -1303526773, PuzzleObjectFloatWaitAC = -1544168652,
         PuzzleObjectDamage = -1183245041);
};

struct PuzzleObjectGOAnimator : Requested<PuzzleObjectGOAnimator> {
    // The list has no PuzzleObjectFloatWaitAC or PuzzleObjectDamage, unlike that of
    // POGOEffectAnimator. A view of this type therefore throws in CurrentState if its animator is
    // in one of those states, so the view's type must match the animator's controller.
    ENUM(State, int32_t, PuzzleObjectWait = 1031521861, PuzzleObjectTap = -904596306, PuzzleObjectCrush = 441568734,
         PuzzleObjectFloatAC = 328742451, PuzzleObjectFloatEndAC = 1075172474, PuzzleObjectOffAC = 1601589263,
         PuzzleObjectShake = -1567620369, PuzzleObjectAppealAC = 1254883126, PuzzleObjectSmallAC = -1303526773,
         PuzzleObjectClearAC = 261979527, PuzzleObjectSmallRetAC = 349574770, PuzzleObjectBirth = -366496590,
         PuzzleObjectGOFire_out = -1850680068, SpringWaterRise = 1843648789, SpringWaterWait = -1900830026,
         SpringWaterFall = 135134815, PuzzleObjectLanding = 992563134, PuzzleObjectLandingMini = -1291143907,
         PuzzleObjectZidoradurizAC = -1319396784, PuzzleObjectAppealU = 32166780, PuzzleObjectAppealD = 1801122702,
         PuzzleObjectAppealR = -1618065697, PuzzleObjectAppealL = 1702984636, PuzzleObjectAppealUR = 248842385,
         PuzzleObjectAppealDR = 1561078657, PuzzleObjectAppealDL = -1492969758, PuzzleObjectAppealUL = -187025934);
};

struct PuzzleObjectGOAnimator_CarryBag : Requested<PuzzleObjectGOAnimator_CarryBag> {
    // Levels 1 to 6 each have an idle and a damage state, but they are not listed in order. The
    // variants ending in "_None" are incomplete: level 1 has both, level 2 only the damage state,
    // and the higher levels have neither. Code that picks a state by level needs a table or a
    // switch, as the values don't follow the level.
    ENUM(State, int32_t, PuzzleObjectGOAnimator_CarryBag_idle_Lv3 = 1396217215,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv3 = -1055911267, PuzzleObjectGOAnimator_CarryBag_idle_Lv2 = 608151017,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv2 = -1239997941,
         PuzzleObjectGOAnimator_CarryBag_idle_Lv1 = -1120471981, PuzzleObjectGOAnimator_CarryBag_Damage_Lv1 = 790524849,
         PuzzleObjectGOAnimator_CarryBag_idle_Lv1_None = -2051169578,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv1_None = -770816213,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv2_None = 1419392389,
         PuzzleObjectGOAnimator_CarryBag_idle_Lv4 = -849608484, PuzzleObjectGOAnimator_CarryBag_idle_Lv5 = -1168428982,
         PuzzleObjectGOAnimator_CarryBag_idle_Lv6 = 592601584, PuzzleObjectGOAnimator_CarryBag_Damage_Lv6 = -1317345774,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv5 = 678672296,
         PuzzleObjectGOAnimator_CarryBag_Damage_Lv4 = 1601472318);
};

struct PuzzleObjectGOAnimator_Cleaner : Requested<PuzzleObjectGOAnimator_Cleaner> {
    // The damage state and its loop are separate entries, so a test for one doesn't cover the
    // other. The capital in "Exit" matters, because the text from GetFullStateName keeps it.
    ENUM(State, int32_t, PuzzleObjectGOAnimator_Cleaner_idle = -855698283,
         PuzzleObjectGOAnimator_Cleaner_open = -1263853020, PuzzleObjectGOAnimator_Cleaner_damage = -1952821374,
         PuzzleObjectGOAnimator_Cleaner_damage_loop = -589776182, PuzzleObjectGOAnimator_Cleaner_Exit = 618695344);
};

struct PuzzleObjectGOAnimator_CookiePot : Requested<PuzzleObjectGOAnimator_CookiePot> {
    // The numbers 0 to 3 at the end of the names are not part of the values: idle_0 is 1568065453
    // and idle_1 is 712111931. Adding 1 to a state therefore gives an id that isn't listed.
    ENUM(State, int32_t, PuzzleObjectGOAnimator_CookiePot_idle_0 = 1568065453,
         PuzzleObjectGOAnimator_CookiePot_Damage_0 = 368425561, PuzzleObjectGOAnimator_CookiePot_idle_1 = 712111931,
         PuzzleObjectGOAnimator_CookiePot_Damage_1 = 1660062415, PuzzleObjectGOAnimator_CookiePot_idle_2 = -1283938687,
         PuzzleObjectGOAnimator_CookiePot_Damage_2 = -67380363, PuzzleObjectGOAnimator_CookiePot_idle_3 = -998271465,
         PuzzleObjectGOAnimator_CookiePot_Damage_3 = -1929581597);
};

struct PuzzleObjectGOAnimator_DollA2x2 : Requested<PuzzleObjectGOAnimator_DollA2x2> {
    // With only two states listed, CurrentState throws for anything else that the animator plays
    // on the layer asked for.
    ENUM(State, int32_t, PuzzleObjectGOAnimator_DollA2x2_idle = -96073611,
         PuzzleObjectGOAnimator_DollA2x2_bounce = 1376876205);
};

struct PuzzleObjectGOBerryBush_AniCon : Requested<PuzzleObjectGOBerryBush_AniCon> {
    // The spelling "deth" must stay as it is. The value belongs to the full name "Base
    // Layer.PuzzleObjectGOBerryBush_deth", and GetFullStateName builds its text from the entry's
    // name, so renaming the entry would make the two disagree.
    ENUM(State, int32_t, PuzzleObjectGOBerryBush_idle = 758187685, PuzzleObjectGOBerryBush_damage = -1486493193,
         PuzzleObjectGOBerryBush_deth = 573788331);
};

} // namespace AnimatorParameter
