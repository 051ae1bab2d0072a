/*
 * Paints one layer of a texture from up to three layers of others, with a fragment shader whose
 * middle comes from the caller. The program is built at the first run and again once the graphics
 * context no longer knows it. A run hangs the target's layer on a framebuffer of its own, binds
 * the sources to units 0 to 2, draws one triangle and gives the framebuffer binding back.
 * Viewport, scissor, blending, program and vertex array stay as the pass has set them.
 */
#include "engine/draw/TexturePass.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/Texture.h"

#include <epoxy/gl.h>

namespace Engine {

namespace {

// One triangle that covers everything.
constexpr const char* VertexShader = R"(#version 300 es
out vec2 spot;
void main()
{
    spot = vec2(float(gl_VertexID & 1) * 2.0, float(gl_VertexID >> 1) * 2.0);
    gl_Position = vec4(spot * 2.0 - 1.0, 0.0, 1.0);
}
)";

// Ends inside the open body of Paint(). Build() adds the caller's text and the closing brace, so
// that text has to return the colour itself.
constexpr const char* FragmentStart = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray source0, source1, source2;
uniform vec3 layers;
uniform vec4 values[3];
in vec2 spot;
out vec4 pixel;
vec4 Source0(vec2 at) { return texture(source0, vec3(at, layers.x)); }
vec4 Source1(vec2 at) { return texture(source1, vec3(at, layers.y)); }
vec4 Source2(vec2 at) { return texture(source2, vec3(at, layers.z)); }
vec4 Paint(vec2 at)
{
)";

}

void TexturePass::Build()
{
    mProgram = BuildShaderProgram(VertexShader, FragmentStart + mPaint + "\n}\nvoid main() { pixel = Paint(spot); }\n",
                                  "of a texture pass");
    glUseProgram(mProgram);
    // Ties source0 to unit 0, source1 to unit 1 and source2 to unit 2. The program remembers this,
    // so Run() needn't repeat it.
    for (int i = 0; i < 3; ++i)
        glUniform1i(glGetUniformLocation(mProgram, ("source" + std::to_string(i)).c_str()), i);
}

void TexturePass::Run(Texture& target, std::span<const Source> sources, std::span<const Vec4> values)
{
    if (!target.GraphicsName())
        Texture::Upload(0); // photographs that wait for their turn go on waiting
    if (!glIsProgram(mProgram)) // the first time, or the screen was made anew
        Build();

    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, target.GraphicsName(), 0, target.Layer());

    glUseProgram(mProgram);
    float layers[3] = {};
    for (std::size_t i = 0; i < sources.size(); ++i) {
        glActiveTexture(GLenum(GL_TEXTURE0 + i));
        glBindTexture(GL_TEXTURE_2D_ARRAY, sources[i].name);
        layers[i] = float(sources[i].layer);
    }
    glActiveTexture(GL_TEXTURE0);
    glUniform3fv(glGetUniformLocation(mProgram, "layers"), 1, layers);
    // An empty span has no first element whose address could be taken.
    if (!values.empty())
        glUniform4fv(glGetUniformLocation(mProgram, "values"), GLsizei(values.size()), &values[0].x);
    glViewport(0, 0, target.Width(), target.Height());
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
    // No buffers are needed: ids 0, 1 and 2 give the spots (0, 0), (2, 0) and (0, 2), so the
    // corners are (-1, -1), (3, -1) and (-1, 3).
    glDrawArrays(GL_TRIANGLES, 0, 3);

    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
    glDeleteFramebuffers(1, &frame);
    DrawList::MarkPictureChanged();
}

}
