/*
 * Loads motion clips from XML files and keeps them by name, so all who ask for one share it. Find
 * collects moves and calls, sorts the calls by time and settles the length, on which CallAtEnd
 * relies.
 */
#include "engine/motion/Clip.h"

#include "engine/base/KeptContent.h"
#include "engine/base/Strings.h"
#include "engine/motion/MotionFile.h"

#include <algorithm>
#include <map>

namespace Engine {

namespace {

std::map<std::string, ClipPtr> sClips;
const KeptContent sKept([] { sClips.clear(); });

}

ClipPtr Clip::Find(const std::string& name)
{
    // A name whose file can't be opened keeps its empty entry and isn't tried again until the map
    // is cleared.
    const auto [place, isNew] = sClips.try_emplace(name);
    if (!isNew)
        return place->second;
    const auto file = MotionFile::Open(MotionFile::PathOf(name, "Clips"));
    if (!file)
        return nullptr;

    const auto clip = std::make_shared<Clip>();
    // "a/Walk" becomes "Walk"; without a slash, npos + 1 is 0 and the whole name stays.
    clip->mName = name.substr(name.rfind('/') + 1);
    clip->mIsLoop = file->Read(file->Root(), "loop", false);
    for (const pugi::xml_node& element : file->Root().children("Move")) {
        for (const pugi::xml_attribute& attribute : element.attributes()) {
            const std::string property = attribute.name();
            Move move{Split(file->Read<std::string>(element, "path", "."), '|'), property, {}};
            if (property == "path" || property == "ease" || !file->ReadKeys(element, attribute, move.keys))
                continue;
            clip->mSeconds = std::max(clip->mSeconds, move.keys.End());
            clip->mMoves.push_back(std::move(move));
        }
    }
    for (const pugi::xml_node& element : file->Root().children("Call")) {
        clip->mCalls.push_back({file->Read(element, "at", 0.0f), file->Read<std::string>(element, "method"),
                                file->Read<std::string>(element, "text")});
        clip->mSeconds = std::max(clip->mSeconds, clip->mCalls.back().time);
    }
    // Stable, so calls at the same time keep the file's order.
    std::stable_sort(clip->mCalls.begin(), clip->mCalls.end(),
                     [](const Call& a, const Call& b) { return a.time < b.time; });
    // The latest key or call counts unless the file names a length, even a shorter one.
    clip->mSeconds = file->Read(file->Root(), "seconds", clip->mSeconds);
    return place->second = clip;
}

void Clip::CallAtEnd(const std::string& method)
{
    // The clip is shared, so asking twice must not add the call twice.
    const bool isKnown = std::any_of(mCalls.begin(), mCalls.end(), [&](const Call& call) {
        return call.method == method && call.text.empty() && call.time >= mSeconds;
    });
    if (!isKnown)
        mCalls.push_back({mSeconds, method, {}});
}

}
