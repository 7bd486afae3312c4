/*
 * Sends requests on worker threads and brings their answers back to the game loop, where the
 * waiting task goes on. Send chooses between a server inside the process and the web; Exchange
 * runs the preparation, the request and the reading on the worker; Fetch does the transfer with
 * libcurl. The closing flag is shared with the workers: once it is set, queued requests are
 * answered without being sent and running transfers break off.
 */
#include "http_client.h"

#include <curl/curl.h>
#include <strings.h>

#include <memory>

#include "engine/time/answers.h"

namespace Orvane::inline Engine {

std::string HttpRequest::Host() const {
    size_t from = url.find("://");
    from = from == url.npos ? 0 : from + 3;
    // Port, path and query end the host: "host:80/a?b" gives "host". If none follows, the length
    // is too large and substr stops at the end.
    return url.substr(from, url.find_first_of(":/?", from) - from);
}

std::string HttpRequest::Path() const {
    size_t from = url.find("://");
    from = url.find('/', from == url.npos ? 0 : from + 3);
    // "host/a?b" gives "/a", and a bare host gives "/".
    return from == url.npos ? "/" : url.substr(from, url.find('?', from) - from);
}

std::string HttpRequest::Header(std::string_view name) const {
    // The first match wins, in upper or lower case. The colon must follow the name directly, so
    // that "Host" does not find "Hostname: x".
    for (const auto& header : headers)
        if (header.size() > name.size() && header[name.size()] == ':' &&
            strncasecmp(header.data(), name.data(), name.size()) == 0) {
            size_t from = header.find_first_not_of(' ', name.size() + 1);
            return from == header.npos ? "" : header.substr(from);
        }
    return "";
}

HttpClient::HttpClient() : _outer(std::exchange(_current, this)) {
    // A static is initialised once, even with several clients, and here that happens before this
    // client's workers can use curl.
    static auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)started;
}

HttpClient::~HttpClient() {
    // Set before the members go. They are destroyed in reverse order, so the workers go before the
    // flag and the servers that their jobs use.
    _closing = true;
    _current = _outer;
}

Task<HttpAnswer> HttpClient::Send(HttpRequest request, OtherThread other) {
    struct Pending {
        HttpRequest request;
        OtherThread other;
        HttpAnswer answer;
        Signal arrived;
    };

    // Shared by the job and this coroutine, so it stays whichever of them is done first.
    auto pending = std::make_shared<Pending>(std::move(request), std::move(other));
    auto server = _servers.find(pending->request.Host());
    bool inside = server != _servers.end();
    // The captures are evaluated here, not on the worker: the answer is announced before the job
    // is queued, and the server is a copy that a later Serve does not touch.
    auto work = [this, pending, &answers = Answers::Get(), ticket = Answers::Get().Expect(),
                 server = inside ? server->second : Server()] {
        pending->answer = Exchange(pending->request, pending->other, server);
        answers.Give(ticket, [pending] { pending->arrived.Raise(); });
    };
    (inside ? _inside : _web).Do(work);
    co_await pending->arrived;
    co_return std::move(pending->answer);
}

HttpAnswer HttpClient::Exchange(HttpRequest& request, const OtherThread& other, const Server& server) const {
    if (_closing) return {HttpAnswer::State::Aborted, 0, "", "the program ends"};
    try {
        // Exceptions from these two functions become an Error answer as well, so the waiting task
        // still gets one. `read` is also called when Fetch has failed or timed out and has to look
        // at the state.
        if (other.pack) other.pack(request);
        HttpAnswer answer = server ? server(request) : Fetch(request);
        if (other.read) other.read(answer);
        return answer;
    } catch (const std::exception& error) {
        return {HttpAnswer::State::Error, 0, "", error.what()};
    }
}

HttpAnswer HttpClient::Fetch(const HttpRequest& request) const {
    constexpr size_t mostBytes = 64 << 20;
    // Each thread keeps its handle, and with it the connections.
    thread_local std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(), curl_easy_cleanup);
    CURL* curl = handle.get();
    // Clears the last request's options but leaves open connections in place.
    curl_easy_reset(curl);

    HttpAnswer answer;
    char problem[CURL_ERROR_SIZE] = "";
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(nullptr, curl_slist_free_all);
    // The first line keeps large bodies from waiting for a leave to be sent.
    headers.reset(curl_slist_append(nullptr, "Expect:"));
    // Appending to a list that is not empty returns the same head, so the result can be ignored.
    for (const auto& header : request.headers) curl_slist_append(headers.get(), header.c_str());

    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
    // Keeps curl from using signals for timeouts, which do not go together with several threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    // 1.5 seconds become 1500; curl takes 0 as no limit.
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, problem);
    if (request.method != "GET") {
        // The size is given because the body may contain zero bytes. Curl does not copy the body,
        // so the request must outlive the transfer.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.data());
        // Replaces the word POST, which the body options would otherwise send.
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    curl_write_callback write = [](char* bytes, size_t, size_t size, void* body) -> size_t {
        auto& text = *static_cast<std::string*>(body);
        // Taking less than was offered makes curl stop with an error, so a body over the limit
        // ends as Error.
        if (text.size() + size > mostBytes) return 0;
        text.append(bytes, size);
        return size;
    };
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, write);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.body);
    curl_xferinfo_callback stop = [](void* client, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int {
        return static_cast<const HttpClient*>(client)->_closing;
    };
    // Without this, curl never calls the function below, and closing would have to wait for the
    // transfer or its timeout.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, stop);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);

    CURLcode result = curl_easy_perform(curl);
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        return answer;
    }
    auto state = result == CURLE_OPERATION_TIMEDOUT    ? HttpAnswer::State::TimedOut
                 : result == CURLE_ABORTED_BY_CALLBACK ? HttpAnswer::State::Aborted
                                                       : HttpAnswer::State::Error;
    // What had arrived of the body is dropped. Curl's detailed message is preferred, and the
    // general one fills in when the buffer has stayed empty.
    return {state, 0, "", *problem ? problem : curl_easy_strerror(result)};
}
}
