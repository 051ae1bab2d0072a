#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Model/QelGroup.h"

namespace Engine {

class Button;
class Image;
class Text;

}

namespace Qel {

// Tables by name that are set in the scene.
using QelStringDictionary = Engine::OrderedMap<std::string, std::string>;
using QelGroupDictionary = Engine::OrderedMap<std::string, QelGroup>;
using QelButtonDictionary = Engine::OrderedMap<std::string, Engine::Ref<Engine::Button>>;
using QelImageDictionary = Engine::OrderedMap<std::string, Engine::Ref<Engine::Image>>;
using QelTextDictionary = Engine::OrderedMap<std::string, Engine::Ref<Engine::Text>>;

}
