// Packets of the command server: its requests and answers. The members' names are the keys of the JSON.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "post_data.h"

namespace Orvane {

struct ReqPacketBase {
    int64_t RequestTimestamp = 0;  // seconds since 1970, like all time stamps here
    NullableText Header;
    NullableText AppID = "skyv";
    NullableText AppVersion;
    NullableText UserID;
    NullableText Platform = "android";
    NullableText Segments;
    NullableText SDKVersion = "0.0.1";

    bool Validate() const;
    FIELDS(RequestTimestamp, Header, AppID, AppVersion, UserID, Platform, Segments, SDKVersion)
};

struct ResPacketBase {
    int64_t ResponseTimestamp = 0;
    NullableText Header;  // a digest over CreateValidationString
    NullableText Status;  // "ok", "failed" or another text
    std::optional<int> ResponseCode;
    NullableText ResolvedResponseCode;
    std::string RawResponse;  // the text it was read from

    virtual ~ResPacketBase() = default;
    bool Validate() const { return !Status.empty(); }
    virtual std::string CreateValidationString(const std::string&) const { return ""; }
    FIELDS(ResponseTimestamp, Header, Status, ResponseCode, ResolvedResponseCode)
};

// "version"
struct ResOptionData {
    NullableText IosCouponInvisibleVersion, BeginnerRankView;
    NullableText VersionAosMin, VersionAosMax, VersionIosMin, VersionIosMax;
    NullableText AppEventButtonEnabled;

    FIELDS(IosCouponInvisibleVersion, BeginnerRankView, VersionAosMin, VersionAosMax, VersionIosMin, VersionIosMax,
           AppEventButtonEnabled)
};
struct ResPacketVersionCheck : ResPacketBase {
    int specVersion = 0, languageVersion = 0;
    std::optional<ResOptionData> optionData;

    std::string CreateValidationString(const std::string& secret) const override;
    FIELDS_OF(ResPacketBase, specVersion, languageVersion, optionData)
};

// "redeem/mail"
struct CRMRedeemPayloadData {
    NullableText id;  // the item's type, such as monsterCard_12
    int amount = 0;

    std::string ToString() const;
    FIELDS(id, amount)
};
struct RedeemGiftData {
    int ID = 0, Amount = 0, Duration = 0;
    bool Switch = false, TopSwitch = false;
    NullableText Product;
    int RedeemNotifyType = 0;
    std::vector<CRMRedeemPayloadData> payloads;               // only the first is used
    std::map<std::string, std::string> titles, descriptions;  // by language code

    bool Validate() const { return ID >= 1 && Duration > 0; }
    FIELDS(ID, Amount, Duration, Switch, TopSwitch, Product, RedeemNotifyType, payloads, titles, descriptions)
};
struct ResPacketGetPost : ResPacketBase {
    std::optional<std::vector<RedeemGiftData>> Mails;

    std::vector<ResPacketGetPostData> GetUserPostBox(const std::string& language) const;
    static ResPacketGetPostData SpecialParse(ResPacketGetPostData item, const std::string& type);
    std::string CreateValidationString(const std::string& secret) const override;
    FIELDS_OF(ResPacketBase, Mails)
};

// "redeem/code"
struct ReqPacketCoupon : ReqPacketBase {
    NullableText Value;
    static std::string Plain(std::string_view code);  // by which codes are compared: without blanks, in capitals
    FIELDS_OF(ReqPacketBase, Value)
};
struct ResPacketDataCoupon {
    int Amount = 0;
    NullableText AppId, Platform, Product, Value;
    FIELDS(Amount, AppId, Platform, Product, Value)
};
struct ResPacketCoupon : ResPacketBase {
    std::optional<ResPacketDataCoupon> Code;

    ResPacketGetPostData ParseRewardData() const;
    FIELDS_OF(ResPacketBase, Code)
};

// Most requests about one player carry these two.
struct ReqPacketUser : ReqPacketBase {
    NullableText uid, token;
    FIELDS_OF(ReqPacketBase, uid, token)
};

// "data/existUserNickname", "data/setUserNickname"
struct ReqPacketCheckNickname : ReqPacketUser {
    NullableText nickname;
    FIELDS_OF(ReqPacketUser, nickname)
};
using ReqPacketSetNickname = ReqPacketCheckNickname;
struct ResPacketDataCheckNickname {
    bool exist = false;
    FIELDS(exist)
};
struct ResPacketCheckNickname : ResPacketBase {
    std::optional<ResPacketDataCheckNickname> data;
    FIELDS_OF(ResPacketBase, data)
};
struct UserInfo {
    NullableText uid, nickname;
    int is_nickname = 0;
    NullableText login_device_id;
    int version = 0;
    NullableText token, created;
    FIELDS(uid, nickname, is_nickname, login_device_id, version, token, created)
};
struct ResPacketDataSetNickname {
    std::optional<UserInfo> userInfo;
    FIELDS(userInfo)
};
struct ResPacketSetNickname : ResPacketBase {
    std::optional<ResPacketDataSetNickname> data;
    FIELDS_OF(ResPacketBase, data)
};

// "data/setUserSyncData", "data/getUserSyncData"
struct ReqPacketSetUserSyncData : ReqPacketUser {
    NullableText sync_key;
    FIELDS_OF(ReqPacketUser, sync_key)
};
struct ResPacketDataSetUserSyncData {
    JsonText userData;  // a whole save document
    FIELDS(userData)
};
struct ResPacketSetUserSyncData : ResPacketBase {
    std::optional<ResPacketDataSetUserSyncData> data;
    FIELDS_OF(ResPacketBase, data)
};
using ReqPacketGetUserSyncData = ReqPacketUser;
struct ResPacketDataGetUserSyncData {
    NullableText sync_key;
    FIELDS(sync_key)
};
struct ResPacketGetUserSyncData : ResPacketBase {
    std::optional<ResPacketDataGetUserSyncData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "data/setMemberData"
struct ReqPacketSetMemberData : ReqPacketUser {
    int64_t level = 0;
    int vip_level = 0, vip_point = 0, play_time = 0;
    FIELDS_OF(ReqPacketUser, level, vip_level, vip_point, play_time)
};
using ResPacketSetMemberData = ResPacketBase;

// "rank/getGlobalList", "rank/setGlobalScore"
struct EquipmentData {  // what a ranked player looks like
    int vip = 0, weapon = 0;
    std::vector<int> costumes;
    FIELDS(vip, weapon, costumes)
};
struct ProfileData {
    EquipmentData equipments;
    FIELDS(equipments)
};
struct RankingCellData {
    int rank = 0;
    int percent = 0;  // among the best so many of a hundred, beyond rank 100
    int stage = 0, reward = 0;
    NullableText nickName;
    EquipmentData equipments;
    FIELDS(rank, percent, stage, reward, nickName, equipments)
};
struct RankingDataContainer {
    int day = 0;
    NullableText rankType;                               // "nru" for new players, or "global"
    int remainDayRewardTime = 0, remainRefreshTime = 0;  // seconds
    std::vector<RankingCellData> rankingList;            // the best first
    std::optional<RankingCellData> myRanking;
    FIELDS(day, rankType, remainDayRewardTime, remainRefreshTime, rankingList, myRanking)
};
struct ReqPacketRanking : ReqPacketBase {
    NullableText uid;
    FIELDS_OF(ReqPacketBase, uid)
};
struct ResPacketRanking : ResPacketBase {
    std::optional<RankingDataContainer> data;
    FIELDS_OF(ResPacketBase, data)
};
struct ReqRanking : ReqPacketBase {
    NullableText uid;
    int score = 0;
    NullableText country;
    ProfileData profile;
    FIELDS_OF(ReqPacketBase, uid, score, country, profile)
};

// "notice", "spec/getSpecDataVersion", "logs/setCurrencyJewel"
struct ReqPacketNotice : ReqPacketBase {
    NullableText country;
    FIELDS_OF(ReqPacketBase, country)
};
struct NoticeData {
    int id = 0;
    NullableText posted, country, device, thumbnail, title, desc, link;
    int type = 0;
    NullableText start_date, end_date, created, modified;
    FIELDS(id, posted, country, device, thumbnail, title, desc, link, type, start_date, end_date, created, modified)
};
struct ResPacketNoticeData {
    std::vector<NoticeData> notice;
    FIELDS(notice)
};
struct ResPacketNotice : ResPacketBase {
    std::optional<ResPacketNoticeData> data;
    FIELDS_OF(ResPacketBase, data)
};
struct SpecDataVersion {
    int seq = 0;
    NullableText table_name;
    int table_version = 0;
    NullableText m_date;
    FIELDS(seq, table_name, table_version, m_date)
};
struct ResPacketGetSpecDataVersion : ResPacketBase {
    std::vector<SpecDataVersion> data;
    FIELDS_OF(ResPacketBase, data)
};
struct ReqPacketJewelChangeLog : ReqPacketBase {
    NullableText uid;
    int64_t jewel = 0, spend = 0, gain = 0;
    NullableText desc;
    FIELDS_OF(ReqPacketBase, uid, jewel, spend, gain, desc)
};
using ResPacketJewelChangeLog = ResPacketBase;

// Whether an answer comes from a server that knows the secret.
bool ValidateAPIResponse(const ResPacketBase& answer, const std::string& sharedSecret);
std::string ValidationHeader(const ResPacketBase& answer, const std::string& sharedSecret);  // empty: it has none
}
