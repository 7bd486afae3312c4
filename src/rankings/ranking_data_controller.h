// Rankings by best stage: posts the player's score, and keeps the server's list until it goes stale.
#pragma once
#include "backend/packets.h"
#include "core/mono_singleton.h"

namespace Orvane {

enum class Enum_RankingType { None, nru, global };  // nru: among the new players

class RankingDataController : public MonoSingleton<RankingDataController> {
public:
    static constexpr uint64_t DEF_RankingStartStage = 50;       // the best stage from which scores are posted
    static constexpr uint64_t DEF_ShowNewbieRankingStage = 60;  // and from which the HUD shows the rank

    // Calls at once while the list is fresh, else with the next good answer. Of one asker only the last wish waits.
    using Listener = std::function<void(const RankingDataContainer&)>;
    void GetRankingData(Component& asker, Listener listener);
    Event<> OnFailed;  // a request has brought nothing

    bool IsNeedToUpdate() const;
    double GetRemainTimeToRefresh() const;  // seconds; below 0 once it is due
    DateTime RefreshTime() const { return _refreshTime; }
    DateTime FinishTime() const { return _finishTime; }  // of the ranking's day
    bool IsMatch(Enum_RankingType type) const { return type == _currentRankingType; }

protected:
    void OnStarted() override;

private:
    Task<> Fetch();
    void SetRankingType(std::string_view text);
    static EquipmentData Looks();  // the player's, as he is now
    void Tell(const Listener& listener);
    void PostScore(uint64_t stage) const;

    std::optional<RankingDataContainer> _rankingData;
    DateTime _refreshTime, _finishTime;
    Enum_RankingType _currentRankingType = Enum_RankingType::None;
    std::vector<std::pair<Ref<Component>, Listener>> _onComplete;
    bool isWaiting = false;
    FIELDS()
};
}
