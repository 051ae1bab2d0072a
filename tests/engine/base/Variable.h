#pragma once

#include <cstdlib>
#include <string>

// Sets a variable of the environment for one test.
class Variable
{
public:
    Variable(const char* name, const std::string& value) : mName(name), mOld(std::getenv(name) ? std::getenv(name) : "")
    {
        ::setenv(name, value.c_str(), 1);
    }
    ~Variable() { mOld.empty() ? ::unsetenv(mName) : ::setenv(mName, mOld.c_str(), 1); }

    const std::string& Old() const { return mOld; }

private:
    const char* mName;
    std::string mOld;
};
