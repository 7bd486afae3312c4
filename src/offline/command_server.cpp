#include "command_server.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "backend/crypto_util.h"
#include "backend/environment.h"
#include "core/gzip_util.h"
#include "engine/base/files.h"
#include "engine/net/codecs.h"

namespace Orvane {
namespace {
constexpr int newPlayerDays = 7, firstRankedStage = 50;

struct RankedSave {  // all that the ranking reads of a save
    int _bestStageObscured = 1;
    FIELDS(_bestStageObscured)
};

template <class Record> Record Read(std::string_view text) {
    Record record;
    JsonProblems problems;
    if (!FromJson(std::string(text), record, problems) || !problems.empty())
        throw BadFormat(problems.empty() ? "no JSON" : problems[0] + " does not fit");
    return record;
}

template <class Answer> Answer Ok(Answer answer = {}) {
    answer.Status = "ok";
    return answer;
}

template <class Answer> Answer Failed() {
    Answer answer;
    answer.Status = "failed";
    return answer;
}
}

CommandServer::CommandServer(Accounts& accounts, const ServerContent& content, std::string bundles)
    : _accounts(accounts), _content(content), _bundles(std::move(bundles)) {}

HttpAnswer CommandServer::Answer(const HttpRequest& request) {
    std::string path = request.Path(), name = path.substr(path.rfind('/') + 1), key = CryptoUtil::NetworkKey();
    try {
        std::string text;
        if (path.starts_with("/cdn/")) {
            if (!name.starts_with("data_") && !name.starts_with("language_")) return {.status = 404};
            text = ReadFile(_bundles + "/" + name);
        } else {
            text = Serve(path.substr(std::string_view("/command/").size()), request);
        }
        if (text.empty()) return {.status = 404};
        return {.body = ToBase64(EncryptAes(text, key, key))};
    } catch (const BadFormat& error) {
        return {.status = 400, .body = error.what()};
    }
}

template <class Answer> std::string CommandServer::Written(Answer answer) const {
    answer.ResponseTimestamp = _accounts.Now();
    answer.Header = ValidationHeader(answer, Environment::Get().SHARED_SECRET);
    return ToJson(answer);
}

std::string CommandServer::Serve(const std::string& command, const HttpRequest& request) {
    std::string key = CryptoUtil::NetworkKey(), text = DecryptAes(FromBase64(request.body), key, key);
    if (command == "version") return Written(Version());
    if (command == "notice") return Written(Notices({text, ""}));
    if (command == "spec/getSpecDataVersion") {
        auto versions = Version();
        ResPacketGetSpecDataVersion answer;
        answer.data = {{1, "spec_data", versions.specVersion}, {2, "spec_localizing", versions.languageVersion}};
        return Written(Ok(answer));
    }
    if (command == "logs/setCurrencyJewel") return Written(Ok<ResPacketBase>());

    Transaction transaction(_accounts.database);
    auto visitor = _accounts.Find(request);
    // What is asked for one player counts only from that player.
    if (!visitor || Read<ReqPacketBase>(text).UserID != visitor->user) return Written(Failed<ResPacketBase>());
    Call call{text, visitor->user};
    std::string answer = command == "redeem/mail"              ? Written(Mails(call))
                         : command == "redeem/code"            ? Written(Coupon(call))
                         : command == "data/existUserNickname" ? Written(CheckNickname(call))
                         : command == "data/setUserNickname"   ? Written(SetNickname(call))
                         : command == "data/setUserSyncData"   ? Written(TakeSave(call))
                         : command == "data/getUserSyncData"   ? Written(OfferSave(call))
                         : command == "data/setMemberData"     ? Written(SetMemberData(call))
                         : command == "rank/getGlobalList"     ? Written(Ranking(call))
                         : command == "rank/setGlobalScore"    ? Written(SetScore(call))
                                                               : "";
    transaction.Commit();
    return answer;
}

ResPacketVersionCheck CommandServer::Version() const {
    auto answer = Read<ResPacketVersionCheck>(ReadFile(_bundles + "/versions.json"));
    answer.optionData = _content.optionData;
    return Ok(answer);
}

ResPacketGetPost CommandServer::Mails(const Call& call) {
    SettleRankingDays(call.user);
    ResPacketGetPost answer;
    answer.Mails = _content.mails;
    for (const auto& row :
         _accounts.database.Run("SELECT id, mail FROM mails WHERE user = ? AND mail != '' ORDER BY id", call.user)) {
        answer.Mails->push_back(Read<RedeemGiftData>(row[1]));
        answer.Mails->back().ID = std::stoi(row[0]);
    }
    return Ok(answer);
}

ResPacketCoupon CommandServer::Coupon(const Call& call) {
    std::string code = ReqPacketCoupon::Plain(Read<ReqPacketCoupon>(call.text).Value);
    auto coupon =
        std::ranges::find(_content.coupons, code, [](const auto& one) { return ReqPacketCoupon::Plain(one.Value); });
    if (coupon == _content.coupons.end()) return Failed<ResPacketCoupon>();

    // As often as it is asked: an answer may be lost, and only the player's save knows what was paid.
    ResPacketCoupon answer;
    answer.Code = *coupon;
    return Ok(answer);
}

ResPacketCheckNickname CommandServer::CheckNickname(const Call& call) {
    auto owner = _accounts.database.Run("SELECT user FROM nicknames WHERE nickname = ?",
                                        Read<ReqPacketCheckNickname>(call.text).nickname);
    ResPacketCheckNickname answer;
    answer.data = {.exist = !owner.empty() && owner[0][0] != call.user};
    return Ok(answer);
}

ResPacketSetNickname CommandServer::SetNickname(const Call& call) {
    std::string nickname = Read<ReqPacketSetNickname>(call.text).nickname;
    if (nickname.empty() || CheckNickname(call).data->exist) return Failed<ResPacketSetNickname>();
    _accounts.database.Run("DELETE FROM nicknames WHERE user = ?", call.user);
    _accounts.database.Run("INSERT INTO nicknames VALUES(?, ?)", nickname, call.user);
    UserMetadata metadata = _accounts.Metadata(call.user);
    metadata.Nick_Name = nickname;
    _accounts.SetMetadata(call.user, metadata);
    ResPacketSetNickname answer;
    answer.data = {{UserInfo{.uid = call.user, .nickname = nickname, .is_nickname = 1}}};
    return Ok(answer);
}

ResPacketGetUserSyncData CommandServer::OfferSave(const Call& call) {
    std::string key = _accounts.NewId(12);
    _accounts.database.Run("INSERT INTO sync_keys VALUES(?, ?, ?)", key, call.user, _accounts.Now() + 24 * 3600);
    ResPacketGetUserSyncData answer;
    answer.data = {key};
    return Ok(answer);
}

// The offered save becomes this player's own; as the newest one it is what the next start loads.
ResPacketSetUserSyncData CommandServer::TakeSave(const Call& call) {
    std::string key = Read<ReqPacketSetUserSyncData>(call.text).sync_key;
    auto offer =
        _accounts.database.Run("DELETE FROM sync_keys WHERE key = ? AND ends > ? RETURNING user", key, _accounts.Now());
    if (offer.empty()) return Failed<ResPacketSetUserSyncData>();
    std::string save = _accounts.Text(offer[0][0], "save_player_data");
    auto document = GzipUtil::Decompress(save);
    if (save.empty() || !document) return Failed<ResPacketSetUserSyncData>();
    _accounts.SetText(call.user, "save_player_data", save);
    UserMetadata metadata = _accounts.Metadata(offer[0][0]);
    metadata.Nick_Name = _accounts.Metadata(call.user).Nick_Name;
    metadata.Save_Timestamp = _accounts.NextSaveTimestamp(call.user);
    _accounts.SetMetadata(call.user, metadata);
    ResPacketSetUserSyncData answer;
    answer.data = {JsonText(*document)};
    return Ok(answer);
}

ResPacketBase CommandServer::SetMemberData(const Call& call) {
    auto request = Read<ReqPacketSetMemberData>(call.text);
    UserMetadata metadata = _accounts.Metadata(call.user);
    metadata.Level = int(std::clamp<int64_t>(request.level, 0, std::numeric_limits<int>::max()));
    metadata.Vip_Level = request.vip_level;
    metadata.Vip_Point = request.vip_point;
    metadata.Play_Time = request.play_time;
    _accounts.SetMetadata(call.user, metadata);
    return Ok<ResPacketBase>();
}

ResPacketBase CommandServer::SetScore(const Call& call) {
    auto request = Read<ReqRanking>(call.text);
    SettleRankingDays(call.user);
    _accounts.database.Run(
        "INSERT INTO scores VALUES(?, ?, ?) ON CONFLICT DO UPDATE SET stage = max(stage, excluded.stage), "
        "looks = excluded.looks",
        call.user, request.score, ToJson(request.profile.equipments));
    return Ok<ResPacketBase>();
}

double CommandServer::DaysOf(const std::string& user) {
    auto created = _accounts.database.Run("SELECT created FROM users WHERE id = ?", user);
    return double(_accounts.Now() - std::stoll(created.at(0).at(0)) / 1000) / (24 * 3600);
}

int CommandServer::SavedBestStage(const std::string& user) {
    std::string packed = _accounts.Text(user, "save_player_data");
    auto document = packed.empty() ? std::nullopt : GzipUtil::Decompress(packed);

    RankedSave save;
    JsonProblems problems;
    if (document) FromJson(*document, save, problems);
    return save._bestStageObscured;
}

RankingDataContainer CommandServer::RankingOf(const std::string& user, double days) {
    std::vector<RankingCellData> list;
    RankingCellData self{.stage = SavedBestStage(user), .equipments = {.weapon = 1}};
    for (const auto& row : _accounts.database.Run("SELECT nickname FROM nicknames WHERE user = ?", user))
        self.nickName = row[0];
    for (const auto& row : _accounts.database.Run("SELECT user, stage, looks, coalesce(nickname, '') FROM scores LEFT "
                                                  "JOIN nicknames USING(user) ORDER BY stage DESC, user LIMIT 1000")) {
        RankingCellData player{.stage = std::stoi(row[1]), .nickName = row[3]};
        player.equipments = Read<EquipmentData>(row[2]);
        row[0] == user ? void(self = player) : list.push_back(player);
    }
    auto isBetter = [](const RankingCellData& a, const RankingCellData& b) {
        return std::tie(a.stage, b.nickName) > std::tie(b.stage, a.nickName);
    };
    std::ranges::sort(list, isBetter);
    size_t mine = std::ranges::lower_bound(list, self, isBetter) - list.begin();
    bool isRanked = self.stage >= firstRankedStage;
    if (isRanked) list.insert(list.begin() + mine, self);
    for (size_t i = 0; i < list.size(); ++i) {
        list[i].rank = int(i) + 1;
        list[i].percent = int((i + 1) * 100 / list.size());
        if (!_content.rankingGems.empty())
            list[i].reward = _content.rankingGems[std::min(i, _content.rankingGems.size() - 1)];
    }
    RankingDataContainer ranking{.day = int(days) + 1,
                                 .rankType = days < newPlayerDays ? "nru" : "global",
                                 .remainDayRewardTime = int((1 - (days - std::floor(days))) * 24 * 3600) + 1,
                                 .remainRefreshTime = 60};
    ranking.myRanking = isRanked ? list[mine] : self;
    list.resize(std::min<size_t>(list.size(), 100));
    ranking.rankingList = std::move(list);
    return ranking;
}

ResPacketRanking CommandServer::Ranking(const Call& call) {
    SettleRankingDays(call.user);

    // Only new players post their scores, and those may be lost with this file. All rise with the saves they upload.
    if (int stage = SavedBestStage(call.user); stage >= firstRankedStage)
        _accounts.database.Run(
            "INSERT INTO scores VALUES(?, ?, '{}') ON CONFLICT DO UPDATE SET stage = max(stage, excluded.stage)",
            call.user, stage);

    ResPacketRanking answer;
    answer.data = RankingOf(call.user, std::max(0., DaysOf(call.user)));
    return Ok(answer);
}

// Once for each day that has ended, and before a later score can count: whoever had no place then gets an empty mail,
// which is not delivered.
void CommandServer::SettleRankingDays(const std::string& user) {
    double days = DaysOf(user);
    if (days < 0) return;  // the clock is wrong

    // A clock that ran ahead has ended some too soon. Those that it has paid stay paid.
    int ended = std::min(int(days), newPlayerDays);
    _accounts.database.Run("DELETE FROM mails WHERE user = ? AND day > ? AND mail = ''", user, ended);

    // A save remembers the numbers of claimed mails, also after this file was lost. So new ones follow the clock, as
    // far as an int goes. The first thousand are those of the mails for everybody.
    constexpr int64_t lowest = 1000, highest = std::numeric_limits<int>::max() - 1'000'000;
    int64_t number = std::clamp(_accounts.Now(), lowest, highest);
    bool hadPlace = !_accounts.database.Run("SELECT 1 FROM scores WHERE user = ?", user).empty();
    for (int day = 1; day <= ended; ++day) {
        if (!_accounts.database.Run("SELECT 1 FROM mails WHERE user = ? AND day = ?", user, day).empty()) continue;
        RedeemGiftData mail = _content.rankingMail;
        mail.payloads = {{.id = "gem", .amount = RankingOf(user, day).myRanking->reward}};
        _accounts.database.Run("INSERT INTO mails SELECT max(?, coalesce(max(id), 0)) + 1, ?, ?, ? FROM mails", number,
                               user, day, hadPlace ? ToJson(mail) : "");
    }
}

ResPacketNotice CommandServer::Notices(const Call& call) {
    std::string country = Read<ReqPacketNotice>(call.text).country;
    ResPacketNotice answer;
    answer.data.emplace();
    for (const auto& notice : _content.notices)
        if (notice.country.empty() || notice.country == country) answer.data->notice.push_back(notice);
    return Ok(answer);
}
}
