// The offline command server and the folder of tables beside it: encrypted packets under "command/", the two bundles
// under "cdn/". backend/packets.h says what it is asked and what it answers.
#pragma once
#include <functional>
#include <map>

#include "accounts.h"

namespace Orvane {

// What people write for the players of this server: content/server.json.
struct ServerContent {
    ResOptionData optionData;
    std::vector<RedeemGiftData> mails;
    std::vector<ResPacketDataCoupon> coupons;
    std::vector<NoticeData> notices;
    std::vector<int> rankingGems;  // for one day as first, second ...; the last counts for all behind
    RedeemGiftData rankingMail;

    FIELDS(optionData, mails, coupons, notices, rankingGems, rankingMail)
};

class CommandServer {
public:
    CommandServer(Accounts& accounts, const ServerContent& content, std::string bundles);
    HttpAnswer Answer(const HttpRequest& request);

private:
    struct Call {  // one command, and who sent it
        const std::string& text;
        std::string user;
    };
    std::string Serve(const std::string& command, const HttpRequest& request);
    template <class Answer> std::string Written(Answer answer) const;

    ResPacketVersionCheck Version() const;
    ResPacketGetPost Mails(const Call& call);
    ResPacketCoupon Coupon(const Call& call);
    ResPacketCheckNickname CheckNickname(const Call& call);
    ResPacketSetNickname SetNickname(const Call& call);
    ResPacketSetUserSyncData TakeSave(const Call& call);
    ResPacketGetUserSyncData OfferSave(const Call& call);
    ResPacketBase SetMemberData(const Call& call);
    ResPacketBase SetScore(const Call& call);
    ResPacketRanking Ranking(const Call& call);
    ResPacketNotice Notices(const Call& call);

    // Days count from the moment at which the player's account was made.
    RankingDataContainer RankingOf(const std::string& user, double days);
    double DaysOf(const std::string& user);
    int SavedBestStage(const std::string& user);
    void SettleRankingDays(const std::string& user);

    Accounts& _accounts;
    const ServerContent& _content;
    std::string _bundles;
};
}
