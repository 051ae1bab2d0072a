/*
 * Compiles and links a vertex and a fragment shader into one program, and on failure gathers the
 * messages of the program and of both shaders into one log entry.
 */
#include "engine/draw/ShaderProgram.h"

#include "engine/base/Log.h"

#include <epoxy/gl.h>

namespace Engine {

namespace {

void Attach(unsigned program, unsigned kind, const std::string& source)
{
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    glDeleteShader(shader); // the program keeps it
}

}

unsigned BuildShaderProgram(const std::string& vertexShader, const std::string& fragmentShader, const std::string& name)
{
    const unsigned program = glCreateProgram();
    Attach(program, GL_VERTEX_SHADER, vertexShader);
    Attach(program, GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(program);
    int isFine = 0;
    // Asking about the link is enough, since a shader that didn't compile makes it fail too.
    glGetProgramiv(program, GL_LINK_STATUS, &isFine);
    if (isFine)
        return program;
    char text[2000] = "";
    glGetProgramInfoLog(program, sizeof text, nullptr, text);
    std::string message = text;
    unsigned shaders[2] = {};
    // The shaders are still attached, so their messages can be read until the program is deleted.
    glGetAttachedShaders(program, 2, nullptr, shaders);
    for (const unsigned shader : shaders) {
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        message += text;
    }
    LogError("shader " + name + ": " + message);
    glDeleteProgram(program);
    return 0;
}

}
