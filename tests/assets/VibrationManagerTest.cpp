/*
 * Checks how vibration requests made within one frame are merged. A recorder takes the place of
 * the platform's vibration, the requests go to the shared manager, and a few frames later the
 * recorded lengths show what was felt.
 */
#include "assets/VibrationManager.h"

#include "core/hooks/PlayerHooks.h"
#include "engine/platform/Extras.h"
#include "engine/testing/GameTest.h"

namespace {

using Kind = VibrationManager::VibrationKind;

struct Felt : Vibration {
    List<int64_t> Lengths;
    void Vibrate(int64_t milliseconds) override { Lengths.Add(milliseconds); }
};

struct VibrationManagerTest : GameTest {};

} // namespace

TEST_F(VibrationManagerTest, GivesTheStrongestOfAFrame) {
    Felt& felt = Vibration::Use<Felt>();
    const Ref<VibrationManager> manager = VibrationManager::Instance();
    const struct {
        List<Kind> Requests;
        bool IsLastForced;
        // Crush alone gives 30 and Attack 90. The longer one wins in either order, unless the last
        // request is forced: then Attack followed by Crush gives 30.
        List<int64_t> Lengths;
    } cases[] = {{{Kind::Crush, Kind::Crush}, false, {30}},
                 {{Kind::Attack, Kind::Crush}, false, {90}},
                 {{Kind::Crush, Kind::Attack}, false, {90}},
                 {{Kind::Attack, Kind::Crush}, true, {30}}};
    for (const auto& each : cases) {
        felt.Lengths = List<int64_t>::Empty();
        for (int i = 0; i < each.Requests.Count(); ++i)
            manager->Play(each.Requests[i], each.IsLastForced && i == each.Requests.Count() - 1);
        Frames(3);
        EXPECT_EQ(felt.Lengths, each.Lengths);
    }
    felt.Lengths.Clear();
    // With the option answering false, the same Attack that gave 90 must give nothing.
    PlayerHooks::Option = [](auto) { return false; };
    manager->Play(Kind::Attack);
    Frames(2);
    EXPECT_TRUE(felt.Lengths.IsEmpty());
}
