#include "http_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <charconv>
#include <stdexcept>

#include "engine/base/log.h"

namespace Orvane {
namespace {
std::string_view CutLine(std::string_view& text) {
    size_t end = text.find("\r\n");
    std::string_view line = text.substr(0, end);
    text.remove_prefix(end == text.npos ? text.size() : end + 2);
    return line;
}
}

std::optional<HttpRequest> ReadHttpRequest(std::string_view text) {
    constexpr size_t mostHead = 64 << 10, mostBody = 64 << 20;
    size_t end = text.find("\r\n\r\n");
    if (end == text.npos && text.size() > mostHead) throw std::runtime_error("too long a head");
    if (end == text.npos) return std::nullopt;

    std::string_view head = text.substr(0, end + 2), body = text.substr(end + 4);
    std::string_view first = CutLine(head);
    size_t method = first.find(' '), path = first.rfind(" HTTP/1.");
    if (method == first.npos || path == first.npos || path <= method) throw std::runtime_error("no HTTP");
    HttpRequest request;
    request.method = first.substr(0, method);
    while (!head.empty()) request.headers.emplace_back(CutLine(head));
    request.url = "http://" + request.Header("Host") + std::string(first.substr(method + 1, path - method - 1));

    std::string length = request.Header("Content-Length");
    size_t size = 0;
    auto [last, error] = std::from_chars(length.data(), length.data() + length.size(), size);
    if (!length.empty() && (error != std::errc{} || last != length.data() + length.size() || size > mostBody))
        throw std::runtime_error("not a length: " + length);
    if (body.size() < size) return std::nullopt;
    request.body = body.substr(0, size);
    return request;
}

HttpServer::HttpServer(int port, HttpClient::Server server)
    : _server(std::move(server)), _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto where = reinterpret_cast<sockaddr*>(&address);
    int on = 1;
    setsockopt(_socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    if (bind(_socket, where, size) || listen(_socket, 16) || getsockname(_socket, where, &size)) {
        close(_socket);
        throw std::runtime_error("port " + std::to_string(port) + " cannot be served");
    }
    _port = ntohs(address.sin_port);
    _thread = std::thread([this] { KeepAnswering(); });
}

HttpServer::~HttpServer() {
    _closing = true;
    shutdown(_socket, SHUT_RDWR);  // wakes the thread
    _thread.join();
    close(_socket);
}

void HttpServer::KeepAnswering() {
    while (!_closing) {
        int connection = accept4(_socket, nullptr, nullptr, SOCK_CLOEXEC);
        if (connection < 0) continue;
        timeval patience{.tv_sec = 5, .tv_usec = 0};
        setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
        try {
            Answer(connection);
        } catch (const std::exception& error) {
            LogWarning("a request was not answered: {}", error.what());
        }
        close(connection);
    }
}

void HttpServer::Answer(int connection) const {
    std::string text;
    std::optional<HttpRequest> request;
    while (!(request = ReadHttpRequest(text))) {
        char bytes[65536];
        ssize_t size = recv(connection, bytes, sizeof bytes, 0);
        if (size <= 0) throw std::runtime_error("it never ended");
        text.append(bytes, size);
    }
    HttpAnswer answer = _server(*request);
    text = "HTTP/1.1 " + std::to_string(answer.status) +
           " \r\nContent-Type: application/json\r\nContent-Length: " + std::to_string(answer.body.size()) +
           "\r\nConnection: close\r\n\r\n" + answer.body;
    for (std::string_view rest = text; !rest.empty();) {
        ssize_t size = send(connection, rest.data(), rest.size(), MSG_NOSIGNAL);
        if (size <= 0) throw std::runtime_error("nobody took the answer");
        rest.remove_prefix(size);
    }
}
}
