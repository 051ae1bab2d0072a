#pragma once

#include <filesystem>

// A file that appears under its name only when it is whole: whoever reads the old one meanwhile may finish.
class WholeFile
{
public:
    explicit WholeFile(std::filesystem::path file);
    // Leaves nothing behind where the work was given up.
    ~WholeFile();
    WholeFile(const WholeFile&) = delete;
    WholeFile& operator=(const WholeFile&) = delete;

    // Where to write.
    const std::filesystem::path& Draft() const { return mDraft; }
    void Publish();

private:
    std::filesystem::path mFile, mDraft;
};
