#pragma once

#include "game/Base/UGuiForm.h"

#include <array>

namespace Lumara {

class QelCommonShowGirl;
class QelPhotoData;

// Shows photographs that were won, up to three. It is opened with one, with a list, or with the address of a picture.
class QelCommonRewarPhotodForm : public UGuiForm
{
public:
    using Photos = std::vector<QelPhotoData*>;
    static constexpr std::size_t PhotoCount = 3;

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowPhotos(const Photos& photos);
    void Place(std::size_t count);
    void OnCloseClick();

    std::array<Engine::Node*, PhotoCount> mPhotoMask{};
    std::array<QelCommonShowGirl*, PhotoCount> mQelCommonShowGirl{};
};

}
