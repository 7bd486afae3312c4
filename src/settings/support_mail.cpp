/*
 * Builds the support mail's address by filling a letter with the player's and the machine's data,
 * then escaping subject and body for the URL.
 */
#include "support_mail.h"

#include "backend/game_configuration.h"
#include "core/machines_language.h"
#include "data/save/player_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/stores/data_folder.h"
#include "engine/this_machine.h"

namespace Orvane {
namespace {
std::string EscapeURL(std::string_view text) {
    std::string escaped;
    // Unsigned, so that bytes above 0x7F stay positive and give two hex digits: "é" in UTF-8
    // becomes "%C3%A9", a space "%20".
    for (unsigned char byte : text) {
        bool isPlain = (byte < 0x80 && std::isalnum(byte)) || std::string_view("-_.").find(byte) != text.npos;
        escaped += isPlain ? std::string(1, char(byte)) : fmt::format("%{:02X}", byte);
    }
    return escaped;
}
}

std::string SupportMailUrl(const std::string& mailbox) {
    auto player = PlayerDataController::Instance();
    std::string body = fmt::format(
        "Please fill in the content here.\n\n\n\n________Game : Skyvander\n\nUID : {}\n\nVER : {}\n\nDevice Model : {}"
        "\n\nDevice OS : {}\n\nUserID :{}\n\nDeviceID :{}\n\nLang :{}\n\n________",
        player->UID, AppSettings::version, DeviceModel(), OperatingSystem(), player->NickName, DeviceId(),
        NameOf(MachinesLanguage()));

    // Only subject and body are escaped, so an "&" or a line break inside them cannot end the
    // field. The mailbox goes in as it is.
    return "mailto:" + mailbox + "?subject=" + EscapeURL("Skyvander Contact") + "&body=" + EscapeURL(body);
}
}
