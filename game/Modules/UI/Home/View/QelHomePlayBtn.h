#pragma once

#include "framework/UI/WithChildren.h"

namespace Lumara {

class QelPhotoData;

// The button on a photograph that plays for it.
class QelHomePlayBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(QelPhotoData* photo);

private:
    QelPhotoData* mPhotoData = nullptr;
};

}
