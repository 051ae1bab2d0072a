/*
 * Keeps PhoneMemory as JSON in the persistent folder, with Load and Save meeting at one path.
 */
#include "framework/Phone/PhoneMemory.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace Qel {

namespace {

std::filesystem::path File()
{
    return Engine::Folders::Persistent() / "phone.json";
}

}

PhoneMemory PhoneMemory::Load()
{
    PhoneMemory memory;
    if (Engine::Files::Exists(File())) {
        // Assigned only once reading and parsing have succeeded, so a broken file leaves the
        // defaults.
        Engine::Guarded("phone.json", [&] { memory = Engine::FromJson<PhoneMemory>(Engine::Files::Read(File())); });
    }
    return memory;
}

void PhoneMemory::Save() const
{
    Engine::Guarded("phone.json", [&] { Engine::Files::WriteSoon(File(), Engine::ToJson(*this)); });
}

}
