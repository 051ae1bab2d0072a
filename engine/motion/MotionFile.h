#pragma once

#include "engine/motion/KeyRow.h"

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace Engine {

// An XML file of moves. Clips and figures are named by module: the clip "Common/DialogOpen" is the file
// Common/Clips/DialogOpen.xml below the modules' folder.
class MotionFile
{
public:
    static void SetModulesFolder(std::string folder);
    static std::string PathOf(std::string_view name, std::string_view kind);
    // Gives a file without a disk, for tests and tools. Must come before its first use.
    static void Define(const std::string& path, std::string xml);

    // None, after a line in the log, for a file that is missing or isn't XML.
    static std::unique_ptr<MotionFile> Open(const std::string& path);

    pugi::xml_node Root() const { return mDocument.document_element(); }
    // Logs a line with the file and the place in it.
    void Complain(const pugi::xml_node& element, const std::string& message) const;

    // An attribute. What can't be read is complained about and counts as missing.
    template <class T>
    T Read(const pugi::xml_node& element, const char* name, T otherwise = {}) const
    {
        T value = otherwise;
        return ReadValue(element, name, TypeOf<T>(), &value) ? value : otherwise;
    }
    // False, after a complaint, for keys that can't be read.
    bool ReadKeys(const pugi::xml_node& element, const pugi::xml_attribute& attribute, KeyRow& keys) const;

private:
    bool ReadValue(const pugi::xml_node& element, const char* name, const Type& type, void* value) const;

    std::string mPath, mText;
    pugi::xml_document mDocument;
};

}
