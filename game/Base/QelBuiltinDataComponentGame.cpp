/*
 * Makes a form from a layout: instantiates it with the canvas scaler and returns the form
 * component of the new node, adding one where the layout has none. Nothing is remembered here, so
 * a caller that needs the form again keeps the pointer.
 */
#include "game/Base/QelBuiltinDataComponentGame.h"

#include "engine/layout/Template.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Base/QelConfirmForm.h"
#include "game/Base/QelUpdateResourceForm.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelBuiltinDataComponentGame> sRegistered("QelBuiltinDataComponentGame");

template <class T>
T* Make(const std::string& layout)
{
    Engine::Node* node = Engine::Templates::Instantiate(layout, Qel::QelGameEntryBase::CanvasScaler);
    return node->GetOrAdd<T>();
}

}

QelConfirmForm* QelBuiltinDataComponentGame::MakeConfirmForm() const
{
    return Make<QelConfirmForm>(m_QelConfirmFormTemplate);
}

QelUpdateResourceForm* QelBuiltinDataComponentGame::MakeUpdateResourceForm() const
{
    return Make<QelUpdateResourceForm>(m_QelUpdateResourceFormTemplate);
}

}
