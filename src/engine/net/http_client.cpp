#include "http_client.h"

#include <curl/curl.h>
#include <strings.h>

#include <memory>

namespace Orvane::inline Engine {

std::string HttpRequest::Host() const {
    size_t from = url.find("://");
    from = from == url.npos ? 0 : from + 3;
    return url.substr(from, url.find_first_of(":/?", from) - from);
}
std::string HttpRequest::Path() const {
    size_t from = url.find("://");
    from = url.find('/', from == url.npos ? 0 : from + 3);
    return from == url.npos ? "/" : url.substr(from, url.find('?', from) - from);
}
std::string HttpRequest::Header(std::string_view name) const {
    for (const auto& header : headers)
        if (header.size() > name.size() && header[name.size()] == ':' &&
            strncasecmp(header.data(), name.data(), name.size()) == 0) {
            size_t from = header.find_first_not_of(' ', name.size() + 1);
            return from == header.npos ? "" : header.substr(from);
        }
    return "";
}

HttpClient::HttpClient() {
    static auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)started;
}
HttpClient::~HttpClient() { _closing = true; }

void HttpClient::Send(HttpRequest request, std::function<void(HttpAnswer)> done, OtherThread other) {
    struct Exchange {
        HttpRequest request;
        HttpAnswer answer;
    };
    auto exchange = std::make_shared<Exchange>(std::move(request));
    auto server = _servers.find(exchange->request.Host());
    bool inside = server != _servers.end();
    auto work = [this, exchange, other = std::move(other), serve = inside ? server->second : Server()] {
        auto& [request, answer] = *exchange;
        try {
            if (other.pack) other.pack(request);
            answer = serve ? serve(request) : Fetch(request);
            if (other.read) other.read(answer);
        } catch (const std::exception& error) {
            answer = {HttpAnswer::State::Error, 0, "", error.what()};
        }
    };
    (inside ? _inside : _web).Start(work, [exchange, done = std::move(done)] { done(std::move(exchange->answer)); });
}

void HttpClient::TakeAnswers() {
    _inside.TakeResults();
    _web.TakeResults();
}
void HttpClient::Wait() {
    _inside.Wait();
    _web.Wait();
}

HttpAnswer HttpClient::Fetch(const HttpRequest& request) const {
    constexpr size_t mostBytes = 64 << 20;
    // Each thread keeps its handle, and with it the connections.
    thread_local std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(), curl_easy_cleanup);
    CURL* curl = handle.get();
    curl_easy_reset(curl);

    HttpAnswer answer;
    char problem[CURL_ERROR_SIZE] = "";
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(nullptr, curl_slist_free_all);
    // The first line keeps large bodies from waiting for a leave to be sent.
    headers.reset(curl_slist_append(nullptr, "Expect:"));
    for (const auto& header : request.headers) curl_slist_append(headers.get(), header.c_str());

    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, problem);
    if (request.method != "GET") {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.data());
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    curl_write_callback write = [](char* bytes, size_t, size_t size, void* body) -> size_t {
        auto& text = *static_cast<std::string*>(body);
        return text.size() + size > mostBytes ? 0 : (text.append(bytes, size), size);
    };
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, write);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.body);
    curl_xferinfo_callback stop = [](void* client, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int {
        return static_cast<const HttpClient*>(client)->_closing;
    };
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
    return {state, 0, "", *problem ? problem : curl_easy_strerror(result)};
}
}
