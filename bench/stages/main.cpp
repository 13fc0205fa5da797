// Measures how hard the stages are. Plays each stage many times on all cores, and prints the share of games won, the
// average number of moves left, and how many moves certain shares would need.
//     build/stage_shares                  all stages of the first city, a hundred games of each
//     build/stage_shares 12 40            stage 12, forty games
//     build/stage_shares 1-60 100 middling    with a player who often misses the best move; or beginner
//     build/stage_shares 4001-4002        the first two stages of the fourth city
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/CityGames.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <string>
#include <thread>
#include <vector>

namespace {

constexpr int32_t Most = 99; // a game that needs more moves counts as lost
constexpr int32_t CitySize = 1000;

CarefulPlayer::Skill SkillOf(const std::string& name) {
    using Skill = CarefulPlayer::Skill;
    return name == "middling" ? Skill::Middling : name == "beginner" ? Skill::Beginner : Skill::Careful;
}

struct Played : Driver, TestBoard {
    Played() : TestBoard(static_cast<Driver&>(*this)) {}
};

// Plays every n-th game of each stage, where n is "parts". Prints a line for each: the stage, its move limit, and the
// moves that the game took.
void PlayPart(int32_t first, int32_t last, int32_t games, const std::string& player, int32_t part, int32_t parts) {
    Played board;
    const int32_t before = first / CitySize * CitySize; // the number before the city's first stage
    CityGames city(board, board, std::max(first / CitySize, 1));
    city.SetSkill(SkillOf(player));
    for (int32_t stage = first; stage <= std::min(last, before + city.Count()); ++stage) {
        const int32_t limit = city.Load(stage - before).MoveLimit;
        for (int32_t game = 1 + part; game <= games; game += parts)
            std::printf("game %d %d %d\n", stage, limit, city.Play(game, Most));
        std::fflush(stdout);
    }
}

void Tell(int32_t stage, int32_t limit, std::vector<int32_t> moves) {
    std::sort(moves.begin(), moves.end());
    const auto count = static_cast<int32_t>(moves.size());
    const auto won =
        static_cast<int32_t>(std::upper_bound(moves.begin(), moves.end(), std::min(limit, Most - 1)) - moves.begin());
    int32_t left = 0;
    for (int32_t i = 0; i < won; ++i) left += limit - moves[i];
    std::printf("%5d %6d %6d %% %6.1f   ", stage, limit, won * 100 / count,
                won ? static_cast<double>(left) / won : 0.0);
    for (const int32_t share : {10, 20, 35, 50, 65, 80, 90, 97, 100})
        std::printf(" %4d", moves[std::max((count * share + 99) / 100 - 1, 0)]);
    std::printf("\n");
}

} // namespace

int main(int count, char** words) {
    const std::string range = count > 1 ? words[1] : "1-9999";
    const int32_t games = count > 2 ? std::atoi(words[2]) : 100;
    const std::string player = count > 3 ? words[3] : "careful";
    const size_t dash = range.find('-');
    const int32_t first = std::atoi(range.c_str());
    const int32_t last = dash == std::string::npos ? first : std::atoi(range.c_str() + dash + 1);
    if (count > 5) {
        PlayPart(first, last, games, player, std::atoi(words[4]), std::atoi(words[5]));
        return 0;
    }
    // Starts a process for each core, since a process can only play one game at a time.
    const auto parts = static_cast<int32_t>(std::max(std::thread::hardware_concurrency(), 1u));
    std::vector<FILE*> running;
    for (int32_t part = 0; part < parts; ++part) {
        const std::string command = std::string(words[0]) + " " + range + " " + std::to_string(games) + " " + player +
                                    " " + std::to_string(part) + " " + std::to_string(parts);
        if (FILE* output = popen(command.c_str(), "r")) running.push_back(output);
    }
    std::map<int32_t, std::pair<int32_t, std::vector<int32_t>>> found;
    for (FILE* output : running) {
        char line[200];
        int32_t stage = 0, limit = 0, moves = 0;
        while (std::fgets(line, sizeof line, output)) {
            if (std::sscanf(line, "game %d %d %d", &stage, &limit, &moves) != 3) continue;
            found[stage].first = limit;
            found[stage].second.push_back(moves);
        }
        if (pclose(output) != 0) std::printf("some games ended early\n");
    }
    std::printf(
        "stage  moves     won   left    moves for   10   20   35   50   65   80   90   97  100 %% of the games\n");
    for (const auto& [stage, result] : found) Tell(stage, result.first, result.second);
}
