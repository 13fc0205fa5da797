// Lessons that show a box and texts, one text for each tap.
#include "core/define/TutorialFlag.h"
#include "puzzle/lessons/Lesson.h"
#include "puzzle/lessons/Lessons.h"

#include <algorithm>

namespace {

using Kind = Lesson::Kind;
using Id = Define::TutorialFlag::Id;

// One row describes a whole lesson, and Play reads it from top to bottom. Ids should be unique,
// since TextLesson takes the first row that matches.
constexpr struct Row {
    Id Number;
    Kind Lesson;
    Vector2 At; // position of the text
    // Play marks the box only if Cell.x is above 0, so the rows with {} show none. A box whose
    // first column is 0 would be skipped in the same way.
    Lesson::Area Box;
    // Text keys in the order of the taps. Entries that a row leaves out are null, and Play stops
    // at the first of them. The first entry must be set, because Play uses it without a test.
    const char* Texts[3];
    bool IsDark = false; // darken everything but the text
} Rows[] = {
    {Id::PUZZLE_GRAVITY, Kind::Gravity, {50, 100}, {}, {"TUTORIAL_PUZZLE_GRAVITY_002"}},
    {Id::PUZZLE_FLAG, Kind::Flag, {0, 0}, {}, {"TUTORIAL_PUZZLE_FLAG_001"}, true},
    {Id::PUZZLE_SHELL, Kind::Shell, {50, 290}, {{6, 6}, {3, 3}}, {"TUTORIAL_PUZZLE_SHELL_001"}},
    {Id::PUZZLE_ORE, Kind::Ore, {50, 100}, {{2, 5}, {9, 3}, {10.35f, 3.45f}}, {"TUTORIAL_PUZZLE_ORE_001"}},
    {Id::PUZZLE_SNOUTLE, Kind::Snoutle, {0, 0}, {{1, 2}, {2, 2}, {2.5f, 2.5f}}, {"TUTORIAL_PUZZLE_SNOUTLE_001"}},
    {Id::PUZZLE_BALOON_MAKER,
     Kind::BaloonMaker,
     {550, 0},
     {{6, 7}, {1, 5}, {1.2f, 6}, {0, 15}},
     {"TUTORIAL_PUZZLE_NEWUKULELE_001"}},
    {Id::PUZZLE_TRACE, Kind::Trace, {57, 250}, {{4, 5}, {6, 4}, {7.2f, 4.8f}}, {"TUTORIAL_PUZZLE_TRACE_001"}},
    {Id::PUZZLE_TRACE2, Kind::Trace2, {-350, 250}, {{10, 9}, {4, 8}, {4.6f, 9}}, {"TUTORIAL_PUZZLE_SAND_001"}},
    {Id::PUZZLE_BERRY_BUSH,
     Kind::BerryBush,
     {0, 200},
     {{7, 5}, {2, 2}, {2.6f, 2.6f}},
     {"TUTORIAL_PUZZLE_BERRY_BUSH_001"}},
    {Id::PUZZLE_CHAIN, Kind::Chain, {50, 200}, {{7, 5}, {1, 1}, {1.5f, 1.5f}}, {"TUTORIAL_PUZZLE_CHAIN_001"}},
    {Id::PUZZLE_FLOWER, Kind::Flower, {0, 200}, {{3, 4}, {9, 1}, {9.9f, 1.1f}}, {"TUTORIAL_PUZZLE_FLOWER_001"}},
    {Id::PUZZLE_BLOCK, Kind::Block, {50, 250}, {{4, 4}, {7, 3}, {8.4f, 4.4f}}, {"TUTORIAL_PUZZLE_BLOCK_001"}},
    {Id::PUZZLE_GENERATOR,
     Kind::Generator,
     {50, 200},
     {{7, 9}, {1, 1}, {1.3f, 1.3f}},
     {"TUTORIAL_PUZZLE_GENERATOR_002", "TUTORIAL_PUZZLE_GENERATOR_003"}},
    {Id::PUZZLE_BLUE_BERRY,
     Kind::BlueBerry,
     {50, 200},
     {{3, 5}, {9, 3}, {10.35f, 3.45f}},
     {"TUTORIAL_PUZZLE_POT_001", "TUTORIAL_PUZZLE_POT_002"}},
    {Id::PUZZLE_VEGE_FIELD, Kind::VegeField, {50, 350}, {{5, 7}, {5, 5}, {6, 6}}, {"TUTORIAL_PUZZLE_NEWFIELD_001"}},
    {Id::PUZZLE_ICE, Kind::Ice, {50, 250}, {{3, 6}, {8, 3}, {9.6f, 3.75f}}, {"TUTORIAL_PUZZLE_ICE_001"}},
    {Id::PUZZLE_PIE, Kind::Pie, {50, 300}, {{6, 7}, {2, 2}, {2.4f, 2.4f}}, {"TUTORIAL_PUZZLE_NEWPIE_001"}},
    {Id::PUZZLE_DEADLEAVES_MUSHROOM,
     Kind::DeadleavesMushroom,
     {50, 0},
     {{1, 3}, {13, 2}, {15.6f, 2.6f}},
     {"TUTORIAL_PUZZLE_DEADLEAF_001", "TUTORIAL_PUZZLE_DEADLEAF_002"}},
    {Id::PUZZLE_ISLAND_MATERIAL,
     Kind::IslandMaterial,
     {100, 0},
     {{7, 7}},
     {"TUTORIAL_PUZZLE_MATERIAL_001", "TUTORIAL_PUZZLE_MATERIAL_002"}},
    {Id::PUZZLE_WISPFINCH_GREEN,
     Kind::WispfinchGreen,
     {50, -250},
     {{7, 6}, {1, 2}, {1.3f, 2.6f}},
     {"TUTORIAL_PUZZLE_GREENWISPFINCH_001"}},
    {Id::PUZZLE_WISPFINCH_RED,
     Kind::WispfinchRed,
     {50, -250},
     {{12, 4}, {1, 2}, {1.3f, 2.6f}},
     {"TUTORIAL_PUZZLE_REDWISPFINCH_001"}},
    {Id::PUZZLE_BURROWLET,
     Kind::Burrowlet,
     {50, 0},
     {{3, 3}, {5, 3}, {6, 3.9f}},
     {"TUTORIAL_PUZZLE_MOLY_001", "TUTORIAL_PUZZLE_MOLY_002"}},
    {Id::PUZZLE_TANK,
     Kind::Tank,
     {50, 0},
     {{2, 8}, {2, 2}, {3.3f, 3.3f}},
     {"TUTORIAL_PUZZLE_TANK_001", "TUTORIAL_PUZZLE_TANK_002"}},
    {Id::PUZZLE_STONEPLATE, Kind::StonePlate, {50, 250}, {{4, 4}, {4, 4}, {5.4f, 5.4f}}, {"TUTORIAL_PUZZLE_SLATE_001"}},
    {Id::PUZZLE_GRILLMACHINE,
     Kind::GrillMachine,
     {50, 50},
     {{5, 1}, {1, 1}, {2.6f, 2.6f}, {55, 55}},
     {"TUTORIAL_PUZZLE_BBQ_001", "TUTORIAL_PUZZLE_BBQ_002", "TUTORIAL_PUZZLE_BBQ_003"}},
    {Id::PUZZLE_SWAMP,
     Kind::Swamp,
     {50, 340},
     {{5, 5}, {1, 1}, {3.8f, 3.8f}},
     {"TUTORIAL_PUZZLE_SWAMP_001", "TUTORIAL_PUZZLE_SWAMP_002"}},
};

// Shows the first text with its box or darkness, waits for a tap, and then shows each further text
// with a tap of its own. PUZZLE_GRILLMACHINE, with three texts, needs three taps, and PUZZLE_FLAG
// needs one. The row lies in a static table and stays valid while the routine is suspended, but
// the lesson is a reference and must outlive the routine.
Routine Play(Lesson& lesson, const Row* row) {
    co_await lesson.Begin(row->Lesson);
    co_await lesson.Say(row->Texts[0], row->At);
    if (row->Box.Cell.x > 0) co_await lesson.Mark(row->Box);
    if (row->IsDark) co_await lesson.Darken();
    co_await lesson.Tap();
    // The limit is tested before the entry is read. This matters for a row that fills all three
    // entries, as it has no null at the end.
    for (int i = 1; i < 3 && row->Texts[i]; ++i) {
        // Position, box and darkness were set up before the first tap, so further texts pass only
        // their key.
        co_await lesson.SayMore(row->Texts[i]);
        co_await lesson.Tap();
    }
}

} // namespace

// Returns an empty Routine if the id has no row here, as for PUZZLE_REPEL. This is a plain
// function and not a coroutine, so the lookup happens during the call, and only Play is suspended
// and resumed.
Routine Lessons::TextLesson(Lesson& lesson, Id id) {
    const Row* row = std::ranges::find(Rows, id, &Row::Number);
    return row == std::end(Rows) ? Routine() : Play(lesson, row);
}
