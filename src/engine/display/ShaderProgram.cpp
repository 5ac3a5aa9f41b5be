/*
 * Builds a linked GL program from two shader texts and notes where each of its active uniforms
 * lives. The constructor compiles both stages, links them and then asks the driver once for all
 * names and locations. The `Set` methods look names up in that map, so a name that the linked
 * program doesn't use yields -1 and the value goes nowhere. `Use` has to come before `Set`, as
 * uniforms go to the program in use.
 */
#include "engine/display/ShaderProgram.h"

#include "engine/core/Log.h"

namespace engine {
namespace {

// A text that fails to compile is reported in the log, cut to 1023 characters, and its handle is
// returned all the same, so the constructor goes on to attach and link it.
GLuint Compile(GLenum kind, const char* text) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) {
        std::array<char, 1024> fault{};
        glGetShaderInfoLog(shader, GLsizei(fault.size()), nullptr, fault.data());
        Log::Error("display shader: {}", fault.data());
    }
    return shader;
}

} // namespace

ShaderProgram::ShaderProgram(const char* vertexText, const char* fragmentText) : id(glCreateProgram()) {
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, vertexText), Compile(GL_FRAGMENT_SHADER, fragmentText)}) {
        glAttachShader(id, shader);
        glDeleteShader(shader); // lives on as part of the program
    }
    glLinkProgram(id);

    // Uniforms are known after linking, and the linker drops those that don't affect the result.
    // That is why callers may set a name that some variants of a text lack.
    GLint count = 0;
    glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        // Holds 63 characters and the closing zero; a longer uniform name would be cut and then
        // not be found.
        std::array<char, 64> name{};
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(id, GLuint(i), GLsizei(name.size()), nullptr, &size, &type, name.data());
        places[name.data()] = glGetUniformLocation(id, name.data());
    }
}

} // namespace engine
