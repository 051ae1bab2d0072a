#pragma once

#include "engine/time/Clock.h"
#include "kit/WebResources.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/framework/FileServer.h"

#include <functional>

// What a start of the game does before it loads newer files: it gets their list and compares. None where no list comes.
// `runUntil` lets the game run until something is so.
std::optional<Kit::ResourceCheck> CompareWithNewest(Kit::WebResources& resources, const std::filesystem::path& served,
                                                    const std::function<bool(const std::function<bool()>&)>& runUntil);

// A web server with photographs that came out after the game. Those of a series are a group, and come together.
class UpdateServer
{
public:
    static std::string PathOf(const std::string& series); // of its one file, as the game asks for it
    void Write(const std::string& series, const std::string& content);
    // For a player who knows what is new, and has none of it yet.
    std::unique_ptr<Kit::WebResources> Publish(const std::filesystem::path& player);
    std::string AddressOf(const std::string& series) const; // on the server

    // False when it never is.
    static bool RunUntil(const std::function<bool()>& isSo);

private:
    void GroupBySeries() const;

    TemporaryFolder mStudio, mServed;

public:
    FileServer server{mServed.Path()};
};
