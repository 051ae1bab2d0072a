/*
 * Encrypts a folder's files one by one into the same places below the target, and writes a
 * manifest of their names and checksums last, so that an error on the way leaves no new manifest.
 */
#include "tools/pack/Packer.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "framework/ResourceLoader/QelResourceManifest.h"

#include <algorithm>

namespace {

std::vector<std::string> FilesBelow(const std::filesystem::path& folder)
{
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file())
            names.push_back(entry.path().lexically_relative(folder).generic_string());
    }
    // Directories are walked in no particular order; sorted names give the same files the same
    // manifest order.
    std::sort(names.begin(), names.end());
    return names;
}

}

int Packer::Pack(const std::filesystem::path& source, const std::filesystem::path& target,
                 const Qel::QelFileCipher& cipher, const std::string& version)
{
    Qel::QelResourceManifest manifest{version, {}};
    for (const std::string& name : FilesBelow(source)) {
        const std::string bytes = cipher.Encrypt(Engine::Files::Read(source / name));
        std::filesystem::create_directories((target / name).parent_path());
        Engine::Files::WriteSoon(target / name, bytes);
        // The checksum is of the encrypted bytes, so a copy can be checked without the key.
        manifest.ResourcesList.push_back({name, Engine::Md5(bytes)});
    }
    Engine::Files::Write(target / Qel::QelResourceManifest::FileName, Engine::ToJson(manifest));
    return int(manifest.ResourcesList.size());
}
