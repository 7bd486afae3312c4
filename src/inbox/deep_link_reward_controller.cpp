/*
 * Pays out gems carried by a link. OnDeepLinkActivated waits for the game, cuts the payload out of
 * the address, decrypts it and parses it into names and values. OnDeepLink then checks the
 * network, the gift's fields, its date and whether its id was paid before. The gems and the id go
 * into the save before the upload, and the reward dialog opens only after the server has answered.
 */
#include "deep_link_reward_controller.h"

#include <charconv>
#include <ranges>

#include "backend/crypto_util.h"
#include "backend/environment.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "core/dates.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "rewards/reward_payments.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(DeepLinkRewardController)

namespace {
constexpr float UploadSeconds = 8;

// The pieces are views into text, which must outlive them. The separator is matched as a whole,
// and empty pieces are kept: "a&&b" split at "&" gives three.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string_view> pieces;
    for (auto piece : std::views::split(text, separator)) pieces.emplace_back(piece.begin(), piece.end());
    return pieces;
}

// Undoes the escapes of a query, so "a%20b+c" becomes "a b c". A percent sign without two
// hexadecimal digits after it stays as it is.
std::string Unescaped(std::string_view text) {
    constexpr int hexadecimal = 16;
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        const char* digits = text.data() + at + 1;
        unsigned char byte = 0;
        // Both digits must be consumed: in "%4g" the parser stops after the 4, so the text is kept
        // unchanged.
        bool isEscape = text[at] == '%' && at + 2 < text.size() &&
                        std::from_chars(digits, digits + 2, byte, hexadecimal).ptr == digits + 2;

        plain += isEscape ? char(byte) : text[at] == '+' ? ' ' : text[at];
        if (isEscape) at += 2;
    }
    return plain;
}

std::optional<DeepLinkdData> ReadGift(const DeepLinkRewardController::Query& query) {
    DeepLinkdData gift;
    for (const auto& [name, value] : query) {
        LogInfo("DeepLink Key : {:.32} | Value : {} bytes", name, value.size());
        // A single empty value rejects the whole gift, even under a name that is not used below.
        // Unknown names with a value are passed over.
        if (value.empty()) return {};

        if (name == "id") gift.id = value;
        if (name == "expired") gift.expired = value;
        if (name == "gem") gift.gem = ToNumber(value);
    }
    if (!gift.id.empty() && gift.gem > 0) return gift;

    LogError("DeepLink: a gift needs an id and at least one gem");
    return {};
}
}

// Whoever has a link has its gems, so the log tells only how long things are.
Task<> DeepLinkRewardController::OnDeepLinkActivated(std::string url) {
    if (url.empty()) co_return;

    LogInfo("DeepLink Url: {} bytes", url.size());
    // A link can arrive before play has begun. The coroutine owns url, taken by value, so it is
    // still there after the wait.
    co_await Until(ORVGame::IsPlaying);

    std::string payload = GetDeepLinkData(url);
    LogInfo("DeepLink Encode Data : {} bytes", payload.size());
    if (payload.empty()) co_return LogError("DeepLink: the link carries no payload");

    const Environment& keys = Environment::Get();
    auto text = CryptoUtil::DecryptAes128FromBase64(payload, keys.deepLinkKey, keys.deepLinkIv);
    // A payload that cannot be decrypted, or that is empty inside, ends here without an alert.
    if (!text || text->empty()) co_return;

    LogInfo("DeepLink Decode Data : {} bytes", text->size());
    co_await OnDeepLink(ParseQueryString(*text));
}

Task<> DeepLinkRewardController::OnDeepLink(Query query) {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) co_return;

    auto gift = ReadGift(query);
    if (!gift) co_return;

    auto player = PlayerDataController::Instance();
    PlayerData& save = player->GetPlayerData();
    // The added day keeps the gift open through its last date: one marked for the 10th is refused
    // only once the 11th has begun.
    if (Timer::Time() > GetExpiredTime(gift->expired) + std::chrono::days(1))
        co_return GameUIController::ShowAlert("deepLink_reward_expired");
    if (save.DeepLinkRewarded(gift->id)) co_return GameUIController::ShowAlert("deepLink_reward_already");

    RewardData gems{.itemType = eItemType::Jewel, .cnt = gift->gem};
    Utils::RewardPayments(gems, "", "deepLink_reward");
    // Recorded right after the payment and before the first wait, so opening the same link again
    // during the upload finds the id already paid.
    save.AddDeepLinkRewarded(gift->id);

    ServerWait wait(UploadSeconds, "exit_save_desc2");
    auto answer = co_await NetRequestSetUserData::Request();
    // A failed upload skips the reward dialog, but the gems and the id are not taken back out of
    // the save here.
    if (!answer) co_return wait.Fail();

    wait.End();
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("deepLink_reward_title"), "", {gems});
}

std::string DeepLinkRewardController::GetDeepLinkData(std::string_view url) {
    // The first piece is the text before the marker, so an address without the marker gives
    // nothing. Each later piece is cut at its next "&", and the first that is Base64 is used.
    for (std::string_view piece : Split(url, "?dldata=") | std::views::drop(1)) {
        piece = piece.substr(0, piece.find('&'));
        if (CryptoUtil::IsBase64(piece)) return std::string(piece);
    }
    return "";
}

DeepLinkRewardController::Query DeepLinkRewardController::ParseQueryString(std::string_view text) {
    Query query;
    for (std::string_view part : Split(text, "&")) {
        auto pieces = Split(part, "=");
        // A part without "=" has no value and is skipped.
        if (pieces.size() < 2) continue;

        // Unescaped only after the splitting, so an escaped "&" or "=" inside a value does not cut
        // it.
        std::string name = Unescaped(pieces[0]), value = Unescaped(pieces[1]);
        // A repeated name joins its values with a comma: "id=a&id=b" gives "a,b" under one name.
        if (auto known = std::ranges::find(query, name, &Query::value_type::first); known != query.end())
            known->second += "," + value;
        else
            query.emplace_back(name, value);
    }
    return query;
}

DateTime DeepLinkRewardController::GetExpiredTime(const std::string& text) {
    constexpr std::string_view form = "yyyy-MM-dd";
    // Compares only the length and the places of the dashes; whether the rest makes a date is left
    // to the conversion. Text that fails either test gives a default DateTime.
    auto fits = [](char letter, char place) { return (letter == '-') == (place == '-'); };
    if (!std::ranges::equal(text, form, fits)) return {};

    return Utils::TryConvertStringToDateTime(text).value_or(DateTime());
}
}
