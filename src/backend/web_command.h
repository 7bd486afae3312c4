// One request to the command server or for a bundle: where it goes, what it says, and who waits for the answer.
// The commands of the game stand in commands.h; NetworkManager sends them.
#pragma once
#include <functional>
#include <memory>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "packets.h"

namespace Orvane {

enum class ENUM_ProtocolType { GET, POST };

// Called with the answer, or with null when something came that cannot be read; after a failure on the way not at all.
// With an owner it is no longer called once that is destroyed:
//   NetRequestCoupon::Request({*this, [this](auto answer) { Show(answer); }}, code);
template <class T> class NetReqCompleteHandler {
public:
    using Answer = std::shared_ptr<T>;
    NetReqCompleteHandler() = default;
    template <std::invocable<Answer> Call> NetReqCompleteHandler(Call call) : _call(std::move(call)) {}
    template <std::invocable<Answer> Call> NetReqCompleteHandler(Component& owner, Call call)
        : _call(std::move(call)), _owner(owner), _isOwned(true) {}

    explicit operator bool() const { return bool(_call); }
    bool IsOrphaned() const { return _isOwned && !_owner; }
    void operator()(Answer answer) const { _call(std::move(answer)); }

    // For who must hear the end in any case: comes in place of the call when there will be no answer.
    void OnGivenUp(std::function<void()> call) { _givenUp = std::move(call); }
    void GiveUp() const {
        if (_givenUp) _givenUp();
    }

private:
    std::function<void(Answer)> _call;
    std::function<void()> _givenUp;
    Ref<Component> _owner;
    bool _isOwned = false;
};

// Waits for the answer, which is null when the command fails in any way:
//   co_await AnswerTo<ResPacketVersionCheck>(NetRequestVersionCheck::Request)
template <class Answer>
Task<std::shared_ptr<Answer>> AnswerTo(std::function<void(NetReqCompleteHandler<Answer>)> request) {
    struct Wait {
        Signal done;
        std::shared_ptr<Answer> answer;
    };
    auto wait = std::make_shared<Wait>();
    NetReqCompleteHandler<Answer> handler([wait](std::shared_ptr<Answer> answer) {
        wait->answer = std::move(answer);
        wait->done.Raise();
    });
    handler.OnGivenUp([wait] { wait->done.Raise(); });
    request(std::move(handler));

    co_await wait->done;
    co_return wait->answer;
}

class WebCommandBase {
public:
    virtual ~WebCommandBase() = default;

    std::string URL;
    std::string SubUrl;  // the command's path; empty for a bundle
    ENUM_ProtocolType ProtocolType = ENUM_ProtocolType::GET;
    std::string bearerToken;
    std::string packet;  // the request as JSON
    bool isCompleted = false;

    using Answer = std::shared_ptr<ResPacketBase>;
    // Both run on another thread, and may run twice at once for a command that is sent again.
    std::string Pack() const;
    Answer UnPack(const std::string& body, int status) const;
    virtual void Complete(Answer answer) = 0;
    virtual void GiveUp() = 0;  // in its place, when no answer will come

protected:
    virtual Answer Parse(const std::string& json, JsonProblems& problems) const = 0;
};

template <class T> class WebCommand : public WebCommandBase {
public:
    using NetReqCompleteHandler = Orvane::NetReqCompleteHandler<T>;
    NetReqCompleteHandler OnComplete;

    template <class Request> static std::shared_ptr<WebCommand> MakePost(const std::string& baseUrl,
                                                                         const std::string& subUrl, const Request& req,
                                                                         NetReqCompleteHandler callback,
                                                                         std::string token = "") {
        auto command = MakeGet(baseUrl + subUrl, req, std::move(callback));
        command->SubUrl = subUrl;
        command->ProtocolType = ENUM_ProtocolType::POST;
        command->bearerToken = std::move(token);
        return command;
    }
    template <class Request>
    static std::shared_ptr<WebCommand> MakeGet(std::string url, const Request& req, NetReqCompleteHandler callback) {
        auto command = std::make_shared<WebCommand>();
        command->URL = std::move(url);
        command->packet = ToJson(req);
        command->OnComplete = std::move(callback);
        return command;
    }

    void Complete(Answer answer) override {
        if (!OnComplete) return;
        if (OnComplete.IsOrphaned())
            LogInfo("WebCommand.Complete Delegate.Target is Equal Null[{}]", SubUrl);
        else
            OnComplete(std::static_pointer_cast<T>(answer));
    }
    void GiveUp() override { OnComplete.GiveUp(); }

private:
    Answer Parse(const std::string& json, JsonProblems& problems) const override {
        auto answer = std::make_shared<T>();
        return FromJson(json, *answer, problems) ? answer : nullptr;
    }
};
}
