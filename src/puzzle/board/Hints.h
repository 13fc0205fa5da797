#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Shows hints for possible moves, and finds groups of connected pieces.
class Hints : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    struct AppealInfo {
        PieceList AppealPOs, AppealMatchPOs; // the pieces of the match, and those now in its cells
        PuzzleObject *TriggerPO = nullptr, *TriggerSwapPO = nullptr;
        Define::Puzzle::MATCH_KIND MatchKind{};
        Define::Puzzle::APPEAL_KIND AppealSpKind{};
        Vector2Int TriggerPOSwapPos;
    };

    Shared<AppealInfo> mAppealInfo, mAppealInfoBackup;
    PieceList mAppealPOs;
    float mAppealTimer = 2, mAppealSpTimer = 2;
    // Groups of equal neighbours. Only the first mPOLinksSize entries are valid.
    List<PieceList> mPOLinksArray;
    int32_t mPOLinksSize = 0;

    void UpdateAppeal(float deltatime);
    void Restart(); // restarts the time until the next hint
    void CreateAppealSpHint(bool isUseBackup);
    void ResetAppealSpHint(bool isDeleteBackup);
    void Choose(const Shared<AppealInfo>& info); // sets the next hint, unless the last one is still valid
    void SetAppealInfo(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                       const MatchInfo& match);
    void SetAppealInfoSP(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                         Define::Puzzle::MATCH_KIND kind);
    void DeleteDiagonalAppealInfoList(List<Shared<AppealInfo>>& infos);
    void CheckAllPOLinking(bool force, bool updatepic);
    const PieceList* GetPOLink(const PuzzleObject* includePO) const;

private:
    bool CanLink(PuzzleObject* piece) const;
    void AddNeighbours(PuzzleObject* po, PieceList& group) const;
    void PlayAppeal();
    void PlayLights();

    engine::Ref<engine::SceneObject> m_Effect; // the outline of the suggested match
};
