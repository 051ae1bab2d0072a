#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

// Answers connections on this machine, one after the other, as a test wishes.
class TestServer
{
public:
    // One side of a conversation; ends with the connection.
    class Connection
    {
    public:
        explicit Connection(int socket) : mSocket(socket) {}
        bool Write(const std::string& text); // false when the other side has hung up
        // Everything up to and including `end`, or what came before the other side hung up.
        std::string ReadTo(const std::string& end);
        std::string ReadBytes(std::size_t count);

    private:
        bool Receive();
        std::string Take(std::size_t count);

        int mSocket;
        std::string mRead; // received but not asked for yet
    };

    explicit TestServer(std::function<void(Connection&)> talk);
    ~TestServer();

    int Port() const { return mPort; }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(mPort); }

private:
    void Listen();

    std::function<void(Connection&)> mTalk;
    int mSocket, mPort = 0;
    std::atomic<bool> mIsEnding = false;
    std::thread mThread;
};
