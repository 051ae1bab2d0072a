#pragma once

#include "framework/Procedure/QelVersionInfo.h"
#include "kit/ResourceList.h"

#include <filesystem>
#include <string>
#include <vector>

// Writes the newest version of the game's resources into a folder that any web server can serve as it is:
//
//     version_1_0_0/app_version_info.txt      what a game of version 1.0.0 asks for first
//     version_1_0_0/version.json              which resources are the newest
//     1_0_0_7/Android/Resources.json.gz       their list
//     Files/…                                 what all versions share
class Publisher
{
public:
    // `address` is where players will reach the folder.
    Publisher(std::filesystem::path output, std::string address);

    struct Outcome
    {
        int version = 0; // as before when nothing has changed
        int newFiles = 0;
        std::int64_t newBytes = 0;
    };
    // Everything below `folder` in the roots, the first of which counts where two have the same file. Versions begin
    // after the one that the game was delivered with.
    Outcome Publish(const std::vector<std::filesystem::path>& roots, const std::string& folder,
                    const std::string& gameVersion, int deliveredVersion);

private:
    Kit::ResourceList Collect(const std::vector<std::filesystem::path>& roots, const std::string& folder);
    void Add(const std::string& name, const std::filesystem::path& source, Kit::ResourceList& list);
    Qel::QelVersionInfo ReadLast(const std::filesystem::path& folder) const;
    void WriteList(const Kit::ResourceList& list, const std::string& gameVersion, Qel::QelVersionInfo& version);
    void WriteDocument(const std::filesystem::path& place, const std::string& gameVersion) const;

    std::filesystem::path mOutput;
    std::string mAddress;
    Outcome mOutcome;
};
