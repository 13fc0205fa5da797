/*
 * Shuffles the seat numbers and shows the cats on the first half of them.
 */
#include "island/field/IslandItem0000Controller.h"

#include "engine/values/Random.h"

#include <numeric>
#include <vector>

DESCRIBE(IslandItem0000Controller::ExecutePosData, FIELD(Position), FIELD(DummyAgent));
COMPONENT(IslandItem0000Controller, FIELD(ExecutePosList), FIELD(ExecuteWaitPosList));

void IslandItem0000Controller::Init() {
    std::vector<int32_t> seats(static_cast<size_t>(ExecutePosList.Count()));
    std::iota(seats.begin(), seats.end(), 0);
    for (int32_t i = ExecutePosList.Count() - 1; i > 0; --i)
        std::swap(seats[static_cast<size_t>(i)], seats[static_cast<size_t>(Random::Range(0, i + 1))]);
    // Rounds down: of 5 seats, 2 are taken.
    const int32_t taken = ExecutePosList.Count() / 2;
    for (int32_t i = 0; i < ExecutePosList.Count(); ++i)
        if (const Ref<SceneObject>& cat = ExecutePosList[seats[static_cast<size_t>(i)]].DummyAgent)
            cat->SetActive(i < taken);
    // Waiting places are all free. With 5 seats, 3 waiting places and 2 cats, 5 + 3 - 2 = 6
    // remain.
    Capacity = ExecutePosList.Count() + ExecuteWaitPosList.Count() - taken;
}
