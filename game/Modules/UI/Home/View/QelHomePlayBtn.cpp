#include "game/Modules/UI/Home/View/QelHomePlayBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomePlayBtn> sRegistered("QelHomePlayBtn");

void QelHomePlayBtn::SetData(QelPhotoData* photo)
{
    mPhotoData = photo;
}

}
