#pragma once

#include "engine/scene/Node.h"
#include "kit/References.h"

namespace Qel {

// The base of small views that come from a pool and know the node that shows them.
class QelItemBase : public Kit::Reference
{
public:
    Engine::Node* Transform() const { return mTransform; }
    void SetTransform(Engine::Node* node) { mTransform = node; }
    Engine::Node* transform() const { return mTransform; }

    void Clear() override {}

protected:
    QelItemBase() = default;
    explicit QelItemBase(Engine::Node* node) : mTransform(node) {}

private:
    Engine::Ref<Engine::Node> mTransform;
};

}
