#pragma once

#include "Words.h"

struct PuzzleStage;
struct PuzzleStageData;

// Reads one of the optional settings of a stage: a line below the stage that begins with one of these names.
//     number N                     id of the definition, by which the game finds the lesson stages
//     colours KIND...              used instead of the default ones
//     shifted                      the colours of the board are shifted at random in each game
//     endless                      the moves aren't counted
//     shared                       the goals of all phases are added up
//     rush N                       number of combos that start a rush
//     scores N N N                 only the last one is used
//     spawn GROUP KIND ...         further pieces from each generator of the group, with limits for those on the board
//                                  ("most") and for the whole game ("total"):
//         weight N                 relative frequency; a colour has 100
//         keep N                   appears when fewer than N are on the board
//         every N                  appears each time the player has scored N points
//     box GROUP                    shows the generators of the group as boxes
//     look KIND PICTURE
//     pie N COLOUR...              layers of the pie
//     monster N ATTACK             the monster, and the kind of piece with which it attacks
//     turns FROM TO FIRST, power FROM TO
//     music N...
//     reward ITEM N                followed by "or ITEM N" for players who have a unique item already
//     material ITEM N              lies on N of a million pieces of its colour
//     companions N, items N        groups from which the bonus is drawn
//     jewels N                     not used
//     background N, camera N, buttons N
//     more N, master N             additional moves, and those in the master quest
//     plain                        hides the rewards
//     home                         excluded from the master quest
void ReadStageSetting(Words line, PuzzleStageData& definition, PuzzleStage& stage);
