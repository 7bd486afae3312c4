// The offline game server: sessions, accounts and the procedures that keep the authoritative copy of the save.
// backend/game_protocol.h says what it is asked and what it answers.
#pragma once
#include "accounts.h"

namespace Orvane {

class GameServer {
public:
    GameServer(Accounts& accounts, ResOptionData options) : _accounts(accounts), _options(std::move(options)) {}
    HttpAnswer Answer(const HttpRequest& request);

private:
    using Visitor = Accounts::Visitor;
    std::string Serve(const std::string& what, const HttpRequest& request);
    void Link(const Visitor& visitor, const std::string& provider, const std::string& token);

    RpcResponse Call(const Visitor& visitor, const std::string& procedure, const std::string& request);
    RpcResponse SetUserData(const Visitor& visitor, const ReqPacketSetUserData& request);
    RpcResponse SaveDownload(const std::string& user, const std::vector<std::string>& keys);
    RpcResponse SaveUpload(const Visitor& visitor, const UploadRequest& request);
    RpcResponse SyncDataWithAuth(const Visitor& visitor, const SyncDataWithAuthRequest& request);
    RpcResponse FilterUsers(const FilterUsersRequest& request);
    RpcResponse HijackLink(const Visitor& visitor, const std::string& provider, const std::string& id);
    RpcResponse SetAsSecondaryDevice(const Visitor& visitor, const SecondaryDeviceRequest& request);
    RpcResponse SetPartnerId(const Visitor& visitor, const std::string& id);

    // An identity counts only for the session that has shown its token.
    bool HasProven(const Visitor& visitor, const std::string& provider, const std::string& id);

    Accounts& _accounts;
    ResOptionData _options;
};
}
