/*
 * Finds, opens and reads the XML files behind clips and figures. PathOf turns a name into a path,
 * Open loads it from the defined texts or else from the asset roots, and the reading methods turn
 * attributes into values. The text is kept beside the parsed document so that Complain can count
 * lines in it.
 */
#include "engine/motion/MotionFile.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

#include <algorithm>
#include <map>

namespace Engine {

namespace {

std::string sModulesFolder;

std::map<std::string, std::string, std::less<>>& Defined()
{
    // Made at the first call, so Define works even while other globals are still being set up.
    static std::map<std::string, std::string, std::less<>> files;
    return files;
}

}

void MotionFile::SetModulesFolder(std::string folder)
{
    sModulesFolder = std::move(folder);
    if (!sModulesFolder.ends_with('/'))
        sModulesFolder += '/';
}

std::string MotionFile::PathOf(std::string_view name, std::string_view kind)
{
    // The second part keeps its slash: "Common/DialogOpen" with "Clips" becomes
    // Common/Clips/DialogOpen.xml. A name without a slash gives Common/Clips.xml.
    const std::size_t slash = std::min(name.find('/'), name.size());
    std::string path = sModulesFolder + std::string(name.substr(0, slash)) + "/" + std::string(kind);
    return path + std::string(name.substr(slash)) + ".xml";
}

void MotionFile::Define(const std::string& path, std::string xml)
{
    Defined()[path] = std::move(xml);
}

std::unique_ptr<MotionFile> MotionFile::Open(const std::string& path)
{
    auto file = std::make_unique<MotionFile>();
    file->mPath = path;
    // Defined texts come first and hide a file of the same path.
    if (const auto defined = Defined().find(path); defined != Defined().end())
        file->mText = defined->second;
    else if (const auto found = AssetRoots::Find(path))
        file->mText = Files::Read(*found);
    else
        return LogError("there is no file " + path), nullptr;

    const pugi::xml_parse_result result = file->mDocument.load_string(file->mText.c_str());
    if (result)
        return file;
    LogError(path + ":" + std::to_string(LineAt(file->mText, result.offset)) + ": " + result.description());
    return nullptr;
}

void MotionFile::Complain(const pugi::xml_node& element, const std::string& message) const
{
    LogError(mPath + ":" + std::to_string(LineAt(mText, element.offset_debug())) + ": " + message);
}

// A missing attribute is no fault and gives false without a word; only one that is there but can't
// be read is logged.
bool MotionFile::ReadValue(const pugi::xml_node& element, const char* name, const Type& type, void* value) const
{
    const pugi::xml_attribute attribute = element.attribute(name);
    if (!attribute)
        return false;
    if (ParseText(type, attribute.value(), value))
        return true;
    Complain(element, std::string(name) + "=\"" + attribute.value() + "\" can't be read");
    return false;
}

bool MotionFile::ReadKeys(const pugi::xml_node& element, const pugi::xml_attribute& attribute, KeyRow& keys) const
{
    try {
        // The row's own "ease" serves keys that name none. If it can't be read, that is logged and
        // the default is used, while the keys still count as read.
        keys = KeyRow(attribute.value(), Read(element, "ease", DefaultEase));
        return true;
    } catch (const std::exception& error) {
        Complain(element, std::string(attribute.name()) + ": " + error.what());
        return false;
    }
}

}
