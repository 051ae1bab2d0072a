#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class VideoPlayer;
}

namespace Lumara {

class QelCommonShowGirl;
class QelSlideVideoMask;
class UGuiForm;

// A series of photographs that is for sale: one of them comes alive, and others lie beside it where the layout has
// places for them. Where the video has sound, the music makes room for it. It stands around a PhotoPage; the part
// SeriesPhotos has one in a frame.
//
//     <Use part="SeriesPhotos" name="Photos" w="800" h="1058"/>
//
//     mPhotos->Show(seriesId, this);
class SeriesPhotos : public Qel::WithChildren<Engine::Component>
{
public:
    // Without `isPlaying` it is still and silent.
    void Show(int seriesId, UGuiForm* form, bool isPlaying = true);

    void OnCreated() override;
    void OnDisabled() override { Silence(); }

private:
    void ShowOthers(int seriesId, const std::string& shown, UGuiForm* form);
    void OnPrepared();
    void Silence();

    QelSlideVideoMask* mPhoto = nullptr;
    Engine::VideoPlayer* mVideo = nullptr;
    std::vector<QelCommonShowGirl*> mOthers;
    bool mIsHeard = false; // in place of the music
};

}
