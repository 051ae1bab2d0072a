#pragma once

#include "framework/ResourceLoader/QelResourceLoaderComponentBase.h"

namespace Qel {

// The one resource loader of the scene.
class QelResourceLoaderComponent : public QelResourceLoaderComponentBase
{
};

}
