/*
 * Work goes to a draft beside the target, renamed onto it by Publish or removed on destruction.
 */
#include "tools/photos/WholeFile.h"

WholeFile::WholeFile(std::filesystem::path file) : mFile(std::move(file)), mDraft(mFile)
{
    mDraft += ".draft";
}

WholeFile::~WholeFile()
{
    std::error_code ignored;
    std::filesystem::remove(mDraft, ignored);
}

void WholeFile::Publish()
{
    std::filesystem::rename(mDraft, mFile);
}
