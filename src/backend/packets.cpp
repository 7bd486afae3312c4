#include "packets.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <charconv>

#include "engine/base/trimmed.h"
#include "engine/net/codecs.h"

namespace Orvane {

bool ReqPacketBase::Validate() const {
    return !AppID.empty() && !AppVersion.empty() && !UserID.empty() && !Platform.empty() && !SDKVersion.empty();
}

std::string ResPacketVersionCheck::CreateValidationString(const std::string& secret) const {
    return fmt::format("{}-{}-{}-{}", ResponseTimestamp, specVersion, languageVersion, secret);
}

std::string ResPacketGetPost::CreateValidationString(const std::string& secret) const {
    return Mails ? fmt::format("{}-{}-{}", ResponseTimestamp, Mails->size(), secret) : "";
}

std::string ValidationHeader(const ResPacketBase& answer, const std::string& sharedSecret) {
    std::string text = answer.CreateValidationString(sharedSecret);
    return text.empty() ? text : ToBase64(Md5Hex(text));
}

bool ValidateAPIResponse(const ResPacketBase& answer, const std::string& sharedSecret) {
    return answer.Validate() && !answer.Header.empty() && answer.Header == ValidationHeader(answer, sharedSecret);
}

std::string CRMRedeemPayloadData::ToString() const {
    return fmt::format("id: {}, amount: {}", std::string(id), amount);
}

std::vector<ResPacketGetPostData> ResPacketGetPost::GetUserPostBox(const std::string& language) const {
    std::vector<ResPacketGetPostData> posts;
    if (!Mails) return posts;
    for (const auto& mail : *Mails) {
        if (mail.payloads.empty()) continue;
        auto text = mail.descriptions.find(language);
        ResPacketGetPostData post{.id = mail.ID,
                                  .item_type = mail.payloads[0].id,
                                  .item_count = mail.payloads[0].amount,
                                  .message = text == mail.descriptions.end() ? "" : text->second};
        posts.push_back(SpecialParse(SpecialParse(std::move(post), "monsterCard"), "package"));
    }
    return posts;
}

// monsterCard_12 is number 12 of type monsterCard; what has more parts, such as package_3_1, is a type of its own.
ResPacketGetPostData ResPacketGetPost::SpecialParse(ResPacketGetPostData item, const std::string& type) {
    std::string_view text = item.item_type;
    if (!text.starts_with(type + "_") || text.find('_', type.size() + 1) != text.npos) return item;
    std::string_view number = text.substr(type.size() + 1);
    int index = 0;
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), index);
    item.item_idx = error == std::errc{} && end == number.data() + number.size() ? index : 0;
    item.item_type = type;
    return item;
}

std::string ReqPacketCoupon::Plain(std::string_view code) {
    std::string plain = Trimmed(code);
    std::erase(plain, ' ');
    std::ranges::transform(plain, plain.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
    return plain;
}

ResPacketGetPostData ResPacketCoupon::ParseRewardData() const {
    ResPacketGetPostData item{.message = "coupon", ._isLocal = true};
    if (Code) {
        item.item_type = Code->Product;
        item.item_count = Code->Amount;
    }
    return ResPacketGetPost::SpecialParse(ResPacketGetPost::SpecialParse(std::move(item), "monsterCard"), "package");
}
}
