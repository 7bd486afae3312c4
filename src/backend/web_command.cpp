/*
 * Encrypts a request's text for sending and turns a reply back into a packet. UnPack undoes the
 * steps of Pack in reverse order with the same key, then leaves the reading to the command's own
 * Parse. Members that do not fit are only logged.
 */
#include "web_command.h"

#include "crypto_util.h"
#include "engine/base/log.h"
#include "engine/base/trimmed.h"
#include "engine/net/codecs.h"

namespace Orvane {

std::string WebCommandBase::Pack() const {
    std::string key = CryptoUtil::NetworkKey();
    return ToBase64(EncryptAes(packet, key, key));
}

// The log tells that something came and how much, never what: answers carry names, keys and whole saves.
WebCommandBase::Answer WebCommandBase::UnPack(const std::string& body, int status) const {
    try {
        std::string key = CryptoUtil::NetworkKey(), text = Trimmed(DecryptAes(FromBase64(body), key, key));
        LogInfo("### res data string :: {}, status {}, {} bytes", URL, status, text.size());
        JsonProblems problems;
        Answer answer = Parse(text, problems);
        // Thrown so that an unreadable answer ends like a failed decryption, with the warning
        // below and null.
        if (!answer) throw BadFormat("no JSON");
        for (const auto& member : problems) LogWarning("{}: {} in the answer does not fit", URL, member);
        answer->RawResponse = std::move(text);
        return answer;
    } catch (const std::exception& error) {
        LogWarning("WebCommand.UnPack {}, status {}, {} bytes Exception({})", URL, status, body.size(), error.what());
        return nullptr;
    }
}
}
