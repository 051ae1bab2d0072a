#include "engine/draw/OrderedGraphic.h"

#include "engine/scene/Scene.h"

namespace Engine {

void OrderedGraphic::SetSortingOrder(int order)
{
    if (mSortingOrder == order)
        return;
    mSortingOrder = order;
    Scene::MarkOrderChanged();
}

}
