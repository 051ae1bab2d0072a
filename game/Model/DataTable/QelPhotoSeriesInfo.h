#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A series of photographs, one entry of the album.
class QelPhotoSeriesInfo : public Qel::QelModelBase
{
public:
    std::string Name;
    std::string Language;      // how it opens
    std::string DescribeText;  // the column "Describe"
    int PhotoModules = 0;      // 1 album, 2 daily, 3 chain offer, 4 activities
    int IsAbShow = 0;          // 1 side A, 2 side B, 3 both
    int SystemLanguagePic = 0; // 0 Asia, 1 Europe and America
    std::string ShowCondtion;  // empty for always
    std::string VideoUrl, ImageUrl;
    bool IsBayBoad = false; // shows that it can be bought
    bool IsCurrentGift = false;

    static void Describe(auto& d)
    {
        d.Field("Name", &QelPhotoSeriesInfo::Name);
        d.Field("Language", &QelPhotoSeriesInfo::Language);
        d.Field("Describe", &QelPhotoSeriesInfo::DescribeText);
        d.Field("PhotoModules", &QelPhotoSeriesInfo::PhotoModules);
        d.Field("IsAbShow", &QelPhotoSeriesInfo::IsAbShow);
        d.Field("SystemLanguagePic", &QelPhotoSeriesInfo::SystemLanguagePic);
        d.Field("ShowCondtion", &QelPhotoSeriesInfo::ShowCondtion);
        d.Field("VideoUrl", &QelPhotoSeriesInfo::VideoUrl);
        d.Field("ImageUrl", &QelPhotoSeriesInfo::ImageUrl);
        d.Field("IsBayBoad", &QelPhotoSeriesInfo::IsBayBoad);
        d.Field("IsCurrentGift", &QelPhotoSeriesInfo::IsCurrentGift);
    }
};

}
