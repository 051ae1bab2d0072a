/*
 * Gives one shared material to the graphic of each node in a list; a node without a graphic is
 * reported as an error, and the rest are still handled.
 */
#include "framework/Toolbox/Util/Tool/QelShaderHelper.h"

#include "engine/draw/Graphic.h"
#include "engine/scene/Node.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

static const Engine::RegisteredComponent<QelShaderHelper> sRegistered("QelShaderHelper");

void QelShaderHelper::ConvertGradientMat(const std::vector<Engine::Node*>& objects) const
{
    for (Engine::Node* object : objects) {
        auto* graphic = object->Get<Engine::Graphic>();
        if (graphic)
            graphic->SetMaterial(SpriteDefaultMat);
        else
            QelDebug::Error(object->Name() + "身上没有挂在MeshRenderer组件");
    }
}

}
