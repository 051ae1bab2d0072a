#pragma once

#include "framework/Definition/Enums.h"

#include <string>

namespace Engine {
class Text;
}

namespace Lumara {

class QelPhotoData;
struct QelDownloadResData;

// What all views of photographs do alike: fetch the files that are missing, hear when they are there, and tell
// developers what is shown. Besides photographs there are pictures and videos that only have an address on the resource
// server.
class PhotoInfo
{
public:
    // Nothing happens while the file is on its way already, or without a photograph.
    static void Fetch(const QelPhotoData* photo, Qel::ResType type, bool isBigOrLoop);
    static void Fetch(const std::string& url, Qel::ResType type);
    static std::string Address(const std::string& url);

    static bool BelongsTo(const QelDownloadResData& file, const QelPhotoData& photo);
    static bool IsFor(const QelDownloadResData& file, const std::string& url, Qel::ResType type);

    // While developers want it.
    static void Show(Engine::Text* text, const QelPhotoData* photo);
};

}
