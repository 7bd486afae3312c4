#include "local_save.h"

#include <array>

#include "engine/base/log.h"
#include "engine/net/codecs.h"
#include "engine/stores/data_folder.h"
#include "player_data_controller.h"

namespace Orvane::LocalSave {
namespace {
constexpr const char* textKey = PlayerDataController::localPath;
constexpr const char* checksumKey = "save_checksum";
constexpr const char* timestampKey = "save_timestamp";
constexpr const char* uploadedKey = "save_uploaded";  // checksums of the last uploads, the newest last
constexpr const char* numberKey = "save_number";      // how many have been written: the newer copy has the higher one
constexpr const char* offersKey = "save_offers";      // names of texts that are set aside and not offered yet
constexpr const char* ownerKey = "local_uid";         // of the settings store

constexpr size_t rememberedUploads = 100;

std::string ChecksumOf(std::string_view text) { return fmt::format("{:08x}", Crc32(text)); }

// The first line of a spare. The save's text follows.
struct SpareHead {
    int number = 0;
    double timestamp = -1;
    std::string uploaded;

    FIELDS(number, timestamp, uploaded)
};

std::string SpareKeyOf(std::string_view account) { return fmt::format("save-{}.spare", Md5Hex(account)); }

void WriteSpare(std::string_view text, std::string_view owner) {
    std::string spare = ToJson(SpareHead{.number = FileStore().GetInt(numberKey),
                                         .timestamp = LastServerTimestamp(),
                                         .uploaded = FileStore().GetText(uploadedKey)});
    spare.reserve(spare.size() + 1 + text.size());
    spare += '\n';
    spare += text;
    FileStore().SetText(SpareKeyOf(owner), std::move(spare));
}

// A damaged store may have lost only these. Without them an older copy from the server would win.
void TakeMissingNotes(const SpareHead& head) {
    if (!FileStore().Has(timestampKey)) FileStore().SetDouble(timestampKey, head.timestamp);
    if (!FileStore().Has(uploadedKey)) FileStore().SetText(uploadedKey, head.uploaded);
}

std::string KeyOf(std::string_view key, std::string_view account) { return fmt::format("{}_of_{}", key, account); }

constexpr std::array keysOfAnAccount = {textKey,   checksumKey, timestampKey, uploadedKey,
                                        numberKey, offersKey,   stepsToCome};

void Copy(std::string_view from, std::string_view to) {
    if (FileStore().Has(from))
        FileStore().SetText(to, FileStore().GetText(from));
    else
        FileStore().Delete(to);
}

// Keeps what its owner has played here.
void LeaveCopyToOwner() {
    std::string owner = SettingsStore().GetText(ownerKey);
    // Only a damaged owner's id, or a save that was taken over, can lead to a place that is taken.
    if (std::string place = KeyOf(textKey, owner); FileStore().Has(place)) SetAside(place, FileStore().GetText(place));

    for (const char* key : keysOfAnAccount) Copy(key, KeyOf(key, owner));
}
}

std::string Text() { return FileStore().GetText(textKey); }

bool IsIntact() {
    std::string checksum = FileStore().GetText(checksumKey);
    return checksum.empty() || checksum == ChecksumOf(Text());
}

void Write(std::string text, const std::string& owner) {
    FileStore().SetInt(numberKey, FileStore().GetInt(numberKey) + 1);
    WriteSpare(text, owner);
    FileStore().SetText(checksumKey, ChecksumOf(text));
    FileStore().SetText(textKey, std::move(text));
    SettingsStore().SetText(ownerKey, owner);
}

void MendFromSpare(const std::string& owner) {
    if (BelongsToAnother(owner)) return;

    std::string text = FileStore().GetText(SpareKeyOf(owner));
    size_t headEnd = std::min(text.find('\n'), text.size());
    SpareHead head;
    JsonProblems problems;
    if (!FromJson(text.substr(0, headEnd), head, problems)) return;

    int number = FileStore().GetInt(numberKey);
    bool isWhole = !Text().empty() && FileStore().Has(checksumKey) && IsIntact();
    if (isWhole && number == head.number) TakeMissingNotes(head);
    if (isWhole && number >= head.number) return;

    LogInfo("The store has save {} {}; going on with the spare's {}", number, isWhole ? "whole" : "damaged",
            head.number);
    if (number > head.number) SetAside(damagedCopy, Text());
    text.erase(0, headEnd + 1);
    FileStore().SetInt(numberKey, head.number);
    FileStore().SetDouble(timestampKey, head.timestamp);
    FileStore().SetText(uploadedKey, head.uploaded);
    FileStore().SetText(checksumKey, ChecksumOf(text));
    FileStore().SetText(textKey, std::move(text));
}

double LastServerTimestamp() { return FileStore().GetDouble(timestampKey, -1); }

void SetLastServerTimestamp(double timestamp) { FileStore().SetDouble(timestampKey, timestamp); }

void RememberUpload(std::string_view text) {
    std::string entry = " " + Md5Hex(text);
    std::string all = FileStore().GetText(uploadedKey) + entry;
    size_t kept = std::min(all.size(), rememberedUploads * entry.size());
    FileStore().SetText(uploadedKey, all.substr(all.size() - kept));
}

void ForgetUpload(std::string_view text) {
    std::string entry = " " + Md5Hex(text), all = FileStore().GetText(uploadedKey);
    if (size_t at = all.rfind(entry); at != all.npos) FileStore().SetText(uploadedKey, all.erase(at, entry.size()));
}

bool WasUploaded(std::string_view text) {
    return FileStore().GetText(uploadedKey).find(Md5Hex(text)) != std::string::npos;
}

bool KnowsServerSave(std::string_view text, double timestamp) {
    if (timestamp <= std::max(LastServerTimestamp(), 0.)) return true;
    if (!WasUploaded(text)) return false;

    SetLastServerTimestamp(timestamp);  // the answer was lost
    return true;
}

bool BelongsToAnother(const std::string& account) {
    std::string owner = SettingsStore().GetText(ownerKey);
    return !owner.empty() && owner != account;
}

void SwitchTo(const std::string& account) {
    if (!BelongsToAnother(account)) return;

    LeaveCopyToOwner();
    for (const char* key : keysOfAnAccount) {
        Copy(KeyOf(key, account), key);
        FileStore().Delete(KeyOf(key, account));
    }
    SettingsStore().SetText(ownerKey, account);
}

void TakeOver(const std::string& account) {
    if (!BelongsToAnother(account)) return;

    LeaveCopyToOwner();
    FileStore().Delete(SpareKeyOf(account));  // of an older game, which would mend this one
    SettingsStore().SetText(ownerKey, account);
}

void SetAside(std::string_view name, const std::string& text) {
    for (int number = 1;; ++number) {
        std::string key = fmt::format("{}_{}", name, number);
        if (FileStore().GetText(key) == text) return;
        if (FileStore().Has(key)) continue;

        LogWarning("A copy of the save is kept as {}", key);
        FileStore().SetText(offersKey, FileStore().GetText(offersKey) + key + " ");
        return FileStore().SetText(key, text);
    }
}

std::vector<std::string> NotYetOffered() {
    std::vector<std::string> texts;
    std::istringstream names(FileStore().GetText(offersKey));
    for (std::string name; names >> name;) texts.push_back(FileStore().GetText(name));
    return texts;
}

void EndOffer() { FileStore().Delete(offersKey); }
}
