/*
 * Accepts connections on a loopback port and hands them one by one to the test's function, on a
 * thread of its own. Connection collects received bytes in mRead, and its read methods cut their
 * results from the front, so bytes that came early wait for the next read. The destructor sets
 * mIsEnding, which Listen checks between connections, and joins the thread before closing the
 * socket.
 */
#include "tests/engine/web/TestServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

bool TestServer::Connection::Write(const std::string& text)
{
    for (std::size_t sent = 0; sent < text.size();) {
        // send may take only a part, hence the loop. MSG_NOSIGNAL turns a hung-up client into an
        // error; otherwise SIGPIPE could end the whole test program.
        const ssize_t count = ::send(mSocket, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (count <= 0)
            return false;
        sent += std::size_t(count);
    }
    return true;
}

std::string TestServer::Connection::ReadTo(const std::string& end)
{
    while (mRead.find(end) == std::string::npos) {
        if (!Receive())
            return Take(mRead.size());
    }
    return Take(mRead.find(end) + end.size());
}

// Returns fewer than `count` bytes when the other side hangs up or the receive timeout runs out.
std::string TestServer::Connection::ReadBytes(std::size_t count)
{
    while (mRead.size() < count && Receive()) {
    }
    return Take(count);
}

bool TestServer::Connection::Receive()
{
    char piece[4096];
    const ssize_t received = ::recv(mSocket, piece, sizeof piece, 0);
    // recv gives 0 at the end and -1 on an error or timeout; neither adds anything.
    mRead.append(piece, std::size_t(received > 0 ? received : 0));
    return received > 0;
}

std::string TestServer::Connection::Take(std::size_t count)
{
    const std::string result = mRead.substr(0, count);
    mRead.erase(0, count);
    return result;
}

TestServer::TestServer(std::function<void(Connection&)> talk)
    : mTalk(std::move(talk)), mSocket(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    // The port stays 0, so the system picks a free one and getsockname reports which.
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    auto* const generic = reinterpret_cast<sockaddr*>(&address);
    if (::bind(mSocket, generic, length) != 0 || ::listen(mSocket, 16) != 0 ||
        ::getsockname(mSocket, generic, &length) != 0)
        throw std::runtime_error("no port for a test server");
    mPort = ntohs(address.sin_port);
    mThread = std::thread([this] { Listen(); });
}

TestServer::~TestServer()
{
    mIsEnding = true;
    mThread.join();
    ::close(mSocket);
}

void TestServer::Listen()
{
    while (!mIsEnding) {
        pollfd waiting{mSocket, POLLIN, 0};
        // Waking every 20 milliseconds lets the loop notice mIsEnding; a blocking accept would
        // leave the destructor waiting in join.
        if (::poll(&waiting, 1, 20) <= 0)
            continue;
        const int socket = ::accept4(mSocket, nullptr, nullptr, SOCK_CLOEXEC);
        // A client that says nothing for five seconds counts as gone, so it can't hold the thread
        // forever.
        const timeval patience{5, 0};
        ::setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        Connection connection(socket);
        mTalk(connection);
        ::close(socket);
    }
}
