/*
 * Brings tables and texts into the controller, from this device or from the server. A local load
 * compares the kept version with the wanted one, then decrypts and parses the document; a server
 * load requests it, encrypts a copy to keep and hands the content over. With localConfig set, the
 * server loads read the bundles of this build instead and keep nothing. Initialize comes after the
 * tables are set, as it builds the indexes over them and announces that they are ready.
 */
#include "spec_data_controller.h"

#include <filesystem>

#include "backend/crypto_util.h"
#include "bundles.h"
#include "core/texts.h"
#include "core/user_configuration.h"
#include "engine/base/files.h"
#include "engine/net/codecs.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "engine/time/answers.h"
#include "engine/ui/graphics.h"
#include "engine/ui/user_interface.h"

namespace Orvane {
COMPONENT(SpecDataController)

namespace {
// A document that this device keeps, encrypted, beside its version.
struct Kept {
    const char *file, *version;
};

// These names identify what is already stored on devices, spelling included; after a change the
// kept document is no longer found.
constexpr Kept keptTables{"SpecDataFile", "SPEC_VERSION_KEY"}, keptTexts{"LanguageDataFile", "LANGAUGE_VERSION_KEY"};

struct TextDocument {
    std::vector<LocalizedTextControllerSpecData> spec_localizing;
    FIELDS(spec_localizing)
};

struct TableDocument {
    GameSpec spec_data;
    FIELDS(spec_data)
};

// Any reported problem rejects the whole document, even if FromJson returns true, so a partly read
// one never gets out.
template <class Document> std::optional<Document> Read(const std::string& json) {
    Document document;
    JsonProblems problems;
    if (!FromJson(json, document, problems) || !problems.empty()) return std::nullopt;
    return document;
}

template <class Document> Task<std::optional<Document>> Load(Kept kept, int version) {
    // Checked first, so that an outdated document is not even read or decrypted.
    if (FileStore().GetInt(kept.version) != version) co_return std::nullopt;
    // The text is read while the lambda is being made, before Compute is called; the work itself
    // uses only its own copies.
    co_return co_await Answers::Get().Compute([kept, text = Cache().Read(kept.file)]() -> std::optional<Document> {
        if (text.empty()) return std::nullopt;  // a cache may be cleared at any time

        try {
            auto json = CryptoUtil::DecryptAes128FromBase64(text);
            return json ? Read<Document>(*json) : std::nullopt;
        } catch (const BadFormat& error) {
            // Damaged content is treated like a missing document: the caller gets nothing and can
            // turn to the server.
            LogWarning("[LoadSpecData] {} {}", kept.file, error.what());
            return std::nullopt;
        }
    });
}

template <class Document> Task<CryptoUtil::Result> Packed(std::shared_ptr<const Document> document) {
    // The lambda shares ownership, which keeps the document alive until it is encrypted.
    return Answers::Get().Compute([document] { return CryptoUtil::EncryptAes128ToBase64(ToJson(*document)); });
}

// The version follows the document: whatever comes between them, old tables never pass for new ones.
void Keep(Kept kept, int version, CryptoUtil::Result packed) {
    if (packed && Cache().Write(kept.file, *packed)) FileStore().SetInt(kept.version, version);
}

// What this build was made with: for developers who change tables without a server.
template <class Document> std::optional<Document> ReadBuiltIn(std::string_view kind) {
    // Bundles hold plain JSON, so no decryption is needed here; kind is the start of the file
    // name, such as "data_".
    std::string text;
    for (const auto& file : std::filesystem::directory_iterator(MADE_FOLDER "/bundles"))
        if (file.path().filename().string().starts_with(kind)) text += ReadFile(file.path());
    return Read<Document>(text);
}
}

Task<bool> SpecDataController::LoadSpecDataFromLocal() {
    auto tables = co_await Load<GameSpec>(keptTables, SpecVersion);
    // False both when nothing usable was kept and when SetSpecData refuses the tables.
    co_return tables&& SetSpecData(std::move(*tables));
}

Task<bool> SpecDataController::LoadSpecDataFromServer() {
    if (UserConfiguration::Instance().localConfig) {
        auto tables = ReadBuiltIn<TableDocument>("data_");
        co_return tables&& SetSpecData(std::move(tables->spec_data));
    }
    auto answer = co_await AnswerTo<ResPacketSpecData>(std::bind_front(NetRequestSpecData::Request, SpecVersion));
    if (!answer || !answer->spec_data) co_return false;
    // Has to finish before SetSpecData, which is given the tables by move and would leave nothing
    // to encrypt.
    auto packed = co_await Packed<GameSpec>(answer->spec_data);
    if (!SetSpecData(std::move(*answer->spec_data))) co_return false;
    // Comes after SetSpecData has accepted the tables, so refused ones are never kept for the next
    // start.
    Keep(keptTables, SpecVersion, std::move(packed));
    co_return true;
}

Task<bool> SpecDataController::LoadLanguageDataFromLocal() {
    // Skips the kept texts, so that a developer's changed language files take effect.
    if (UserConfiguration::Instance().localConfig) co_return false;
    auto texts = co_await Load<TextDocument>(keptTexts, LanVersion);
    if (texts) SetLanguageData(std::move(texts->spec_localizing));
    co_return texts.has_value();
}

Task<bool> SpecDataController::LoadLanguageDataFromServer() {
    if (UserConfiguration::Instance().localConfig) {
        auto texts = ReadBuiltIn<TextDocument>("language_");
        if (texts) SetLanguageData(std::move(texts->spec_localizing));
        co_return texts.has_value();
    }
    auto answer = co_await AnswerTo<ResPacketLanguageData>(std::bind_front(NetRequestLangauge::Request, LanVersion));
    if (!answer || answer->spec_localizing.empty()) co_return false;
    auto texts = std::make_shared<TextDocument>(std::move(answer->spec_localizing));
    // The await completes the encryption before the next line moves the texts out of the same
    // document.
    Keep(keptTexts, LanVersion, co_await Packed<TextDocument>(texts));
    SetLanguageData(std::move(texts->spec_localizing));
    co_return true;
}

// The indexes come before the flag and the event, because whoever reacts to either may look up
// rows at once.
void SpecDataController::Initialize() {
    BuildIndexes();
    SpecInitialized = true;
    OnSpecInitialized.Raise();
}

std::string SpecDataController::GetLocalizedTextController(std::string_view key) {
    auto tables = Instance();
    // Before the controller exists, the key itself stands in for the text.
    return tables ? tables->GetText(key, UserConfiguration::Language()) : std::string(key);
}

std::string FindText(std::string_view key) { return SpecDataController::GetLocalizedTextController(key); }

void SpecDataController::UpdateManagedTexts() {
    // Glyphs and look-up are switched before onChanged is raised, so its listeners already find
    // the new language.
    Graphics::Get().glyphs.SetLanguage(std::string(Utils::GetLangCodeString(UserConfiguration::Language())));
    Language& language = UserInterface::Get().language;
    language.lookUp = GetLocalizedTextController;
    language.onChanged.Raise();
}
}
