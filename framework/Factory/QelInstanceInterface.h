#pragma once

namespace Qel {

// What is made once and then set up once.
class QelInstanceInterface
{
public:
    virtual ~QelInstanceInterface() = default;
    virtual void InitData() = 0;
};

}
