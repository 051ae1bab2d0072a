#pragma once

#include <filesystem>
#include <string>

namespace Qel {

class QelFileCipher;

}

// Makes a folder of photographs and videos ready for a resource server: every file encrypted at its old place, and the
// manifest that lists them. Answers how many there are; damaged or unwritable files throw.
class Packer
{
public:
    static int Pack(const std::filesystem::path& source, const std::filesystem::path& target,
                    const Qel::QelFileCipher& cipher, const std::string& version);
};
