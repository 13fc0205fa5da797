/*
 * Shows the player's points as a gauge within their current rank, and plays new gains one after
 * the other. UpdateGauge puts the gains into m_Gains, and Play takes them out until none are left.
 * While Play runs, m_IsCounting keeps InitDisp from making the gauge jump and UpdateGauge from
 * starting a second run.
 */
#include "home/player/CockpitRirePower.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/puzzle/RirePowerData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "home/HomeGame.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"

COMPONENT(CockpitRirePower, FIELD(DisplayRoot), FIELD(GetEffect), FIELD(CurrentPointText), FIELD(ContentText),
          FIELD(PointText), FIELD(GaugeImage), OPERATION(OnClick_RireRank));

namespace {

const Data::User::RirePower& Power() { return *Data::UserData::Instance()->RirePower; }

// The points at which the current rank starts, and those for the next one. Both are equal at the highest rank.
struct Band {
    int32_t Begin = 0, End = 0;
};
Band BandOf(int32_t points) {
    const Shared<RirePowerData> table = GetTables().RirePowerMasterData;
    Band band;
    if (!table) return band;
    // Relies on the ranks coming in rising order of exp. With ranks at 100 and 250, 120 points
    // pass the first and return 100 to 250. 250 points pass both, so the band ends up as 250 to
    // 250.
    for (const auto& [number, rank] : table->MasterRankTable->RankTableDataDict) {
        band = {band.End, rank->exp};
        if (rank->exp > points) return band;
    }
    return {band.End, band.End};
}

} // namespace

void CockpitRirePower::InitDisp() {
    if (!m_IsCounting) Show(Power().TotalCurrentPoint());
}

void CockpitRirePower::Show(int32_t points) {
    CurrentPointText->SetText(ToText(points));
    const Band band = BandOf(points);
    const auto length = static_cast<float>(band.End - band.Begin);
    // At 120 points between 100 and 250, the gauge is filled to 20/150, about 0.13. A band without
    // length, as at the highest rank or without a table, shows as full and avoids a division by
    // zero.
    GaugeImage->SetFillAmount(length > 0 ? static_cast<float>(points - band.Begin) / length : 1);
}

bool CockpitRirePower::IsOpen() {
    constexpr int32_t LastStageOfTheFirstCity = 1001026;
    const Data::UserData& save = *Data::UserData::Instance();
    // All three conditions must hold. The last compares strictly, so the player must have moved
    // past that stage, not just reached it.
    return save.mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::OpenRirePower) &&
           save.mIsland->IsPassedProgressKey("S0000_18") &&
           save.mPlayer->CurrentStageDisplayID() > StageIDHelper::StageIDToDisplayID(LastStageOfTheFirstCity);
}

void CockpitRirePower::OnClick_RireRank() {
    const Ref<HomeGame> home = HomeGame::IsExist() ? HomeGame::Instance() : nullptr;
    if (home && !home->IsBusy()) home->ChangeState(HomeGame::STATE::ShowRireRankPopup);
}

void CockpitRirePower::OnUpdate() {
    if (const bool isOpen = IsOpen(); DisplayRoot->IsActive() != isOpen) DisplayRoot->SetActive(isOpen);
}

void CockpitRirePower::UpdateGauge(const Callback<>& saveAct) {
    for (const auto& [kind, points] : Power().RirePowerPointDic)
        if (points->GetPoint > 0) m_Gains.Add({kind, points->GetPoint});
    // The total already includes the new points: 130 with 30 new ones starts the gauge at 100.
    // This and the gains are read before saveAct, which may change the values they come from.
    const int32_t before = Power().TotalCurrentPoint() - Power().TotalGetPoint();
    saveAct();
    // If a run is under way, its loop picks up the added gains and goes on from its own count.
    if (!m_IsCounting) StartTask(this, Play(before));
}

Task<> CockpitRirePower::Play(int32_t points) {
    const RaisedFlag counting(m_IsCounting);
    while (!m_Gains.IsEmpty()) {
        // Copied, because the entry is removed from the list before its values are used.
        const Gain gain = m_Gains.First();
        m_Gains.RemoveAt(0);
        // The keys of the wordings start at 1, so kind 0 uses RIREPOWER_UP_CATEGORY1.
        ContentText->SetText(
            LocalizeManager::GetWording(Format("RIREPOWER_UP_CATEGORY{0}", static_cast<int32_t>(gain.Kind) + 1)));
        PointText->SetText(Format(" + {0}", gain.Points));
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_287, {.Priority = 127});
        GetEffect->SetActive(true);
        co_await Seconds(0.6f);
        co_await Fill(points, points + gain.Points);
        points += gain.Points;
        GetEffect->SetActive(false);
        co_await Seconds(0.2f);
    }
}

// Fills the gauge. Each rank takes about a second, however many points it has.
Task<> CockpitRirePower::Fill(int32_t from, int32_t to) {
    // The count is a double, since a frame may add less than one point. An int would drop such
    // steps and never arrive.
    for (double shown = from; shown < to;) {
        const Band band = BandOf(static_cast<int32_t>(shown));
        // A rank from 100 to 250 moves 150 points a second, or 2.5 a frame at 60 frames a second.
        // The highest rank has no length, so the whole gain is used instead.
        const double length = band.End > band.Begin ? band.End - band.Begin : to - from;
        // The minimum keeps the loop moving even if no time has passed since the last frame.
        const double next = shown + std::max(length * Time::Delta(), 0.01);
        // Stops at the end of the rank, so that the next round reads the new band and uses its
        // speed.
        shown = band.End > shown ? std::min<double>(next, band.End) : next;
        Show(static_cast<int32_t>(std::min<double>(shown, to)));
        co_await Frame();
    }
    // Ends on the exact value, also if there was nothing to fill and the loop never ran.
    Show(to);
}
